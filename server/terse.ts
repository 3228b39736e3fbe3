import type { ActionApi } from '../contract/action'
import type { RestApi } from '../contract/rest'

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

/**
 * Operators' servers say no more than they must. By call, what they send differently, and where in the answer it stands:
 * "data.list.id" is the id of every row of that list.
 */
const SAID: { [Call in keyof (RestApi & ActionApi)]?: Record<string, Change> } = {
  '/api/mch/authorization/sendPhoneCode': { data: unsent },
  '/api/mch/school/categoryList': { 'data.list.status': emptyFor(1) },
  '/api/mch/school/courseDetail': { 'data.status': emptyFor(1) },
  '/api/mch/school/courseInfo': { 'data.is_comment': emptyFor(1) },
  '/api/mch/school/CourseList': { 'data.list.status': emptyFor(1) },
  '/api/mch/school/coursecollect': { data: unsent },
  '/api/mch/school/specialTrainingList': { 'data.list.status': emptyFor(1), 'data.list.switchStatus': unsent },
  '/api/mch/user/getDayReservation': { 'data.service_arr.service_user_id': unsent },
  '/api/mch/user/saveDetail': { 'score_info.task_score': unsent },
  '/api/mch/user/userShareAction': { 'score_info.is_up': unsent },
  '/api/mchEmployee/editDetail': { 'data.form.special_function_list.status': emptyFor(0) },
  'index/goods': { 'data.class_pro.cover_map': under('imgurl'), 'data.class_pro.product_title': under('name') },
  'index/pro_list': { 'data.list.num': unsent, 'data.list.product_title': under('name') },
  'mch/edit_store_page': { 'data.list.business_status': emptyFor('1') },
  'mch/order_info': { 'data.manages': unsentFor(true) },
  'mch/order_list': { 'data.manages': unsentFor(true) },
  'mch/return_info': { 'data.manages': unsentFor(true) },
  'order/order_details': { 'data.password_status': unsentFor(1) },
}

function change(place: unknown, [field, ...rest]: string[], how: Change): void {
  if (Array.isArray(place)) for (const row of place) change(row, [field, ...rest], how)
  else if (!place || typeof place !== 'object' || !(field in place)) return
  else if (rest.length) change((place as Row)[field], rest, how)
  else how(place as Row, field)
}

/** The answer to a call as tersely as operators' servers give it. */
export function tersely(call: string, answer: object): object {
  const terse = structuredClone(answer)
  for (const [path, how] of Object.entries(SAID[call as keyof typeof SAID] ?? {})) change(terse, path.split('.'), how)
  return terse
}
