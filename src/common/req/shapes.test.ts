import type { ActionApi } from '@contract/action'
import type { RestApi } from '@contract/rest'
import { expect, it, vi } from 'vitest'
import { settled } from './answer'

type Call = keyof RestApi | keyof ActionApi
const read = (call: Call, data: unknown, more = {}) => settled(Promise.resolve({ data: { code: 0, message: '', data, ...more } }), 0, call)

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
  ['one of several kinds, and one that is unknown', '/api/mch/noLogin/getFormOfField', { platform: 'crm', list: [{ form_type: 'checkbox', value: null }, { form_type: 'select', value: 3 }, { form_type: 'hologram' }] }, expect.objectContaining({ list: [expect.objectContaining({ value: [] }), expect.objectContaining({ value: '3' })] })],
  ['0 or a record', '/api/mch/appUpdateInfo', '0', 0],
]

it.each(cases)('%s', async (_, call, data, expected) => {
  expect(await read(call, data)).toMatchObject({ ok: true, data: expected })
})

it.each([
  ['nothing', null], ['an empty list', []], ['an empty record', {}], ['a text', '操作成功'], ['somebody else\'s record', { openid: 'x' }],
])('%s in place of a record is no answer', async (_, data) => {
  expect(await read('/api/mch/home/getUserInfo', data)).toEqual({ code: -1, ok: false, lost: 'connection', data: undefined, message: '服务器的回答不完整，请刷新后再试' })
})

it('what comes beside the data is put right too, and what is right stays what it was', async () => {
  const data = [{ user_id: 1, user_name: '陈', headimgurl: '', num: 3, total_num: 4, mch_store_id: 1, mch_store_name: '' }]
  const answer = await read('/api/mch/home/getRankingInfo', data, { total: '12', score_info: [] })
  expect(answer).toMatchObject({ total: 12, score_info: undefined })
  expect(answer.data).toBe(data)
})

it('what was refused stays as it was said', async () => {
  expect(await read('/api/mch/home/getUserInfo', null, { code: 500, message: '已离职' })).toMatchObject({ code: 500, message: '已离职', data: null })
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
