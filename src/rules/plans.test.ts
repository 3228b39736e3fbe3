/*
 * Checks the rules for monthly plans: who may change one, what a card adds up to, what is missing,
 * and how a plan is saved beside other people's changes. The saving tests go through `handIn`,
 * which merges three states: the plan as opened, as edited here, and as it now stands elsewhere.
 * When the answer to an earlier save was lost, `settle` first works out the state to compare
 * against.
 */
import type { PlanCustomer, PlanItem } from '@contract/plans'
import { describe, expect, it, vi } from 'vitest'
import { settle } from './lostSave'
import { mergeRecord } from './merging'
import { cardTotals, missingIn, PLAN_LISTS, planFault, shortNumber } from './plans'

const row = (more: Partial<PlanItem> = {}): PlanItem => ({ id: 1, type: 1, product_id: 7, product_name: '', amount: 100, arrived_num: 0, content: '', ...more })
const card = (...sublist: PlanItem[]): PlanCustomer => ({ customer_id: 1, customer_name: '方', sublist, arrival_times: '', touching_plan: '', deal_point: '', resist_point: '', solution: '' })

it.each([
  ['this month', true, '2026-12', ''],
  ['January after December', true, '2027-01', ''],
  ['written with one digit', true, '2027-1', ''],
  ['last month', true, '2026-11', '已过期，不可修改!'],
  ['somebody else\'s, though it is over', false, '2026-11', '仅限本人修改!'],
])('%s', (_, own, date, fault) => {
  // Months count from zero, so this is 31 December 2026, month number 2026 * 12 + 11 = 24323.
  // January 2027 gives 24324 and passes; November gives 24322 and is over.
  expect(planFault(own, date, undefined, new Date(2026, 11, 31))).toBe(fault)
})

it('only whole yuan count, and care only for its visits', () => {
  // Each row is cut before adding: 99 + 0 + 0 = 99, where cutting the sum of 100.4 would give 100.
  // The 50 of care is in neither amount, but its visit makes 2 + 1 = 3.
  const rows = [row({ amount: 99.9 }), row({ amount: 0.5 }), row({ type: 2, amount: 300, arrived_num: 2 }), row({ type: 3, amount: 50, arrived_num: 1 }), row({ amount: '' })]
  expect(cardTotals(card(...rows))).toEqual({ amounts: 99, expendAmounts: 300, arrived_nums: 3 })
})

it.each([[9999, '9999'], [10_000, '1W'], [12_345, '1.23W']])('%d reads %s', (value, text) => {
  expect(shortNumber(value)).toBe(text)
})

// In the last case the visits stand in for the amount of type 2, and care is skipped before either
// check.
it.each([
  ['no customer', [], '请先填写计划!'],
  ['no amount', [card(row(), row({ amount: '' }))], '方目标金额为空!'],
  ['no service', [card(row({ product_id: '' }))], '方项目为空!'],
  ['visits without an amount, and care without both', [card(row({ type: 2, amount: 0, arrived_num: 2 }), row({ type: 3, amount: 0, product_id: '' }))], ''],
])('a plan with %s', (_, cards, missing) => {
  expect(missingIn(cards)).toBe(missing)
})

/** What a plan is to be saved as, after an answer to `sent` that was lost. */
function handIn(cards: PlanCustomer[], now: PlanCustomer[], sent?: PlanCustomer[], clash = vi.fn()) {
  // Each side is cloned, so the merge cannot change rows that the tests share.
  const [before, mine, there] = [[card(row(), row({ id: 2 }), row({ id: 3 }))], cards, now].map(plan_data => structuredClone({ plan_data }))
  const known = sent ? settle(before, { plan_data: sent }, mine, there, PLAN_LISTS) : before
  return mergeRecord(known, mine, there, clash, PLAN_LISTS).plan_data
}
const amountsIn = (cards: PlanCustomer[]) => cards.map(({ sublist }) => sublist.map(({ id, amount }) => [id, amount]))

describe('a plan is saved', () => {
  // Must equal the card that `handIn` starts from, or untouched rows would count as edits.
  const opened = [row(), row({ id: 2 }), row({ id: 3 })]
  // A new row has no id until it is saved; below it comes back as row 4.
  const added = row({ id: '', amount: 700 })

  it('with what was saved elsewhere meanwhile; what was written on both sides is told', () => {
    const clash = vi.fn()
    const whole = handIn([card(row({ amount: 500 }), ...opened.slice(1), added)], [card(row({ amount: 200 }), row({ id: 3, amount: 300 }), row({ id: 4 })), { ...card(row({ id: 9 })), customer_id: 2 }], undefined, clash)
    // Sorted on both sides, because the order of merged rows is not tested. Row 2 was deleted
    // elsewhere and goes; row 1, changed on both sides, keeps the 500 written here.
    expect(amountsIn(whole).map(rows => rows.sort())).toEqual([[[1, 500], [3, 300], ['', 700], [4, 100]].sort(), [[9, 100]]])
    expect(clash).toHaveBeenCalledTimes(1)
  })

  it.each([
    ['stands there as it was sent', [...opened, added], [...opened, row({ id: 4, amount: 700 })]],
    ['was changed since', [...opened, { ...added, amount: 750 }], [...opened, row({ id: 4, amount: 750 })]],
    ['was deleted since', opened, opened],
  ] as const)('after a lost answer, when a new row %s', (_, mine, whole) => {
    const there = [card(...opened, row({ id: 4, amount: 700 }))]
    // Row 4 is the new row as saved, so it must neither appear twice nor return once deleted here.
    expect(handIn([card(...mine)], there, [card(...opened, added)])).toEqual([card(...whole)])
  })

  it('without the customer who was deleted after a lost answer', () => {
    const [known, other] = [card(...opened), { ...card(added), customer_id: 2 }]
    expect(handIn([known], [known, { ...other, sublist: [row({ id: 4, amount: 700 })] }], [known, other])).toEqual([known])
  })
})
