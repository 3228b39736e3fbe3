import type { ActionApi } from '@contract/action'
import type { RestApi } from '@contract/rest'
import { expect, it, vi } from 'vitest'
import { settled } from './answer'

type Call = keyof RestApi | keyof ActionApi
const read = (call: Call, data: unknown, more = {}) => settled(Promise.resolve({ data: { code: 0, message: '', data, ...more } }), 0, call)
const said = (call: Call, answer: object) => settled(Promise.resolve({ data: { code: 200, message: '', data: {}, ...answer } }), 200, call)

/** What a careless server sends, and what a page gets. */
const cases: [string, Call, unknown, unknown][] = [
  ['text for numbers, numbers for text, no list', '/api/mch/user/getServiceProductList', { data: [{ product_id: '12', product_name: 7 }] }, { data: [{ product_id: 12, product_name: '7' }] }],
  ['null for a list', 'index/area_list', { area_list: null }, { area_list: [] }],
  ['a list with gaps, and rows of nothing', 'search/input_search', { 0: '精华', 3: '面霜' }, ['精华', '面霜']],
  ['an empty list for names', 'index/city_list', { city_list: [] }, { city_list: {} }],
  ['lists by name', 'index/city_list', { city_list: { H: [{ G_CName: '杭州', GroupID: 3301 }, null] } }, { city_list: { H: [{ G_CName: '杭州', GroupID: '3301' }] } }],
  ['a page of rows that holds them', '/api/mch/message/getList', { list: {}, count: '0' }, { list: [], count: 0 }],
  ['nothing for a record inside', 'order/Returndetail', { info: { type: 1, re_photo: null }, send_info: [] }, expect.objectContaining({ info: expect.objectContaining({ type: '1', re_photo: [] }), send_info: { express: '', express_num: '', add_data: '', name: '', tel: '' } })],
  ['tasks in tasks', '/api/mch/home/getHomeTask', { list: [{ id: '1', my_task: 'true', sub_list: [{ id: '2', my_task: '0', sub_list: null }] }], total: '2' }, expect.objectContaining({ total: 2, finish_num: 0, list: [expect.objectContaining({ id: 1, my_task: true, sub_list: [expect.objectContaining({ id: 2, my_task: false, sub_list: undefined })] })] })],
  ['one of several kinds, and one that is unknown', '/api/mch/noLogin/getFormOfField', { platform: 'crm', list: [{ form_type: 'checkbox', value: null }, { form_type: 'select', value: 3 }, { form_type: 'hologram', value: ['3'] }] }, expect.objectContaining({ list: [expect.objectContaining({ value: [] }), expect.objectContaining({ value: '3' }), expect.objectContaining({ value: ['3'] })] })],
  ['a kind that nobody draws', 'index/index', { styleConfig: [{ name: 'hologram' }, { name: 'richText' }] }, expect.objectContaining({ styleConfig: [expect.objectContaining({ html: '' })] })],
  ['promotions of each kind, goods whatever their number says, and one that is unknown', 'index/index', {
    Marketing_list: [{ activity_type: 1, plug_type: '2', list: [{ pro_name: '精华' }] }, { activity_type: '0', plug_type: 2, list: [{ id: '3' }] }, { activity_type: 1, plug_type: 99, list: [] }],
  }, expect.objectContaining({ Marketing_list: [expect.objectContaining({ list: [expect.objectContaining({ pro_name: '精华', sum: 0 })] }), expect.objectContaining({ list: [expect.objectContaining({ id: 3, volume: 0 })] })] })],
  ['nothing at all in place of rows', 'groupbuy/grouphome', {}, { list: [] }],
  ['nothing where nothing has to be said', '/api/mch/authorization/sendPhoneCode', null, {}],
  ['0 or a record', '/api/mch/appUpdateInfo', '0', 0],
  ['nothing or a record', '/api/store/getInfo', [], null],
  ['no word where an empty list says it', '/api/mch/customer/getCustomerStage', undefined, []],
]

it.each(cases)('%s', async (_, call, data, expected) => {
  expect(await read(call, data)).toMatchObject({ ok: true, data: expected })
})

it('what is missing or empty and no 0 stays as it came', async () => {
  const course = { id: 7, status: '', is_comment: null, views: '3' }
  expect((await read('/api/mch/school/courseDetail', [{ ...course }])).data).toEqual([course])
  const { data } = await read('/api/mch/school/CourseList', { list: [{ id: 7 }, { id: 8, status: '' }, { id: 9, status: '0' }] })
  expect(data).toMatchObject({ list: [{ views: 0 }, { status: '' }, { status: '0' }] })
  expect(data).not.toHaveProperty('list.0.status')
  expect((await read('/api/mch/home/getHomeTask', { list: [{ id: 7 }] })).data).not.toHaveProperty('list.0.my_task')
})

