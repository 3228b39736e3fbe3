/*
 * Answers the calls with which staff write their reports and merchants shape the templates behind
 * them. Handlers that change something check the right, kind, store or template first, and refuse
 * has to end the call there, because the code after it goes on as if the value were valid. Editing
 * a platform template works on a copy that belongs to the merchant, so the shared one stays as it
 * was. A submitted report is stored before the day's report task is looked at, since that task
 * depends on what has been sent today.
 */
import type { EditedTemplate, PlanRow, ReportKind, ReportsApi, WorkTemplateField, WrittenReport } from '../../contract/reports'
import { dayText, timeText } from '../../src/rules/dates'
import { managesReports, OWN_FIELDS } from '../../src/rules/reports'
import { num, pageOf, refuse, Reply, type Answers, type Sent } from '../answers'
import { keep, made, once } from '../once'
import { salesPlans } from '../rules/customers'
import { findTemplate, finishedToday, groupsOf, REPORT_KINDS, reportsOf, templatesOf } from '../rules/reports'
import { daily, earn } from '../rules/rewards'
import { visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { nextId, replaced } from '../world'
import { workOf } from '../world/members'
import type { Report, ReportedAppointment, ReportTemplate } from '../world/reports'

const CALLED_OFF = 3

const textOf = (value: unknown) => String(value ?? '').trim()
const addressOf = (value: unknown) => /^https?:\/\//.test(String(value)) ? String(value) : ''
/**
 * Empty text, undefined or anything else that is not an array counts as a list without rows.
 */
const listOf = <Row>(rows: Row[] | '' | undefined) => Array.isArray(rows) ? rows : []

const kindOf = (type: unknown) => [1, 2, 3].includes(num(type)) ? num(type) as ReportKind : refuse('请选择汇报类型')

/**
 * The search covers only stores this session can see, so a store outside them is refused just like
 * one that does not exist.
 */
function storeOf(session: Session, id: unknown) {
  return visibleStores(session).find(store => store.id === num(id)) ?? refuse('请选择门店')
}

function templateOf(session: Session, id: unknown) {
  return findTemplate(session, id) ?? refuse('模板不存在，请重新选择')
}

/** The template as the merchant's own. */
function ownTemplate({ world, person }: Session, template: ReportTemplate) {
  // A template with a mch_id is handed back itself, so the caller's changes land in the stored
  // one.
  if (template.mch_id) return template
  // The spread is shallow: slots gets its own array, while fields is still shared with the
  // platform template until the caller replaces it.
  const own = { ...template, slots: [...template.slots], id: nextId(world.reportTemplates), mch_id: person.mch_id, of: template.id }
  world.reportTemplates.push(own)
  return own
}

/**
 * Duplicates collapse and the order sent is kept: field_ids 4, 4, 7 with must_field_ids 7 gives
 * field 4 as optional and field 7 as required. A required id that is not among field_ids has no
 * effect.
 */
function editedFields({ world, person }: Session, { field_ids, must_field_ids }: Sent<EditedTemplate>) {
  const must = new Set(listOf(must_field_ids).map(id => num(id)))
  return [...new Set((field_ids ?? refuse('模板没有加载，请重试')).map(id => num(id)))].map((field_id) => {
    // A field without mch_id is open to every merchant; one of another merchant is refused as if
    // it did not exist.
    const known = world.reportFields.some(({ id, mch_id }) => id === field_id && (!mch_id || mch_id === person.mch_id))
    return known ? { field_id, must: must.has(field_id) } : refuse('字段不存在，请重新打开模板')
  })
}

const editedSlots = ({ world }: Session, { slots }: ReportTemplate, sent: WorkTemplateField[]) => replaced(
  slots, sent, ({ field_id }) => num(field_id), ({ name, value }) => ({ name: textOf(name), sample: addressOf(value) }),
  world.reportTemplates.flatMap(template => template.slots),
)

/** The appointments of a plan that were not deleted. */
function planned({ world, person }: Session, rows: PlanRow[]): ReportedAppointment[] {
  // An appointment id that is unknown or another merchant's becomes order 0, and services the
  // merchant does not have are dropped, while the row itself stays.
  return rows.filter(({ is_del }) => !is_del).map(({ id, consumerId, consumerName, s_time, product_arr, sale_plan }) => ({
    order: world.appointments.find(one => one.id === num(id) && one.mch_id === person.mch_id)?.id ?? 0,
    customer: num(consumerId),
    name: textOf(consumerName),
    start: textOf(s_time),
    services: listOf(product_arr).map(({ product_id }) => num(product_id)).filter(id => world.services.some(service => service.product_id === id && service.mch_id === person.mch_id)),
    sale_plan: textOf(sale_plan),
  }))
}

/** What was written; a field that has to be filled in and is not is named. */
function written(template: ReportTemplate, groups: WrittenReport['details_info'] | undefined): Report['details'] {
  return listOf(groups).map(({ group, sublist }) => ({
    group: textOf(group),
    items: listOf(sublist).map((item) => {
      // Both are trimmed first, so a value of nothing but spaces counts as not filled in below.
      const [name, value] = [textOf(item.name), textOf(item.value)]
      // In type 3 the value is itself an address, and the sample picture is stored beside it so
      // that the report does not depend on the template for it.
      if (template.type === 3) return { field: '', name, value: addressOf(value), sample: 'img' in item ? addressOf(item.img) : '' }
      // Whether a field is required is read from the template, not from what the client sent.
      if (!value && template.fields.some(({ field_id, must }) => must && field_id === num(item.field_id))) refuse(`请填写“${name}”`)
      return { field: textOf(item.field), name, value }
    }),
  }))
}

/** Who has sent all of the day's reports has done that task. */
function tickTask(session: Session) {
  const { world, person } = session
  const today = dayText(new Date())
  const task = world.tasks.filter(workOf(person)).find(({ task_key, date, done }) => task_key === 'report' && date === today && !done)
  // One false entry in finishedToday is enough to leave the task open, so the points come with the
  // report that completes the day.
  if (!task || !Object.values(finishedToday(session)).every(Boolean)) return {}
  task.done = true
  return earn(world, person, task, { deeds: daily(person, 'reports') })
}

export const reports: Answers<ReportsApi> = {
  '/api/mch/work/getLastWorkTemplateId': ({ type }, session) => {
    const kind = kindOf(type)
    const used = session.world.reports.filter(workOf(session.person)).filter(({ type }) => type === kind)
    // Reports are stored with the newest first, so the first hit is the latest one whose template
    // can still be found. Deleting a template leaves its reports behind, which is why older ones
    // may have to be tried.
    const last = used.find(({ template_id }) => findTemplate(session, template_id))
    return { template_id: last ? templateOf(session, last.template_id).id : 0 }
  },

  '/api/mch/work/getWorkTemplateList': ({ mch_store_id, type }, session) => {
    // The store does not narrow the list; the call is here only to refuse a store the session
    // cannot see.
    storeOf(session, mch_store_id)
    return templatesOf(session).filter(template => template.type === num(type)).map(({ id, name, type, mch_id }) => ({ id, name, type, is_platform: mch_id ? 0 : 1 }))
  },

  '/api/mch/work/getWorkTemplateInfo': ({ template_id }, session) => groupsOf(session, templateOf(session, template_id)),

  '/api/mch/work/setWorkTemplateInfo': (sent, session) => {
    if (!managesReports(session.person)) refuse('没有权限编辑模板')
    const template = templateOf(session, sent.id)
    const name = textOf(sent.name) || refuse('请填写模板名称')
    // Only a list that was sent and is empty stops here; a missing one is refused in the next two
    // steps.
    if ((sent.field_ids ?? sent.field_list)?.length === 0) refuse('模板至少要有一个字段')
    const slots = template.type === 3 ? sent.field_list ?? refuse('模板没有加载，请重试') : undefined
    // This runs before ownTemplate because that adds a copy to the world, and a refusal after it
    // would leave an unwanted template behind.
    const fields = slots ? [] : editedFields(session, sent)
    const own = Object.assign(ownTemplate(session, template), { name, fields })
    // The slots are taken from the merchant's own template, so a fresh copy starts from the
    // platform's slots without changing them.
    if (slots) own.slots = editedSlots(session, own, slots)
    return {}
  },

  '/api/mch/work/delWorkTemplateInfo': ({ template_id }, session) => {
    if (!managesReports(session.person)) refuse('没有权限删除模板')
    const template = templateOf(session, template_id)
    if (!template.mch_id) refuse('平台模板不能删除')
    session.world.reportTemplates = session.world.reportTemplates.filter(one => one !== template)
    return {}
  },

  '/api/mch/work/addMchCustomWorkField': once(({ name: sent }, { world, person }) => {
    if (!managesReports(person)) refuse('没有权限编辑模板')
    const name = textOf(sent) || refuse('请输入字段名')
    const id = nextId(world.reportFields)
    // The new field is in no template yet; it joins one when its id comes back in field_ids of
    // setWorkTemplateInfo.
    world.reportFields.push({ id, mch_id: person.mch_id, group: OWN_FIELDS, field: '', name, field_type: 'textarea' })
    return { field_id: id, field: '', name, field_type: 'textarea', is_must: 0, value: '' }
  }),

  '/api/mch/user/getTodayAppointmentList': (_, { world, person }) => {
    const today = dayText(new Date())
    return world.appointments.filter(({ mch_id, day, confirmation }) => mch_id === person.mch_id && day === today && confirmation !== CALLED_OFF).flatMap(({ id, name, customer, blocks }) => {
      // Only the person's own blocks count. With own blocks 10:00–11:00 and 13:00–14:00 and a
      // colleague's in between, the entry runs from 10:00 to 14:00; this relies on blocks being in
      // order of time.
      const own = blocks.filter(({ user_id }) => user_id === person.id)
      return own.length
        ? [{
            id, consumerName: name, consumerId: customer, s_time: own[0].start, e_time: own[own.length - 1].end,
            product_arr: own.flatMap(({ services }) => services).map(({ product_id }) => ({
              product_id, product_name: world.services.find(service => service.product_id === product_id)?.product_name ?? '',
            })),
            // they are joined into one text
            sale_plan: [...new Set(salesPlans(world, customer).map(({ content }) => content.replace(/。$/, '')))],
          }]
        : []
    }).sort((one, other) => one.s_time.localeCompare(other.s_time))
  },

  '/api/mch/work/submitWorkReportInfo': once((sent, session) => {
    const { world, person } = session
    const type = kindOf(sent.type)
    const { id: store_id, mch_id } = storeOf(session, sent.mch_store_id)
    const template = templateOf(session, sent.template_id)
    // What is stored depends partly on the type sent and partly on the template's type, so the two
    // have to agree.
    if (template.type !== type) refuse('模板不存在，请重新选择')
    // One report of each kind a day, except that an attempt which already made its report may come
    // through again.
    if (finishedToday(session)[`status_${type}`] && !made(session, world.reports)) refuse(`今天的${REPORT_KINDS[type]}已经提交过了`)
    // The new report goes to the front, which getLastWorkTemplateId relies on. Since written can
    // refuse, it is evaluated before anything is stored.
    keep(session, world.reports, {
      type, mch_id, store_id, template_id: template.id,
      appointments: type === 1 ? planned(session, listOf(sent.appoint_data)) : [],
      details: written(template, sent.details_info),
      files: type === 3 ? [] : listOf(sent.file_path).map(addressOf).filter(Boolean),
    }, () => ({ id: nextId(world.reports), user_id: person.id, likes: [], best: false, comments: [], created: new Date() }), 'unshift')
    return new Reply({}, tickTask(session))
  }),

  '/api/mch/work/getWorkReportFileList': ({ page, limit, mch_store_id }, session) => {
    const store = storeOf(session, mch_store_id)
    // The file's position is added to a hundredfold of the report id: the third file of report 12
    // gets 1202. Ids stay distinct as long as a report has at most 100 files.
    const files = reportsOf(session).filter(({ store_id }) => store_id === store.id).flatMap(({ id, files, user_id, created }) => files.map((file, at) => ({
      id: id * 100 + at, file_path: session.picture(file), created_at: timeText(created), user_name: session.world.people.find(person => person.id === user_id)?.nickname ?? '',
    })))
    return { data: pageOf(files, page, limit, 50) }
  },
}
