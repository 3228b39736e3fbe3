import { blocksOf } from './blocks'
import { plainText } from './entities'
import { forEditor } from './richText'

const LIST = /^\s*<(ol|ul)\b[^>]*>(.*)<\/\1>\s*$/is
const START = /^(\s*<ol\b[^>]*\bstart\s*=\s*["']?)(\d+)/i

/** What a reader finds in it: the letters, and a sign for each picture and line. */
const contentOf = (html: string) => plainText(html.replace(/<(?:img|hr)\b[^>]*>/gi, '▣').replace(/<[^>]*>/g, '')).replace(/\s/g, '')

/** Blocks of the given text, and those that the editor made of them: from one up to another. */
interface Piece { source: string, from: number, to: number }

function piecesOf(given: string[], untouched: string[]) {
  const pieces: Piece[] = []
  let [source, said, shown, from, to] = ['', '', '', 0, 0]
  for (const block of given) {
    source += block
    said += contentOf(forEditor(block).html)
    while (to < untouched.length && shown.length < said.length) shown += contentOf(untouched[to++])
    if (!said && to < untouched.length && !contentOf(untouched[to])) to++
    if (said !== shown || to === from) continue
    pieces.push({ source, from, to });
    [source, said, shown, from] = ['', '', '', to]
  }
  if (from < untouched.length) pieces.push({ source: source || untouched.slice(from).join(''), from, to: untouched.length })
  else if (pieces.length) pieces[pieces.length - 1].source += source
  return pieces
}

/** Where each block of a text stands after the edit; those that were changed or taken out stand nowhere. */
function placesAfter(before: string[], after: string[]) {
  const places: (number | undefined)[] = []
  let first = 0
  while (first < before.length && before[first] === after[first]) places[first] = first++
  let [end, last] = [before.length, after.length]
  while (end > first && last > first && before[end - 1] === after[last - 1]) places[--end] = --last

  // the longest row of blocks that both still have in the same order
  const longest = Array.from({ length: end - first + 1 }, () => new Array<number>(last - first + 1).fill(0))
  for (let one = end - 1; one >= first; one--) {
    for (let other = last - 1; other >= first; other--) {
      const [here, below] = [longest[one - first], longest[one - first + 1]]
      here[other - first] = before[one] === after[other] ? below[other - first + 1] + 1 : Math.max(below[other - first], here[other - first + 1])
    }
  }
  for (let one = first, other = first; one < end && other < last;) {
    if (before[one] === after[other]) places[one++] = other++
    else if (longest[one - first + 1][other - first] >= longest[one - first][other - first + 1]) one++
    else other++
  }
  return places
}

/** The editor writes steps within steps as one flat list, and how deep each lies as a class. */
function nested(items: string[], list: string) {
  const close = `</${list}>`
  let text = ''
  let depth = 0
  for (const item of items) {
    const deep = Number(/^\s*<li\b[^>]*\bql-indent-(\d)/i.exec(item)?.[1] ?? 0)
    for (; depth < deep; depth++) {
      const above = text.trimEnd().endsWith('</li>') ? text.trimEnd().slice(0, -5) : `${text}<li>`
      text = above.endsWith(close) ? above.slice(0, -close.length) : `${above}<${list}>`
    }
    for (; depth > deep; depth--) text += `${close}</li>`
    text += deep ? item.replace(/^\s*<li\b[^>]*>/i, '<li>') : item
  }
  return text + `${close}</li>`.repeat(depth)
}

/** Lists that were changed keep their first tag, with the number that they begin at, and the steps that nobody touched. */
function rewritten(given: string[], untouched: string[], edited: string[]): string[] {
  const [sources, shown, lists] = [given, untouched, edited].map(blocks => blocks.filter(block => LIST.test(block)))
  const same = sources.length === lists.length && shown.length === lists.length
  return edited.map((block) => {
    const [, list, inner] = LIST.exec(block) ?? []
    if (!list) return block
    const at = same ? lists.indexOf(block) : -1
    const [source = block, before = ''] = [sources[at], shown[at]]
    const items = restored(blocksOf(LIST.exec(source)?.[2] ?? ''), blocksOf(LIST.exec(before)?.[2] ?? ''), blocksOf(inner))
    const first = /^\s*<(\w+)[^>]*>/.exec(source)
    return `${first?.[1].toLowerCase() === list ? first[0] : `<${list}>`}${nested(items, list)}</${list}>`
  })
}

/** The edited blocks, where those that nobody touched are the given ones. */
function restored(given: string[], untouched: string[], edited: string[]) {
  const places = placesAfter(untouched, edited)
  const blocks: string[] = []
  let changed: Piece[] = []
  let done = 0

  function rewrite(end: number) {
    const [from, to] = [changed[0]?.from ?? 0, changed[changed.length - 1]?.to ?? 0]
    blocks.push(...rewritten(changed.flatMap(({ source }) => blocksOf(source)), untouched.slice(from, to), edited.slice(done, end)))
    changed = []
  }

  for (const piece of piecesOf(given, untouched)) {
    const first = places[piece.from]
    const length = piece.to - piece.from
    if (first === undefined || Array.from({ length }, (_, at) => places[piece.from + at] !== first + at).includes(true)) {
      changed.push(piece)
      continue
    }
    rewrite(first)
    blocks.push(piece.source)
    done = first + length
  }
  rewrite(edited.length)
  return blocks
}

/** Numbers the lists that go on after a picture or a paragraph. */
function goingOn(blocks: string[]) {
  let next = 1
  return blocks.map((block) => {
    const [, list, inner] = LIST.exec(block) ?? []
    if (list?.toLowerCase() !== 'ol') return block
    const goesOn = START.test(block)
    const first = goesOn ? next : 1
    next = first + blocksOf(inner).length
    return goesOn ? block.replace(START, `$1${first}`) : block
  })
}

/**
 * What is to be saved of a text that the editor holds. What nobody touched is the given text to the letter, and what
 * the editor could not show is back in its place. `untouched` is the given text as the editor first held it.
 */
export function fromEditor(html: string, kept: string[], { given, untouched } = { given: '', untouched: '' }) {
  if (!contentOf(html)) return ''
  const before = blocksOf(given)
  const blocks = restored(before, blocksOf(untouched), blocksOf(html))
  const steady = goingOn(before).join('') === before.join('')
  const back = (_: string, at: string) => kept[Number(at)] ?? ''
  return (steady ? goingOn(blocks) : blocks).join('')
    .replace(/<p[^>]*>\s*<img\b[^>]*\bdata-custom="kept=(\d+)"[^>]*>\s*<\/p>/g, back)
    .replace(/<img\b[^>]*\bdata-custom="kept=(\d+)"[^>]*>/g, back)
}
