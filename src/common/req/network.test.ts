import { beforeEach, expect, it, vi } from 'vitest'
import { runtime } from '../../../tests/runtime'
import { DorvaneCommon } from '../dorvaneCommon'
import { globalData } from '../globalData'
import { keepPhone, loginLapsed, renewToken, writeLogin } from '../login'
import { stored } from '../storage'
import { store } from '../store'
import { askPhone, loadUserInfo } from '../userInfo'
import { get, requestAbort, save } from './network'
import { act } from './action'

type Sent = UniApp.RequestOptions & { abort: ReturnType<typeof vi.fn> }
let sent: Sent[]

beforeEach(() => {
  sent = []
  globalData.InhibitQequest = false
  runtime.request.mockImplementation((options: UniApp.RequestOptions) => {
    const abort = vi.fn(() => options.fail?.({ errMsg: 'request:fail abort' }))
    sent.push({ ...options, abort })
    return { abort }
  })
})

function answer(at: number, data: object) {
  sent[at].success?.({ data, statusCode: 200, header: {}, cookies: [] })
}

it('every request carries the login of this moment', async () => {
  void get('/api/mch/home/getUserInfo', {})
  writeLogin({ access_id: 'token', mch_id: 7 })
  void get('/api/mch/home/getUserInfo', {})
  expect(sent.map(({ header }) => [header['access-id'], header['mch-id']])).toEqual([['', ''], ['token', '7']])
})

it('a login that ended leads to the login page once, and the pages still get their answers', async () => {
  const asked = [get('/api/mch/home/getUserInfo', {}), get('/api/mch/home/getUserInfo', {})]
  answer(0, { code: 401, message: '' })
  answer(1, { code: '401', message: '' })
  expect((await Promise.all(asked)).map(({ code }) => code)).toEqual([401, 401])
  expect(uni.reLaunch).toHaveBeenCalledTimes(1)
  expect(uni.showToast).toHaveBeenCalledWith({ title: '请登录!', icon: 'none', duration: 2000 })
})

it('leaving a page cancels what it reads and finishes what it saves', async () => {
  const read = get('/api/mch/home/getUserInfo', {})
  void save('/api/mch/authorization/login', { phone: '', password: '' })
  requestAbort()
  expect(await read).toMatchObject({ lost: 'aborted', message: '' })
  expect(sent[1].abort).not.toHaveBeenCalled()
})

it.each([['<html>', 502, false], ['<html>', 404, true], [{ error: 'Not Found' }, 404, true]])('%j with status %i is no answer of the server, which has no such call: %s', async (data, statusCode, unknown) => {
  const asked = get('/api/mch/home/getUserInfo', {})
  sent[0].success?.({ data, statusCode, header: {}, cookies: [] })
  expect(await asked).toMatchObject({ code: -1, lost: 'connection', message: '网络连接失败，请稍后重试', unknown })
})

it('a refusal says, too, where the server has no such call', async () => {
  const asked = get('/api/mch/home/getUserInfo', {})
  sent[0].success?.({ data: { code: 404, message: 'Not Found' }, statusCode: 404, header: {}, cookies: [] })
  expect(await asked).toMatchObject({ ok: false, message: 'Not Found', unknown: true })
})

it.each([['暂无活动', 200, true], ['<html>', 200, false], [' ', 200, false], ['Bad Gateway', 502, undefined]])('%j with status %i is the server\'s word: %s', async (data, statusCode, plain) => {
  const asked = act('seckill/seckillhome', { page: 1, id: '' })
  sent[0].success?.({ data, statusCode, header: {}, cookies: [] })
  expect(await asked).toMatchObject({ ok: false, lost: 'connection' })
  expect((await asked).plain).toBe(plain)
})

