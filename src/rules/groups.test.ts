/*
 * Checks the reckoning of a group purchase and the lookup of sizes and prices; the settlement
 * cases override a few fields of one shared answer.
 */
import type { GroupPurchase, GroupSettlement } from '@contract/groups'
import { expect, it } from 'vitest'
import { priceIn, settled, sizesOf } from './groups'

const purchase: GroupPurchase = { pid: 1, cid: 2, num: 1, price: '99.90', groupnum: 2, activity_no: 1, platform_activities_id: 0, frompage: '' }
/**
 * The rate of 0.85 turns 99.90 into 84.915: the total rounds it to 84.92, while the member price
 * is cut to 84.91, which leaves 14.99 as the discount.
 */
const answer: GroupSettlement = {
  payment: { wallet_pay: 1, app_wechat: 1, aliPay: 1, baidu_pay: 0 }, password_status: 1, is_add: 1, groupres: { groupnum: 2 }, mch_data: { id: 1, name: '南枝' },
  proattr: { image: '', pro_name: '面霜', size: '', have: 0, price: undefined }, grade_rate: 0.85, money: '1000', user_name: '', yunfei: '0', delivery: undefined, placed: undefined, closed: undefined,
}

it.each<[string, Partial<GroupSettlement>, string, string]>([
  ['a member', {}, '84.92', '14.99'],
  ['freight as text', { yunfei: '10.00' }, '94.92', '14.99'],
  ['nobody special', { grade_rate: '1' }, '99.90', '0.00'],
  ['a price that has changed', { grade_rate: 1, proattr: { ...answer.proattr, price: '80.00' } }, '80.00', '0.00'],
])('%s', (_, changed, total, saved) => {
  expect(settled(purchase, { ...answer, ...changed })).toMatchObject({ total, total_discount: saved })
})

it('sizes stand in ascending order, each with its price', () => {
  const levels = { 10: [{ attr_id: 1, start_price: '60.00' }], 2: [{ attr_id: 1, start_price: '80.00' }, { attr_id: 2, start_price: '90.00' }], 3: [] }
  expect(sizesOf(levels)).toEqual([2, 3, 10])
  // Without an attr_id the first entry counts, and a size with an empty list has no price.
  expect([priceIn(levels, 2, 2), priceIn(levels, 2), priceIn(levels, 3)]).toEqual(['90.00', '80.00', undefined])
})
