/*
 * Checks what a shopper sees of an order: its state, after-sale marker, prices, total, pieces,
 * buttons and whether a search finds it. Apart from the state names, the cases spread one plain
 * order and goods row and replace only the fields they are about, so a changed base value can
 * alter many results.
 */
import type { MallOrder, MallOrderItem, OrderStatus } from '@contract/orders'
import { expect, it } from 'vitest'
import { isSought, itemPrices, orderButtons, orderState, orderTotal, pieces, refundMarker, reviewOf, type Sought } from './orders'

const item = { id: 1, p_id: 1, p_name: '精华', size: '', imgurl: '', p_price: 10, integral: 0, num: 1, comments_type: 0, r_status: 0, re_type: 0, r_type: null } satisfies MallOrderItem
/**
 * `sum` is 2 although the only row has `num` 1: pieces counts from `sum`, not from the list.
 */
const order = { id: 1, sNo: 'S1', status: 1, otype: 'GM', shop_id: 1, shop_name: '', list: [item], sum: 2, z_price: 20, self_lifting: 0, delivery_status: 0, refund: undefined, partly_sent: undefined, payment: undefined } satisfies MallOrder

it('has no name for a state that only the server knows', () => {
  expect(([5, 99] as OrderStatus[]).map(orderState)).toEqual(['done', undefined])
})

// Texts and numbers count alike. Row state 4 means under way and 6 finished; any other state gives
// no marker, even with an after-sale kind.
it.each([
  [4, 0, undefined], [4, 1, 'refunding'], ['6', '2', 'refunded'], [6, 3, 'exchanged'], [4, 3, 'exchanging'], [1, 1, undefined],
])('row state %s with after-sale %s marks %s', (r_status, re_type, marker) => {
  expect(refundMarker({ ...item, r_status, re_type })).toBe(marker)
})

// The KJ order takes spz_price, 8, instead of 10, while the JP order carries no price of its own
// and falls back to p_price.
it.each([
  ['GM', {}, [{ money: 10 }]],
  ['GM', { integral: 5 }, [{ money: 10 }, { money: 10, points: 5 }]],
  ['integral', { integral: 5 }, [{ money: 10, points: 5 }]],
  ['GM', { p_price: 0, integral: 5 }, [{ points: 5 }]],
  ['KJ', {}, [{ money: 8 }]],
  ['JP', {}, [{ money: 10 }]],
])('a row of a %s order with %o costs %o', (otype, row, prices) => {
  expect(itemPrices({ ...order, otype, spz_price: 8 }, { ...item, ...row })).toEqual(prices)
})

it('an unpaid group buy shows its own total, and points are added only to money', () => {
  expect(orderTotal({ ...order, otype: 'pt', status: 0, pt_price: 15 })).toEqual({ money: 15 })
  // With status 1 the pt order no longer uses pt_price and shows z_price, 20.
  expect(orderTotal({ ...order, otype: 'pt', pt_price: 15 })).toEqual({ money: 20 })
  expect(orderTotal({ ...order, otype: 'integral', z_price: '0.00', allow: 90 })).toEqual({ points: 90 })
})

it('a gift counts as a piece, an empty list does not', () => {
  // The gift's `num` is text and must become a number before it is added: 2 and 1 make 3.
  expect(pieces({ ...order, subtraction_list: { product_title: '小样', num: '1', imgurl: '' } })).toBe(3)
  expect(pieces({ ...order, subtraction_list: [] })).toBe(2)
})

it('offers what the state allows', () => {
  expect(orderButtons({ ...order, status: 0 })).toEqual(['cancel', 'pay'])
  // A delivery_status of 1 takes away the reminder, the one button this unshipped order would
  // have.
  expect(orderButtons({ ...order, delivery_status: 1 })).toEqual([])
  expect(orderButtons({ ...order, status: 2, self_lifting: '1' })).toEqual(['code'])
  expect(reviewOf({ ...order, otype: 'integral' }, { ...item, comments_type: 1 })).toBeUndefined()
})

// The keyword is trimmed and compared in lower case. A payment number must match whole, so P77
// finds the order and P7 does not, whereas part of a goods name is enough.
it.each([
  [{}, true], [{ keyword: ' s1 ' }, true], [{ keyword: '精' }, true], [{ keyword: 'P77' }, true], [{ keyword: 'P7' }, false],
  [{ otype: 'MS,PM' }, false], [{ otype: 'pt,GM' }, true], [{ states: [0] }, false], [{ keyword: 'S1', otype: 'GM', states: [1] }, true],
] satisfies [Sought, boolean][])('a list of what %o describes holds it: %s', (sought, held) => {
  expect(isSought({ ...order, payment: 'P77' }, sought)).toBe(held)
})