it('the entry address follows the server, and the merchant of the login', async () => {
  writeLogin({ access_id: 'token', mch_id: 7 })
  const refreshed = DorvaneCommon.refreshUrlConfig()
  answer(0, { code: 200, data: { mini_url: 'http://mini/index.php?a=1', H5: 'http://h5/', endurl: 'http://end/' } })
  await refreshed
  expect([stored.get('url'), stored.get('store_type'), stored.get('h5_url')]).toEqual(['http://mini/index.php?a=1&store_type=2&mch_id=7&recommend_en=', '2', 'http://h5/'])
  const refused = DorvaneCommon.refreshUrlConfig()
  answer(1, { code: 500, message: '' })
  await refused
  expect(stored.get('url')).toBe(`${DorvaneCommon.DVN_API_URL}&store_type=2&mch_id=7&recommend_en=`)
})

it('an operation goes as one flat form', () => {
  stored.set('url', 'http://server/index.php?store_id=1')
  stored.set('access_id', 'token')
  void act('url/geturl', { get: 'H5' })
  expect(sent[0].data).toEqual({ access_id: 'token', module: 'app', action: 'url', app: 'geturl', get: 'H5' })
})

it('a login leaves nothing of the one before, and keeps what a visitor looked for', () => {
  stored.set('history', ['面膜'])
  writeLogin({ access_id: 'a', mch_id: 1, bind_mch_id: 1, orgId: 11, special_competencies: [{ special_function: 'work' }] })
  expect(stored.get('history')).toEqual(['面膜'])
  store.address_id = 5
  writeLogin({ access_id: 'b', mch_id: 2 })
  expect([stored.get('orgId'), stored.get('bind_mch_id'), stored.get('authority'), stored.get('shop_id')]).toEqual(['', '', {}, 2])
  expect([stored.get('history'), store.address_id]).toEqual(['', ''])
})

it('a renewed token is the same login, which a late answer to the old one does not end', async () => {
  writeLogin({ access_id: 'a', mch_id: 1 })
  stored.set('tui_id', '8')
  const late = [get('/api/mch/home/getUserInfo', {}, true), act('cart/index', { cart_id: '', page: 1 })]
  expect(renewToken('b')).toBe(true)
  answer(0, { code: 401 })
  answer(1, { code: 404 })
  await Promise.all(late)
  expect([stored.get('access_id'), stored.get('tui_id'), loginLapsed.value, globalData.InhibitQequest]).toEqual(['b', '8', false, false])
  // another tab has the old one still
  store.access_id = 'a'
  void act('cart/index', { cart_id: '', page: 1 })
  expect(sent[2].data).toMatchObject({ access_id: 'b' })
})

it('the number of whoever was logged in before is not kept for somebody else, who has logged in in another tab meanwhile', async () => {
  writeLogin({ access_id: 'a', mch_id: 1 })
  keepPhone('1')
  const late = askPhone()
  stored.set('access_id', 'b')
  stored.set('login', 1)
  stored.set('user_phone', '2')
  answer(0, { code: 200, data: { data: { user: { mobile: '1' } } } })
  await late
  expect(stored.get('user_phone')).toBe('2')
})

it('whoever logs in gets their own record, also while the one before is still asked for', async () => {
  writeLogin({ access_id: 'a', mch_id: 1 })
  const first = loadUserInfo()
  writeLogin({ access_id: 'b', mch_id: 2 })
  const second = loadUserInfo()
  answer(0, { code: 0, data: { nickname: 'first' } })
  answer(1, { code: 0, data: { nickname: 'second' } })
  expect([await first, await second, stored.get('userinfo')]).toMatchObject([undefined, { nickname: 'second' }, { nickname: 'second' }])
})

it('the record that another page waits for comes though the page that has asked for it is left', async () => {
  writeLogin({ access_id: 'a', mch_id: 1 })
  const [left, waits] = [loadUserInfo(), loadUserInfo()]
  requestAbort()
  expect(await left).toBeUndefined()
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  answer(1, { code: 0, data: { nickname: 'me' } })
  expect(await waits).toMatchObject({ nickname: 'me' })
})
