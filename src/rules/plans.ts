import type { PlanCustomer, PlanItem } from '@contract/plans'
import { parseTime } from './dates'
import { settle } from './lostSave'
import { mergeRecord, type Clash } from './merging'

export const [PERFORMANCE, CONSUMPTION, CARE] = [1, 2, 3]

/** What a row can be made; care comes from the server alone. */
export const PLAN_TYPES = [{ value: PERFORMANCE, label: '业绩目标' }, { value: CONSUMPTION, label: '消耗目标' }]

const monthNumber = (date: Date) => date.getFullYear() * 12 + date.getMonth()

/** Why the plan of a month, such as "2024-05", cannot be changed; nothing when it can. */
export function planFault(own: boolean, date: string, foreign = '仅限本人修改!', now = new Date()) {
  if (!own) return foreign
  return monthNumber(parseTime(date)) < monthNumber(now) ? '已过期，不可修改!' : ''
}

const whole = (typed: number | string) => Math.trunc(Number(typed)) || 0

/** What a customer's card comes to; parts of a yuan do not count. */
export function cardTotals({ sublist }: PlanCustomer) {
  const amountsOf = (type: number) => sublist.reduce((total, row) => row.type === type ? total + whole(row.amount) : total, 0)
  return {
    amounts: amountsOf(PERFORMANCE),
    expendAmounts: amountsOf(CONSUMPTION),
    arrived_nums: sublist.reduce((total, { arrived_num }) => total + whole(arrived_num), 0),
  }
}

/** Ten thousand and more in short: 12345 reads "1.23W". */
export function shortNumber(value: number) {
  return value < 10_000 ? String(value) : `${Number((value / 10_000).toFixed(2))}W`
}

/** What keeps a plan from being handed in; care needs neither an amount nor a service. */
export function missingIn(cards: PlanCustomer[]) {
  if (!cards.length) return '请先填写计划!'
  for (const { customer_name, sublist } of cards) {
    for (const { type, amount, arrived_num, product_id } of sublist) {
      if (type === CARE) continue
      if (!Number(amount) && !(type === CONSUMPTION && arrived_num)) return `${customer_name}目标金额为空!`
      if (!product_id) return `${customer_name}项目为空!`
    }
  }
  return ''
}

const isSaved = (sent: PlanItem, row: PlanItem) => sent.type === row.type && Number(sent.product_id) === Number(row.product_id)
  && Number(sent.amount) === Number(row.amount) && Number(sent.arrived_num) === Number(row.arrived_num) && sent.content === row.content

const rowless = (card: PlanCustomer): PlanCustomer => ({ ...card, sublist: [] })

/** A customer may have several cards. The same one is known by a row that both have, else by its place among hers. */
function pairsOf(cards: PlanCustomer[], others: PlanCustomer[]) {
  const pairs = new Map<PlanCustomer, PlanCustomer>()
  const isFree = (card: PlanCustomer, other: PlanCustomer) => card.customer_id === other.customer_id && ![...pairs.values()].includes(card)
  const shares = ({ sublist }: PlanCustomer, other: PlanCustomer) => sublist.some(({ id }) => id && other.sublist.some(row => row.id === id))
  for (const isSame of [shares, () => true]) {
    for (const other of others) {
      const card = pairs.has(other) ? undefined : cards.find(one => isFree(one, other) && isSame(one, other))
      if (card) pairs.set(other, card)
    }
  }
  return pairs
}

/**
 * Brings into a plan that is being written what was saved elsewhere since `before`: new rows come, deleted ones go,
 * changed ones follow. What was typed here stays, and `clash` is told where it was changed there, too. `sent` are the
 * plan's cards and rows as they were handed in: where the answer was lost, the saved ones are these and no others.
 */
export function takeNews(cards: PlanCustomer[], before: PlanCustomer[], now: PlanCustomer[], sent = new Map<object, object>(), clash: Clash = () => {}) {
  const byId = (all: PlanCustomer[]) => new Map(all.flatMap(({ sublist }) => sublist).map(row => [row.id, row]))
  const [then, saved] = [byId(before), byId(now)]
  const sentOf = <Of extends object>(one: Of) => sent.get(one) as Of | undefined
  function merge<Of extends object>(before: Of, mine: Of, there: Of, handed?: Of) {
    const known = handed ? settle(before, handed, mine, there) : { before, mine }
    return mergeRecord(known.before, known.mine, there, clash)
  }
  for (const { customer_id, sublist } of now) {
    const own = cards.flatMap(card => card.customer_id === customer_id ? card.sublist : [])
    for (const row of sublist.filter(({ id }) => !then.has(id))) {
      const mine = own.find(one => !one.id && sent.has(one) && isSaved(sentOf(one)!, row))
      if (!mine) continue
      mine.id = row.id
      then.set(row.id, { ...sentOf(mine)!, id: row.id })
    }
  }
  const [own, known] = [pairsOf(cards, now), pairsOf(before, now)]
  for (const card of cards) {
    card.sublist = card.sublist.filter(({ id }) => !id || saved.has(id))
    for (const row of card.sublist) {
      const there = saved.get(row.id)
      if (there) Object.assign(row, merge(then.get(row.id) ?? row, { ...row }, there, sentOf(row)))
    }
  }
  for (const card of now) {
    const added = card.sublist.filter(({ id }) => !then.has(id)).map(row => ({ ...row }))
    const mine = own.get(card)
    const handed = mine && sentOf(mine)
    if (mine) Object.assign(mine, merge(rowless(known.get(card) ?? card), rowless(mine), rowless(card), handed && rowless(handed)), { sublist: [...mine.sublist, ...added] })
    else if (added.length) cards.push({ ...card, sublist: added })
  }
}
