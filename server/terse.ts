import ts from 'typescript'
import type { ActionApi } from '../contract/action'
import type { RestApi } from '../contract/rest'
import { readContract } from '../scripts/contract'

type Row = Record<string, unknown>
type Change = (record: Row, field: string) => void

const unsent: Change = (record, field) => delete record[field]

/** The usual code is not said: the field stays empty, or away. */
const emptyFor = (usual: unknown): Change => (record, field) => {
  if (record[field] === usual) record[field] = ''
}
const unsentFor = (usual: unknown): Change => (record, field) => {
  if (record[field] === usual) delete record[field]
}

const under = (name: string): Change => (record, field) => {
  record[name] = record[field]
  delete record[field]
}

/** One field alone stands in place of the record. */
const alone = (name: string): Change => (record, field) => {
  record[field] = (record[field] as Row | null)?.[name] ?? record[field]
}

/**
 * Operators' servers say no more than they must. By call, what they send differently, and where in the answer it stands:
 * "data.list.id" is the id of every row of that list.
 */
const SAID: { [Call in keyof (RestApi & ActionApi)]?: Record<string, Change> } = {
  '/api/mch/authorization/sendPhoneCode': { data: unsent },
  '/api/mch/school/categoryList': { 'data.list.status': emptyFor(1) },
  '/api/mch/school/courseDetail': { 'data.status': emptyFor(1) },
  '/api/mch/school/CourseList': { 'data.list.status': emptyFor(1) },
  '/api/mch/school/specialTrainingList': { 'data.list.status': emptyFor(1), 'data.list.switchStatus': unsent },
  '/api/mch/spokesman/showNewJournal': { 'data.postoperative.id': unsent },
  '/api/mch/user/getDayReservation': { 'data.is_new': unsent, 'data.service_arr.service_user_id': unsent },
  '/api/mch/user/saveDetail': { 'score_info.task_score': unsent },
  '/api/mch/user/userShareAction': { 'score_info.is_up': unsent },
  '/api/mchEmployee/editDetail': { 'data.form.special_function_list.status': emptyFor(0) },
  'platform_activities/listdetail': { code: unsent },
  'index/goods': { 'data.class_pro.cover_map': under('imgurl'), 'data.class_pro.product_title': under('name') },
  'index/pro_list': { 'data.list.num': unsent, 'data.list.product_title': under('name') },
  'mch/edit_store_page': { 'data.list.business_status': emptyFor('1') },
  'mch/order_info': { 'data.manages': unsentFor(true) },
  'mch/order_list': { 'data.manages': unsentFor(true) },
  'mch/return_info': { 'data.manages': unsentFor(true) },
  'pay/': { data: alone('orderInfo') },
  // who paid from the wallet gets no order
  'recharge/grade_order': { data: (answer, field) => {
    if ((answer[field] as { pay_type: string } | null)?.pay_type === 'wallet_pay') answer[field] = '操作成功'
  } },
}

/** What they do not read, though the app sends it. */
const UNREAD: { [Call in keyof (RestApi & ActionApi)]?: string[] } = {
  'order/index': ['keyword', 'otype'],
}

export function overlook(call: string, fields: object) {
  for (const field of ['attempt', ...UNREAD[call as keyof typeof UNREAD] ?? []]) delete (fields as Row)[field]
}

function change(place: unknown, [field, ...rest]: string[], how: Change): void {
  if (Array.isArray(place)) for (const row of place) change(row, [field, ...rest], how)
  else if (!place || typeof place !== 'object' || !(field in place)) return
  else if (rest.length) change((place as Row)[field], rest, how)
  else how(place as Row, field)
}

const { checker, rest, action } = readContract()

const kindsOf = (type: ts.Type) => type.isUnion() ? type.types : [type]
const maybe = (type: ts.Type) => kindsOf(type).some(({ flags }) => flags & ts.TypeFlags.Undefined)

/** What a server need not send, though a page would like it: `field: … | undefined`. */
const needNot = (field: ts.Symbol) => !(field.flags & ts.SymbolFlags.Optional) && maybe(checker.getTypeOfSymbol(field))

/** Leaves out of an answer what the contract does not promise. */
function leaveOut(value: unknown, kinds: ts.Type[]): void {
  if (!value || typeof value !== 'object') return
  if (Array.isArray(value)) {
    const rows = kinds.filter(kind => checker.isArrayLikeType(kind)).flatMap(kind => checker.getTypeArguments(kind as ts.TypeReference).flatMap(kindsOf))
    for (const row of value) leaveOut(row, rows)
    return
  }
  for (const [name, part] of Object.entries(value)) {
    const fields = kinds.flatMap(kind => checker.getPropertyOfType(kind, name) ?? [])
    if (fields.length && fields.every(needNot)) delete (value as Row)[name]
    else leaveOut(part, fields.flatMap(field => kindsOf(checker.getTypeOfSymbol(field))))
  }
}

function typeOf(call: string, about: 'data' | 'more' | 'extra') {
  const known = checker.getPropertyOfType(call.startsWith('/') ? rest : action, call)
  const field = known && checker.getPropertyOfType(checker.getTypeOfSymbol(known), about)
  return field && checker.getTypeOfSymbol(field)
}

/** Whether only some servers know a call. */
export const isExtra = (call: string) => !!typeOf(call, 'extra')

/** The answer to a call as tersely as operators' servers give it: what is written, and no more. */
export function tersely(call: string, answer: object): object {
  const terse = structuredClone(answer) as Row
  const said = SAID[call as keyof typeof SAID] ?? {}
  for (const [path, how] of Object.entries(said)) change(terse, path.split('.'), how)
  const data = typeOf(call, 'data')
  if (!data || !terse.data) return terse
  const saysNothing = !said.data && maybe(data) || data.flags & ts.TypeFlags.Object && !checker.getPropertiesOfType(data).length && !checker.getIndexInfosOfType(data).length
  if (saysNothing) terse.data = '操作成功'
  else leaveOut(terse.data, kindsOf(data))
  const more = typeOf(call, 'more')
  if (more) leaveOut(terse, [more])
  return terse
}