it.each([
  ['nothing', null], ['an empty list', []], ['an empty record', {}], ['a text', '操作成功'], ['somebody else\'s record', { openid: 'x' }],
])('%s in place of a record is no answer', async (_, data) => {
  expect(await read('/api/mch/home/getUserInfo', data)).toMatchObject({ code: -1, ok: false, lost: 'connection', data: undefined, message: '服务器的回答不完整，请刷新后再试' })
})

it.each<[unknown, unknown]>([
  [null, { list: [] }], [[], { list: [] }], [{}, { list: [] }], [{ list: null }, { list: [] }], [{ list: [], total: '0', allamount: '0.00' }, { list: [], total: 0, allamount: '0.00' }],
])('beside rows only that is known which an answer says: %j', async (data, expected) => {
  expect((await said('commcenter/promote_order', { data })).data).toEqual(expected)
})

it('what comes beside the data is put right too, and what is right stays what it was', async () => {
  const data = [{ user_id: 1, user_name: '陈', headimgurl: '', num: 3, total_num: 4, mch_store_id: 1, mch_store_name: '' }]
  const answer = await read('/api/mch/home/getRankingInfo', data, { total: '12', score_info: [] })
  expect(answer).toMatchObject({ total: 12, score_info: undefined })
  expect(answer.data).toBe(data)
})

it.each<Call>(['/api/mch/home/getUserInfo', '/api/mch/user/getCustomerList'])('what %s refuses stays as it was said', async (call) => {
  const answer = await read(call, null, { code: 500, message: '已离职' })
  expect(answer).toMatchObject({ ok: false, code: 500, message: '已离职', data: null })
  expect(answer.empty).toBeUndefined()
})

it.each<[Call, object, string]>([
  ['groupbuy/payfor', { data: { status: 0, msg: '活动已结束' } }, '活动已结束'],
  ['pthd_groupbuy/createOrder', { data: { code: '500', msg: '库存不足' } }, '库存不足'],
  ['platform_activities/listdetail', { data: { code: 500, message: '不在报名时间' } }, '不在报名时间'],
  ['platform_activities/listdetail', { code: undefined, data: { code: 500, message: '不在报名时间' } }, '不在报名时间'],
  ['platform_activities/add_pt_pro', { code: 500, status: '库存不足' }, '库存不足'],
  ['message/oneindex', { code: 500, data: { message: '消息已删除' } }, '消息已删除'],
  ['pay/wallet_pay', { status: 0, err: '余额不足' }, '余额不足'],
  ['pay/wallet_pay', { code: 1, status: '0', err: '余额不足' }, '余额不足'],
])('%s refuses with %o', async (call, answer, message) => {
  expect(await said(call, answer)).toMatchObject({ ok: false, code: 500, message })
})

it('a status of 0 is a fact where nothing is refused', async () => {
  expect(await said('user/details', { data: { user_money: '8.00', unit: '元', list: [], status: 0 }, msg: '成功' })).toMatchObject({ ok: true, data: { status: 0 } })
})

it('rows count whatever the code, where that says nothing', async () => {
  const list = { 1: { type: '1', add_date: null, money: 8 } }
  expect(await said('user/wallet_detailed', { code: 103, data: { list } })).toMatchObject({ ok: true, data: { list: [{ add_date: '' }] } })
  expect(await said('user/wallet_detailed', { code: 103, message: '暂无数据', data: { list: null } })).toMatchObject({ ok: true, data: { list: [] } })
  expect(await said('user/wallet_detailed', { code: 103, data: [] })).toMatchObject({ ok: true, data: { list: [] } })
  expect(await said('user/wallet_detailed', { code: 500, data: null })).toMatchObject({ ok: false, code: 500 })
  expect(await said('user/wallet_detailed', { code: 404, data: [] })).toMatchObject({ ok: false, code: 404 })
  expect(await said('user/wallet_detailed', { code: 500, message: '账号已停用', data: {} })).toMatchObject({ ok: false, message: '账号已停用' })
  expect(await said('user/bank_list', { code: 103, data: null })).toMatchObject({ ok: true, data: [] })
  expect(await said('user/bank_list', { code: 500, message: '账号已停用', data: [] })).toMatchObject({ ok: false, message: '账号已停用' })
  expect(await said('integral/my_exchange', { code: 103, data: { list } })).toMatchObject({ ok: false })
})

it('whoever develops reads which call answered nonsense, and what an answer lacked', async () => {
  vi.stubEnv('MODE', 'development')
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  await read('/api/mch/home/getUserInfo', '操作成功')
  await read('/api/mch/user/getServiceProductList', { data: [{ product_id: 1 }, { product_id: 2 }] })
  await read('/api/mch/user/getServiceProductList', { data: [] })
  expect(warn.mock.calls).toEqual([
    ['/api/mch/home/getUserInfo: its answer is not what the contract promises', '操作成功'],
    ['/api/mch/user/getServiceProductList: its answer lacked product_name'],
  ])
  vi.unstubAllEnvs()
  warn.mockRestore()
})
