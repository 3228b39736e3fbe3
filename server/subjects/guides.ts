/*
 * Serves the guides that staff follow with a customer: it reads them by task, service or template,
 * and lets an editor add, change and hide their entries. Each change first asks guideEditor for
 * the shop, and that mch_id limits what may be linked or altered. Long texts can be edited on a
 * computer: linkTo stores a text in the world under a new key and returns an address with it, and
 * the routes that take a key read the text back for people of the same shop.
 */
import { randomUUID } from 'node:crypto'
import type { GuidesApi, NewGuideItem } from '../../contract/guides'
import { timeText } from '../../src/rules/dates'
import { num, pageOf, refuse, type Answers } from '../answers'
import { made, once } from '../once'
import { salesPlans } from '../rules/customers'
import { changeGuideEntry, guideEditor, guideEntryOf, guideSections, guidesOfTask, textOf } from '../rules/guides'
import { seesTask } from '../rules/tasks'
import { isPlanned } from '../rules/training'
import type { Session } from '../session'
import { nextId } from '../world'
import { GUIDE_GROUPS, type GuideTemplate, type Writing } from '../world/guides'

/**
 * Tasks are filtered by what the session may see before the id is looked up, so a hidden task and
 * a missing one get the same refusal.
 */
function taskOf(session: Session, id: unknown) {
  return session.world.tasks.filter(seesTask(session)).find(task => task.id === num(id)) ?? refuse('任务不存在')
}

/**
 * Both adding routes end here, one with the id of a service and one with that of a template.
 */
function addEntry(session: Session, id: unknown, info?: Partial<NewGuideItem>) {
  const { world } = session
  const { mch_id } = guideEditor(session)
  const guide = num(id)
  // A service must belong to the editor's shop and not be gone; a template is accepted by its id
  // alone, whichever shop asks.
  const known = world.services.some(({ product_id, gone, ...service }) => product_id === guide && service.mch_id === mch_id && !gone)
    || world.guideTemplates.some(template => template.id === guide)
  if (!known) refuse('该服务已被删除')
  const [type, link_id] = [num(info?.type), num(info?.link_id)]
  // Type 4 points to a material and type 6 to a course; the other types carry their own text and
  // leave links undefined.
  const links = type === 4 ? world.materials : type === 6 ? world.courses : undefined
  // Type 5 is not accepted. A linked material or course must belong to the editor's shop, so the
  // id of another shop's course is refused like an unknown one.
  if (![1, 2, 3, 4, 6].includes(type) || (links && !links.some(link => link.id === link_id && link.mch_id === mch_id))) refuse('内容不存在，请重新选择')
  const day = num(info?.at_day)
  // Days matter for type 3 alone: 0, -2 and 1.5 are refused, 7 passes. For other types at_day is
  // stored as an empty string whatever was sent.
  if (type === 3 && !(Number.isInteger(day) && day > 0)) refuse('回访天数,请输入大于0的正整数!')
  const [name, content] = [String(info?.name ?? '').trim(), String(info?.content ?? '')]
  // A linked entry may come without a title; one with its own text may not.
  if (!links && !name) refuse('请填写标题')
  const entry = { guide, type, name, content, at_day: type === 3 ? day : '' as const, link_id }
  // When made yields an entry with the same link_id, that entry is overwritten in place and keeps
  // its id, shop and url. Otherwise a new one is added, with an id taken before the push.
  const sent = made(session, world.guideEntries)
  // a link to something else is another entry
  if (sent?.link_id === link_id) Object.assign(sent, entry)
  else world.guideEntries.push({ ...entry, id: nextId(world.guideEntries), mch_id, url: '' })
  return {}
}

/** Opens one text to a computer, and nothing else. */
function linkTo({ world, origin }: Session, writing: Writing) {
  // A fresh key for each call: opening the same text twice gives two addresses, each with the text
  // as it was handed over.
  const key = randomUUID()
  world.writings.set(key, writing)
  return { key, url: `${origin}/operator/writing/${key}` }
}

function writingOf({ world, person }: Session, key: unknown) {
  // A key that belongs to another shop is answered exactly like one that doesn't exist.
  const found = world.writings.get(String(key))
  return found && found.mch_id === person.mch_id ? found : refuse('链接已失效，请重新打开')
}

