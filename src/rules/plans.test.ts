import type { PlanCustomer, PlanItem } from '@contract/plans'
import { describe, expect, it, vi } from 'vitest'
import { cardTotals, missingIn, planFault, shortNumber, takeNews } from './plans'

const row = (more: Partial<PlanItem> = {}): PlanItem => ({ id: 1, type: 1, product_id: 7, product_name: '', amount: 100, arrived_num: 0, content: '', ...more })
const card = (...sublist: PlanItem[]): PlanCustomer => ({ customer_id: 1, customer_name: '方', sublist, arrival_times: '', touching_plan: '', deal_point: '', resist_point: '', solution: '' })

it.each([
  ['this month', true, '2026-12', ''],
  ['January after December', true, '2027-01', ''],
  ['written with one digit', true, '2027-1', ''],
  ['last month', true, '2026-11', '已过期，不可修改!'],
  ['somebody else\'s, though it is over', false, '2026-11', '仅限本人修改!'],
])('%s', (_, own, date, fault) => {
  expect(planFault(own, date, undefined, new Date(2026, 11, 31))).toBe(fault)
})

it('only whole yuan count, and care only for its visits', () => {
  const rows = [row({ amount: 99.9 }), row({ amount: 0.5 }), row({ type: 2, amount: 300, arrived_num: 2 }), row({ type: 3, amount: 50, arrived_num: 1 }), row({ amount: '' })]
  expect(cardTotals(card(...rows))).toEqual({ amounts: 99, expendAmounts: 300, arrived_nums: 3 })
})

it.each([[9999, '9999'], [10_000, '1W'], [12_345, '1.23W']])('%d reads %s', (value, text) => {
  expect(shortNumber(value)).toBe(text)
})

it.each([
  ['no customer', [], '请先填写计划!'],
  ['no amount', [card(row(), row({ amount: '' }))], '方目标金额为空!'],
  ['no service', [card(row({ product_id: '' }))], '方项目为空!'],
  ['visits without an amount, and care without both', [card(row({ type: 2, amount: 0, arrived_num: 2 }), row({ type: 3, amount: 0, product_id: '' }))], ''],
])('a plan with %s', (_, cards, missing) => {
  expect(missingIn(cards)).toBe(missing)
})

describe('what was saved elsewhere while a plan is written', () => {
  const before = [card(row(), row({ id: 2 }), row({ id: 3 }))]
  const written = () => [card(row({ amount: 500 }), row({ id: 2 }), row({ id: 3 }), row({ id: '' }))]

  it('comes in, and leaves what was typed', () => {
    const cards = written()
    takeNews(cards, before, [card(row({ amount: 200 }), row({ id: 3, amount: 300 }), row({ id: 4 }))])
    expect(cards[0].sublist.map(({ id, amount }) => [id, amount])).toEqual([[1, 500], [3, 300], ['', 100], [4, 100]])
  })

  it('may be a note; what was written on both sides is told', () => {
    const [cards, clash] = [written(), vi.fn()]
    Object.assign(cards[0], { solution: '先体验' })
    takeNews(cards, before, [{ ...before[0], deal_point: '生日', solution: '送护理', sublist: [row({ amount: 200 }), row({ id: 2 }), row({ id: 3 })] }], undefined, clash)
    expect(cards[0]).toMatchObject({ deal_point: '生日', solution: '先体验' })
    expect(clash.mock.calls).toEqual([['amount="200"'], ['solution="送护理"']])
  })

  it('is the plan\'s own where the answer to it was lost, and what is put back since counts', () => {
    const [before, there, clash] = [[card(row())], [{ ...card(row({ amount: 200 })), solution: '先体验' }], vi.fn()]
    const cards = [card(row())]
    const handed = new Map<object, object>([[cards[0], there[0]], [cards[0].sublist[0], there[0].sublist[0]]])
    takeNews(cards, before, there, handed, clash)
    expect(cards).toEqual(before)
    expect(clash).not.toHaveBeenCalled()
  })

  it('belongs to one of several cards of a customer', () => {
    const [first, second] = [{ ...card(row()), solution: '先体验' }, { ...card(row({ id: 2 })), solution: '送护理' }]
    const cards = [{ ...second }]
    takeNews(cards, [first, second], [first, { ...second, deal_point: '生日' }])
    expect(cards).toMatchObject([{ solution: '送护理', deal_point: '生日', sublist: [{ id: 2 }] }])
  })

  it('may be a customer of its own', () => {
    const cards = written()
    takeNews(cards, before, [...before, { ...card(row({ id: 9 })), customer_id: 2 }])
    expect(cards.map(({ customer_id, sublist }) => [customer_id, sublist.length])).toEqual([[1, 4], [2, 1]])
  })

  it('is the plan\'s own where the answer to it was lost, also when a row was changed since', () => {
    const [kept, changed] = [row({ id: '', amount: 300 }), row({ id: '', amount: 400 })]
    const cards = [card(row(), kept, changed)]
    const handed = new Map([kept, changed].map(one => [one, { ...one }]))
    changed.amount = 450
    takeNews(cards, [card(row())], [card(row(), row({ id: 4, amount: 300 }), row({ id: 5, amount: 400 }))], handed)
    expect(cards[0].sublist.map(({ id, amount }) => [id, amount])).toEqual([[1, 100], [4, 300], [5, 450]])
  })
})
