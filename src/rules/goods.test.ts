/*
 * Checks the rules of a goods page: why goods cannot be bought, which buttons and prices they
 * show, how a bargain stands, and where a purchase goes. Most cases start from one ordinary,
 * buyable answer and change only the fields that matter. Numbers arrive both as numbers and as
 * strings, because the rules must take either. The queries hold strings throughout, as a page
 * receives them.
 */
import type { ProductAnswer } from '@contract/goods'
import { expect, it } from 'vitest'
import { bargainButton, bargainFrom, confirmation, galleryHeight, goodsButtons, goodsPrice, kindOf, listPrice, purchase, unavailable, type GoodsQuery } from './goods'

/**
 * Builds an answer for goods on sale with five in stock; the first argument overrides fields of
 * the product, the second those around it.
 */
function answer(pro: object, more: object = {}) {
  return {
    pro: { price: '10.00', yprice: '13.00', vip_price: '9.00', vip_yprice: '10.00', status: 2, recycle: 0, num: 5, is_distribution: 0, ...pro },
    active: 1, is_grade: 0, shop_list: { is_open: 1 }, ...more,
  } as ProductAnswer
}

// Several reasons hold at once in the first two rows, which fixes the order: a closed shop wins
// over goods off the shelf, and so do deleted goods.
it.each([
  [answer({ status: '3', num: 0 }, { shop_list: { is_open: 2 } }), 'close'],
  [answer({ recycle: '1', status: 3 }), 'commodity_delete'],
  [answer({ status: '3' }), 'shelf'],
  [answer({ num: 0 }), 'soldOut'],
  [answer({}), undefined],
])('case %# is unavailable for %s', (given, why) => expect(unavailable(given)).toBe(why))

// Sharing needs goods that can be bought: once sold out, shared goods keep only the buy button,
// and that one is not live.
it.each([
  ['ordinary', answer({}), ['add_cart', 'Buy_now']],
  ['bought at once only', answer({}, { active: '6' }), ['Buy_now']],
  ['shared for a reward', answer({ is_distribution: '1' }), ['share_make', 'Buy_now']],
  ['shared and sold out', answer({ is_distribution: 1, num: 0 }), ['Buy_now']],
])('%s goods have their buttons', (_, given, names) => {
  expect(goodsButtons(given).map(({ name }) => name)).toEqual(names)
  expect(goodsButtons(given).every(({ live }) => live)).toBe(!unavailable(given))
})

it('members see their price beside the ordinary one', () => {
  expect(goodsPrice(answer({}, { is_grade: 1 }), false)).toEqual({ member: true, price: '9.00', reference: '10.00' })
  expect(goodsPrice(answer({}), false)).toEqual({ price: '10.00' })
  // Goods shared for a reward show the ordinary price even to a member.
  expect(goodsPrice(answer({}, { is_grade: 1 }), true)).toEqual({ price: '10.00', reference: '13.00' })
})

// A member price counts only when it is above zero and below the ordinary one, so equal and zero
// prices leave a single price.
it.each([
  ['90.00', true, { price: '90.00', before: '100.00' }],
  ['90.00', false, { price: '100.00', member: '90.00' }],
  ['100.00', true, { price: '100.00' }],
  ['0.00', true, { price: '100.00' }],
])('with %s for members, a member (%s) sees %o', (vip_price, isGrade, shown) => {
  expect(listPrice({ vip_price, vip_yprice: '100.00' }, isGrade)).toEqual(shown)
})

// The checks run in order: no time left ends a bargain before its state is looked at, and one that
// has not begun says so even in state 0.
it.each([
  [{ leftTime: 0, brStatus: 4, isbegin: 1 }, 'Bargain_now', false],
  [{ leftTime: 9, brStatus: 4, isbegin: 1 }, 'Bargain_now', true],
  [{ leftTime: 9, brStatus: 0, isbegin: 1 }, 'Continue_bargain', true],
  [{ leftTime: 9, brStatus: 0, isbegin: 0 }, 'Not_started', false],
  [{ leftTime: 9, brStatus: 3, isbegin: 1 }, 'Bargain_now', false],
])('a bargain with %o', (state, name, live) => expect(bargainButton(state)).toEqual({ name, live }))

// The list state is translated first: a missing status counts as 0 and becomes 4, to begin, while
// 1 becomes 0, under way. A missing time leaves the default of one second, so the button is live.
it.each<[GoodsQuery, string]>([
  [{ bargain_id: '5' }, 'Bargain_now'],
  [{ bargain_id: '5', status: '1', leftTime: '60', isbegin: '1' }, 'Continue_bargain'],
  [{ bargain_id: '5', status: '0', leftTime: '60', isbegin: '0' }, 'Not_started'],
])('the goods of a bargain opened with %o offer %s without another word of the server', (query, name) => {
  expect(bargainButton(bargainFrom(query)!)?.name).toBe(name)
})

it('a bargain with goods that have left the shelf goes on, and none begins', () => {
  // State 4 would begin a bargain and is blocked by the missing goods; state 0 is already under
  // way and stays live.
  expect([4, 0].map(brStatus => bargainButton({ leftTime: 9, brStatus, isbegin: 1 }, 'shelf')?.live)).toEqual([false, true])
})

// The flag for sharing is text, so "false" must not count as set; a reward id beside it is then
// ignored.
it.each<[GoodsQuery, ReturnType<typeof kindOf>, string]>([
  [{}, {}, '/pages/pay/orderDetailsr'],
  [{ isDistribution: 'false', fx_id: '3' }, {}, '/pages/pay/orderDetailsr'],
  [{ isDistribution: 'true', fx_id: '3' }, { type: 'FX', id: '3' }, '/pages/pay/orderDetailsr'],
  [{ navType: '1', id: '7' }, { type: 'MS', navType: '1', id: '7' }, '/pagesB/seckill/seckillDetailsr'],
  [{ navType: '1', id: '7', b_type: '1' }, { type: 'PM', navType: '1', id: '7' }, '/pagesB/seckill/seckillDetailsr'],
  [{ bargain_id: '2', attr_id: '500' }, { type: 'KJ', bargain_id: '2', attr_id: '500' }, '/pages/pay/orderDetailsr'],
])('opened with %o, goods load as %o and are confirmed on %s', (query, kind, route) => {
  expect(kindOf(query)).toEqual(kind)
  const next = confirmation(query, 'x')
  expect(next.route).toBe(route)
  // Only a sale of kind PM carries its b_type on; spreading false adds no key for the others.
  expect(next.query).toEqual({ product: 'x', isDistribution: kind.type === 'FX', canshu: true, returnR: 0, ...(kind.type === 'PM' && { b_type: '1' }) })
})

it('a purchase names the sale that the goods were opened from', () => {
  // An undefined sec_id is dropped by JSON.stringify, so the last object stays in the list but is
  // empty.
  expect(purchase(4, 401, 2, {})).toBe('[{"pid":4},{"cid":401},{"num":2},{}]')
  expect(purchase(4, 401, 2, { id: '7' })).toBe('[{"pid":4},{"cid":401},{"num":2},{"sec_id":"7"}]')
  expect(purchase(4, 401, 2, { isDistribution: 'true', fx_id: '3' })).toBe('[{"pid":4},{"cid":401},{"num":2},{"sec_id":"3"}]')
})

it('pictures of goods on offer set their height by their own size', () => {
  expect([galleryHeight(300, 600, 375), galleryHeight(750, 750, 375)]).toEqual([480, 375])
})
