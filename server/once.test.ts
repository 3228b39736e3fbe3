import { expect, it } from 'vitest'
import { logIn } from './rules/logins'
import { Session } from './session'
import { readSettings } from './settings'
import { rest } from './subjects'
import { createWorld } from './world'

const world = createWorld()
const personOf = (mobile: string) => world.people.find(one => one.mobile === mobile)!
const boss = personOf('13800138000')
const [store, customer] = [boss.mch_store_id, world.customers.find(one => one.store_id === boss.mch_store_id)!.id]
const service = world.services.find(({ mch_id }) => mch_id === boss.mch_id)!.product_id

/** What somebody sends, each time by itself. */
function send(call: string, fields: object, mobile = boss.mobile) {
  const { access_id } = logIn(new Session(world, readSettings(), '', ''), personOf(mobile))
  return rest[call as keyof typeof rest](fields as never, new Session(world, readSettings(), '', access_id))
}

let texts = 0

/** How often something stands in the records. */
const found = (text: string) => JSON.stringify(world).split(text).length - 1

it.each<[call: string, written: (text: string) => object]>([
  ['/api/mch/user/myCustomerAdd', name => ({ name, mobile: '13900000000', orgId: store, cread_date: '2024-05-01' })],
  ['/api/mch/user/saveCommunication', content => ({ user_id: customer, content })],
  ['/api/mch/user/saveCommunication', content => ({
    user_id: customer, data: [1, 2].map(type => ({ type, status: true, content, next_date: '2030-05-01', product_list: [] })),
  })],
  ['/api/mch/customer/submitSpecialDate', remark => ({ user_id: customer, type: 1, remark, remind_date: '2024-05-01', date_type: 1, defaultValue: [0, 0, 0] })],
  ['/api/mch/mchStore/addProductItem', name => ({ product_id: service, item_info: { type: 2, name, content: '', at_day: '' } })],
  ['/api/mch/media/saveMchMediaLabelInfo', name => ({ name, icon_id: 3 })],
  ['/api/mch/media/saveMedia', explain => ({ type: 2, file_id: ['http://server/uploads/1.png'], explain, label_id: [world.labels[0].id] })],
  ['/api/mch/user/assignEmployeeCustomTask', task_title => ({ task_title, remarks: '', s_date: '2030-05-01', e_date: '2030-05-02', score: 0, user_ids: [boss.id] })],
  ['/api/mch/user/addUserScoreLog', title => ({ title, score: 10, user_id: personOf('13800138001').id, rule_id: 0, change_type: 1 })],
  ['/api/mch/user/addMchScoreRule', name => ({ name, group: '客户服务', score: 5, change_type: 1 })],
  ['/api/mch/employee/addCommunicationComment', content => ({ comm_id: world.records.find(({ user_id }) => user_id === boss.id)!.id, content })],
  ['/api/mch/user/addTagGroupInfo', group_name => ({ group_name, color: '#FFFFFF' })],
  ['/api/mch/mchStore/addServiceProductItem', name => ({ name, product_ids: [] })],
  ['/api/mch/school/questionSave', content => ({ content, bind_tags: 1 })],
  ['/api/mch/school/answerSave', content => ({ id: world.questions.find(({ mch_id }) => mch_id === boss.mch_id)!.id, content })],
  ['/api/mch/school/courseEdit', title => ({ title })],
  ['/api/mch/school/categoryEdit', title => ({ title })],
  ['/api/mch/spokesman/newJournal', title => ({ title, spoke_user_id: customer, postoperative: [{ title, content: '' }] })],
  ['/api/mch/employee/addEmployeePracticePlan', name => ({ name, type: '2', join_id: world.guideTemplates[0].id, target_num: '1', s_date: '2024-05-01', e_date: null })],
  ['/api/crm/seckill/addOrModify', title => ({ title, start: '2024-05-01', end: '2024-05-02', ps_id: world.brands[0].id, condition_id: world.items.find(({ brand }) => brand === world.brands[0].name)!.id, mch_store_id: store })],
])('%s counts once for each attempt, as it was sent last', (call, written) => {
  const [first, last, next] = Array.from({ length: 3 }, () => `text ${++texts}.`)
  const save = (text: string, attempt: string) => {
    send(call, { ...written(text), attempt })
    return [first, last, next].map(found)
  }
  const [times] = save(first, 'one')
  expect(times).toBeGreaterThan(0)
  expect(save(first, 'one')).toEqual([times, 0, 0])
  expect(save(last, 'one')).toEqual([0, times, 0])
  expect(save(next, 'other')).toEqual([0, times, times])
})

it('an attempt belongs to one person', () => {
  const comment = { comm_id: world.records.find(({ user_id }) => user_id === boss.id)!.id, content: '同一条', attempt: 'same' }
  for (const mobile of [boss.mobile, '13800138001']) send('/api/mch/employee/addCommunicationComment', comment, mobile)
  expect(found(comment.content)).toBe(2)
})
