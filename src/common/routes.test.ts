/*
 * Checks how pages are opened, answered and left, with a hand-made array in place of the page
 * stack. The code under test reads only that array's length, so pushing or popping an entry stands
 * for opening or leaving a page. Link handling is judged by what reaches `uni.navigateTo` or the
 * storage.
 */
import { expect, it, vi } from 'vitest'
import { getQueryValue } from './dorvaneCommon'
import { toast } from './feedback'
import { address, askPage, handBack, openGiven, takeReferral, useHand, watchRoutes } from './routes'
import { stored } from './storage'

it('values are encoded once, and left out when there are none', () => {
  expect(address('/pages/a', { name: '护理 & 美容', none: undefined, page: 1 })).toBe('/pages/a?name=%E6%8A%A4%E7%90%86%20%26%20%E7%BE%8E%E5%AE%B9&page=1')
})

it('a picked result returns to the page that asked', async () => {
  const pages = [{ route: 'a' }]
  vi.stubGlobal('getCurrentPages', () => pages)
  // With one page open, this notes depth 2; the push below makes the length match, so `handBack`
  // finds who asked.
  const picked = askPage<{ id: number }>('/pages/b')
  pages.push({ route: 'b' })
  handBack({ id: 3 })
  expect(await picked).toEqual({ id: 3 })
  expect(uni.navigateBack).toHaveBeenCalled()
})

it('a result that comes with an answer reaches the page that asked, also from a page that was left', async () => {
  const pages = [{ route: 'a' }]
  vi.stubGlobal('getCurrentPages', () => pages)
  const added = askPage<number>('/pages/b')
  pages.push({ route: 'b' })
  // It has to run before the pop: the asker is looked up at depth 2, and at depth 1 none would be
  // found.
  const hand = useHand<number>()
  pages.pop()
  hand(3)
  expect(await added).toBe(3)
})

it('a message outlives the page that said it', () => {
  const added = vi.fn()
  vi.stubGlobal('uni', { ...uni, addInterceptor: added })
  watchRoutes()
  toast('保存成功')
  const [, back] = added.mock.calls.find(([way]) => way === 'navigateBack')!
  // Called by hand, since no real navigation runs; it shows the message a second time.
  back.success()
  expect(vi.mocked(uni.showToast).mock.calls.map(([said]) => said?.title)).toEqual(['保存成功', '保存成功'])
})

it.each([
  ['https://a.example/x', '/pages/index/webview?url=https%3A%2F%2Fa.example%2Fx'],
  ['pages/pagestore/message/message?a=1', '/pages/pagestore/message/message?a=1'],
  ['javascript:alert(1)', undefined],
  ['//a.example', undefined],
])('an address from the server: %s', (given, opened) => {
  openGiven(given)
  const calls = vi.mocked(uni.navigateTo).mock.calls
  expect(calls[0]?.[0].url).toBe(opened)
})

it('the merchant and the referrer of any address are kept', () => {
  takeReferral({ mch_id: '5', fatherId: '9' })
  expect([stored.get('mch_id'), stored.get('fatherId')]).toEqual(['5', '9'])
  // The full-width comma fails `[\w-]+`, so nothing is written and 5 stays.
  takeReferral({ mch_id: '6，快来看' })
  expect(stored.get('mch_id')).toBe('5')
})

it.each([
  ['store_type', 'http://a/?store_type=1&x=2&store_type=2', '1'],
  ['id', 'http://a/?store_id=4', '4'],
  ['none', 'http://a/?x=1', ''],
])('query value %s of %s', (name, url, value) => expect(getQueryValue(name, url)).toBe(value))
