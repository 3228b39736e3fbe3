import type { Id } from '@contract/envelope'

/** A class of goods with those below it. */
export interface ClassNode { cid: Id, name: string, children: ClassNode[] }

/** The tree that classes make which name the one above them; 0 at the top. */
export function classTree(classes: { cid: Id, sid: Id, pname: string }[], above = 0): ClassNode[] {
  return classes.filter(({ sid }) => sid === above).map(({ cid, pname }) => ({ cid, name: pname, children: classTree(classes, cid) }))
}

/** A class is marked when all at its ends are: one mark holds for everything below it. */
const endsOf = ({ cid, children }: ClassNode): Id[] => children.length ? children.flatMap(endsOf) : [cid]
export const isMarked = (node: ClassNode, marks: Id[]) => endsOf(node).every(cid => marks.includes(cid))

export function toggleClass(node: ClassNode, marks: Id[]) {
  const ends = endsOf(node)
  const others = marks.filter(cid => !ends.includes(cid))
  return isMarked(node, marks) ? others : [...others, ...ends]
}

/** The fewest classes that say the same as the marks. */
export function markedClasses(nodes: ClassNode[], marks: Id[]): ClassNode[] {
  return nodes.flatMap(node => isMarked(node, marks) ? [node] : markedClasses(node.children, marks))
}

/** The marks that such classes stand for. */
export function marksOf(nodes: ClassNode[], chosen: Id[]): Id[] {
  return nodes.flatMap(node => chosen.includes(node.cid) ? endsOf(node) : marksOf(node.children, chosen))
}