export const guides: Answers<GuidesApi> = {
  '/api/mch/user/getTaskGuide': ({ product_id, template_id, id }, session) => {
    const { world } = session
    // A missing or zero id means no task, which is allowed; an id that is given must lead to a
    // visible task or the whole request is refused.
    const task = num(id) ? taskOf(session, id) : undefined
    const customer = world.customers.find(known => known.id === task?.customer)
    // The service goes before the template: with product_id 12 and template_id 30, just guide 12
    // is shown. With neither, chosen is 0 and the guides of the task are taken, or none if there
    // is no task either.
    const chosen = num(product_id) || num(template_id)
    return {
      item_data: guideSections(session, chosen ? [chosen] : task ? guidesOfTask(world, task) : []),
      comm_list: salesPlans(world, customer?.id).map(({ created, user_id, content }) => ({
        created_at: timeText(created), user_name: world.people.find(person => person.id === user_id)?.nickname ?? '', content,
      })),
      remind_info: world.appointments.find(appointment => appointment.id === task?.order)?.remark ?? '',
      is_practice: chosen > 0 && isPlanned(session, { join_id: chosen }),
      user_info: customer ? { id: customer.id, user_name: customer.user_name, mobile: customer.mobile, consumerType: customer.consumerType } : null,
    }
  },

  '/api/mch/user/communicateDirectory': ({ template_id, keywords }, { world }) => {
    // Being a folder is not stored; a template is one as soon as another names it as parent.
    const isFolder = ({ id }: GuideTemplate) => world.guideTemplates.some(({ parent }) => parent === id)
    const words = String(keywords ?? '').trim()
    // Keywords search all levels but return only templates without children, and template_id is
    // then ignored. Without keywords the direct children of template_id are listed.
    const found = world.guideTemplates.filter(template => words ? template.name.includes(words) && !isFolder(template) : template.parent === num(template_id))
    // The groups keep the order of GUIDE_GROUPS, and those with nothing found are left out.
    return Object.entries(GUIDE_GROUPS)
      .map(([p_name, p_desc]) => ({ p_name, p_desc, sub_list: found.filter(({ group }) => group === p_name).map(node => ({ id: node.id, name: node.name, is_next: isFolder(node) })) }))
      .filter(({ sub_list }) => sub_list.length)
  },

  '/api/mch/mchStore/addProductItem': once(({ product_id, item_info }, session) => addEntry(session, product_id, item_info)),
  '/api/mch/mchStore/addMchTemplateItem': once(({ temp_id, item_info }, session) => addEntry(session, temp_id, item_info)),

  '/api/mch/mchStore/delProductItem': ({ item_id }, session) => {
    // Entries are marked as hidden, not removed from the world. guideEntryOf comes first, so the
    // change is made with the id of an entry it has found.
    const { mch_id } = guideEditor(session)
    changeGuideEntry(session.world, mch_id, guideEntryOf(session, item_id).id, { hidden: true })
    return {}
  },

  '/api/mch/mchStore/hidePlatformItem': ({ item_id }, session) => {
    const { mch_id } = guideEditor(session)
    changeGuideEntry(session.world, mch_id, guideEntryOf(session, item_id).id, { hidden: true })
    return {}
  },

  '/api/mch/user/submitCustomItem': ({ item_id, content, name, link_id }, session) => {
    const { mch_id } = guideEditor(session)
    const entry = guideEntryOf(session, item_id)
    const course = num(link_id)
    // A link_id replaces the course of a type 6 entry and ends the request there; a name or
    // content sent along is not used.
    if (course) {
      if (entry.type !== 6 || !session.world.courses.some(known => known.id === course && known.mch_id === mch_id)) refuse('课程不存在，请重新选择')
      // the course brings its own title and text
      changeGuideEntry(session.world, mch_id, entry.id, { link_id: course, name: '', content: '' })
      return {}
    }
    // The two fields treat absence differently: a blank name keeps the old title, while missing
    // content empties the text.
    changeGuideEntry(session.world, mch_id, entry.id, { content: String(content ?? ''), name: String(name ?? '').trim() || entry.name })
    return {}
  },

  '/api/mch/user/getItemEditorLink': ({ item_id }, session) => {
    const { mch_id } = guideEditor(session)
    // The item_id is stored beside the content, which ties the writing to its entry; the link made
    // by genEditorLink has no entry behind it.
    const { id, content } = guideEntryOf(session, item_id)
    return linkTo(session, { mch_id, content, item_id: id })
  },

  '/api/mch/user/getItemInfoByKey': ({ key }, session) => ({ content: textOf(session.world, writingOf(session, key)) }),

  '/api/mch/school/genEditorLink': ({ content }, session) => linkTo(session, { mch_id: guideEditor(session).mch_id, content: String(content ?? '') }),
  '/api/mch/school/getEditorContent': ({ key }, session) => ({ content: textOf(session.world, writingOf(session, key)) }),

  '/api/mch/school/getMchCourse': ({ page, limit }, session) => ({
    data: pageOf(session.world.courses.filter(({ mch_id }) => mch_id === session.person.mch_id), page, limit, 25)
      .map(({ id, title, goodtype, pictures, showdetail }) => ({ id, title, goodtype, pictures: pictures && session.picture(pictures), content: showdetail })),
  }),

  '/api/mch/media/getMchMediaCatalog': ({ page, limit }, session) => ({
    data: pageOf(session.world.materials.filter(({ mch_id }) => mch_id === session.person.mch_id), page, limit, 150)
      .map(({ id, file_path, explain }) => ({ mc_id: id, file_path: file_path.map(path => session.picture(path)), explain })),
  }),
}
