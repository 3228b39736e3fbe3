/*
 * Runs bargain rows through the rules for goods on offer, for the shopper's own bargains and for
 * the next step of owner or friend. Each case names only the fields that differ from a common
 * record, so the defaults of that record are part of what is expected.
 */
import type { BargainProgress, BargainRecord } from '@contract/bargains'
import { expect, it } from 'vitest'
import { nextStep, offerButton, offerStanding, offerTime, ownButton, ownStanding, ownTime } from './bargains'

/**
 * By default a bargain has begun, has time left, has no order, and has zero in original_price,
 * which the rules read as the lowest price being reached.
 */
const record = (change: Partial<BargainRecord>): BargainRecord => ({
  goods_id: 1, attr_id: 1, bargain_id: 1, order_no: '', sNo_id: 0, status: 0, isbegin: 1, leftTime: 60, hasorder: 0, gopay: 0, img: '', title: '',
  price: '99.00', min_price: '19.00', priceDown: '0.00', priceleft: '0.00', success_money: '0.00', original_price: '0.00', ...change,
})

// An amount that was cut decides the text before the status does. With -2 the text depends on
// original_price: "5.00" gives "nolowest", zero gives "timeout". A leftTime of exactly 0 has no
// button, as only a negative one counts as ended.
it.each<[Partial<BargainRecord>, ReturnType<typeof offerStanding>, string, ReturnType<typeof offerButton>]>([
  [{}, undefined, 'endAfter', { name: 'bargainBtn', to: 'progress' }],
  [{ status: 1, priceDown: '30.00' }, 'moneyArr', 'endAfter', { name: 'continueBtn', to: 'progress' }],
  [{ status: 2 }, 'lowest', 'overdue', { name: 'continueBtn', to: 'progress' }],
  [{ isbegin: 0 }, undefined, 'startAfter', { name: 'notBegun', grey: true }],
  [{ status: -2, leftTime: -1, original_price: '5.00' }, 'nolowest', 'endAfter', { name: 'hasEnded', grey: true }],
  [{ status: -2, leftTime: -1 }, 'timeout', 'endAfter', { name: 'hasEnded', grey: true }],
  [{ leftTime: 0 }, undefined, 'endAfter', undefined],
])('goods on offer with %o', (change, standing, time, button) => {
  const row = record(change)
  expect([offerStanding(row), offerTime(row), offerButton(row)]).toEqual([standing, time, button])
})

// An order without gopay ends the live time of status 2 and leaves a button with no name.
it.each<[Partial<BargainRecord>, ReturnType<typeof ownStanding>['text'], boolean, ReturnType<typeof ownButton>]>([
  [{ status: 1, original_price: '7.00' }, 'moneyArr', true, { name: 'continueBtn', to: 'progress' }],
  [{ status: 2 }, 'lowest', true, { name: 'Bargaining_success', to: 'confirmation' }],
  [{ status: 2, hasorder: 1, gopay: 1 }, 'payment', true, { name: 'Bargaining_success', to: 'order' }],
  [{ status: 2, hasorder: 1 }, 'lowest', false, { to: 'progress' }],
  [{ status: 3, hasorder: 1 }, 'account_paid', false, { name: 'Bargaining_success', to: 'progress' }],
  [{ status: -1, leftTime: -1, original_price: '7.00' }, 'nolowest', false, { name: 'Bargaining_failed' }],
  [{ status: -2, leftTime: -1 }, undefined, false, { name: 'Bargaining_success', grey: true }],
])('an own bargain with %o', (change, text, live, button) => {
  const row = record(change)
  expect([ownStanding(row).text, ownTime(row).live, ownButton(row)]).toEqual([text, live, button])
})

// Cases with "7.00" are still above the lowest price; the others keep the default zero and count
// as having reached it.
it.each<[string | undefined, Partial<BargainRecord>, Partial<BargainProgress>]>([
  ['share', { original_price: '7.00' }, {}],
  ['toPay', {}, {}],
  ['obligation', { status: 2, hasorder: 1, gopay: 1 }, { order_id: 3 }],
  ['orderDetails', { status: 2, hasorder: 1 }, { order_id: 3 }],
  ['finished', { status: -1, leftTime: -1, original_price: '7.00' }, {}],
  ['helpFriend', { original_price: '7.00' }, { friend: true }],
  ['friendShare', { original_price: '7.00' }, { friend: true, friendOver: true }],
  ['friendSuccess', {}, { friend: true, friendOver: true }],
  ['seeMore', { status: -1 }, { friend: true }],
  [undefined, { status: 2 }, { friend: true }],
])('next comes %s with %o and %o', (name, change, progress) => {
  // The case's progress is spread last, so it overrides the defaults of an owner without an order.
  const list = { ...record(change), selforder_no: '', selfhasorder: 0, selfstatus: 0, stock_num: 1 }
  expect(nextStep({ list, friend: false, friendOver: false, order_id: 0, ...progress } as BargainProgress)?.name).toBe(name)
})
