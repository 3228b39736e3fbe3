import type { GuideItem, GuideSection } from '../../contract/guides'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import type { GuideChange, GuideEntry, Writing } from '../world/guides'
import type { Task } from '../world/tasks'

/** In the order in which every guide shows them. */
const SECTIONS = [
  { type: 1, type_name: '服务标准' },
  { type: 2, type_name: '服务话术' },
  { type: 3, type_name: '回访话术' },
  { type: 4, type_name: '素材' },
  { type: 6, type_name: '课程' },
]

/** Who looks after services and their guides. */
export function mayEditGuides({ person }: Session) {
  return person.is_boss !== 0 || ['collegeManagement', 'storeInformation'].some(right => person.rights.includes(right))
}

export function guideEditor(session: Session) {
  if (!mayEditGuides(session)) refuse('您没有编辑权限')
  return session.person
}

/** An entry as a merchant has it: the platform's with the merchant's own changes. */
function ownForm(world: World, merchant: number, entry: GuideEntry) {
  const change = world.guideChanges.find(({ item_id, mch_id }) => item_id === entry.id && mch_id === merchant)
  return { ...entry, hidden: false, ...change, mch_id: entry.mch_id }
}

/** All entries that a merchant can see. */
function visibleEntries(world: World, merchant: number) {
  return world.guideEntries
    .filter(({ mch_id }) => mch_id === 0 || mch_id === merchant)
    .map(entry => ownForm(world, merchant, entry))
    .filter(({ hidden }) => !hidden)
}

/** An entry that the person's merchant can see; asking for another one ends the call. */
export function guideEntryOf({ world, person }: Session, id: unknown) {
  return visibleEntries(world, person.mch_id).find(entry => entry.id === num(id)) ?? refuse('该内容已不存在')
}

/** Changes an entry for the merchant: its own one itself, one of the platform beside it. */
export function changeGuideEntry(world: World, merchant: number, id: number, change: Omit<GuideChange, 'item_id' | 'mch_id'>) {
  const entry = world.guideEntries.find(known => known.id === id)
  if (entry?.mch_id) {
    if (change.hidden) world.guideEntries = world.guideEntries.filter(known => known !== entry)
    else Object.assign(entry, change)
    return
  }
  const known = world.guideChanges.find(({ item_id, mch_id }) => item_id === id && mch_id === merchant)
  if (known) Object.assign(known, change)
  else world.guideChanges.push({ item_id: id, mch_id: merchant, ...change })
}

/** What stands under a key that was given to a computer. */
export function textOf(world: World, { item_id, mch_id, content }: Writing) {
  return visibleEntries(world, mch_id).find(({ id }) => id === item_id)?.content ?? content
}

export function rewrite(world: World, writing: Writing, content: string) {
  writing.content = content
  if (writing.item_id) changeGuideEntry(world, writing.mch_id, writing.item_id, { content })
}

/** What a link does not say itself, its course or material does. */
function itemOf(session: Session, { id, type, name, content, url, link_id }: GuideEntry): GuideItem {
  const { world } = session
  const course = type === 6 ? world.courses.find(known => known.id === link_id) : undefined
  const material = type === 4 ? world.materials.find(known => known.id === link_id) : undefined
  const picture = url || course?.pictures || material?.file_path[0] || ''
  return {
    id,
    name: name || course?.title || material?.explain || '',
    content: content || course?.showdetail || '',
    url: picture && session.picture(picture),
    link_id,
  }
}

/** The guides of services or templates, put together: always all sections, the empty ones too. */
export function guideSections(session: Session, guides: number[]): GuideSection[] {
  const { world, person } = session
  const links = new Map<number, { id: number }[]>([[4, world.materials], [6, world.courses]])
  const stands = ({ type, link_id }: GuideEntry) => links.get(type)?.some(({ id }) => id === link_id) ?? true
  const entries = visibleEntries(world, person.mch_id).filter(entry => guides.includes(entry.guide) && stands(entry))
  return SECTIONS.map(section => ({ ...section, item_list: entries.filter(({ type }) => type === section.type).map(entry => itemOf(session, entry)) }))
}

/** The template by which tasks of a kind are done. */
export function templateOfTask(world: World, { task_key }: Task) {
  return world.guideTemplates.find(template => template.task_key && task_key.startsWith(template.task_key))?.id
}

/** What a task is done by: the guides of the booked services, else the template of its kind. */
export function guidesOfTask(world: World, task: Task) {
  const booked = task.task_key.includes('appointment') && world.appointments.find(({ id }) => id === task.order)
  if (booked && booked.blocks.some(({ services }) => services.length)) return booked.blocks.flatMap(({ services }) => services.map(({ product_id }) => product_id))
  return [templateOfTask(world, task) ?? 0]
}
