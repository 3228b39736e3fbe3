import { cutMoney, decimal, sum, times } from '../../src/rules/money'
import type { Discount, Discounts, Order, OrderLine } from '../world/orders'

/** Goods, with what was taken off them. */
export type Priced = Pick<OrderLine, 'price' | 'num' | 'off'>

/** Goods at their price. */
export const worthOf = (lines: Priced[]) => sum(lines.map(({ price, num }) => times(price, num)))

/** What is left to pay for them after their own discounts. */
export const netOf = (lines: Priced[]) => sum([worthOf(lines), ...lines.flatMap(({ off = {} }) => Object.values(off)).map(one => -one)])

/** Splits an amount in proportion to others, to the cent. Where it is no more than they are, no part is either. */
export function shares(amount: number, among: number[]) {
  const whole = sum(among)
  const ends = among.map((_, at) => at === among.length - 1 ? amount : Number(cutMoney(whole ? decimal(amount).times(sum(among.slice(0, at + 1))).div(whole).toString() : 0)))
  return ends.map((end, at) => at ? sum([end, -ends[at - 1]]) : end)
}

/** Takes an amount off goods, off each by what is left of it, and never more than that. */
export function takeOff(lines: Priced[], kind: Discount, amount: number) {
  const parts = shares(Math.min(amount, netOf(lines)), lines.map(line => netOf([line])))
  for (const [at, line] of lines.entries()) {
    if (parts[at]) line.off = { ...line.off, [kind]: sum([line.off?.[kind], parts[at]]) }
  }
}

/** All that makes an order cost less, by kind. What the shop has changed since is one of them: so it always adds up. */
export function discountsOf({ lines, off = {}, freight, z_price }: Order): Record<Discount | 'lowered', number> {
  const of = (kind: Discount) => sum([off, ...lines.map(line => line.off ?? {})].map((one: Discounts) => one[kind]))
  const given = { reduction: of('reduction'), coupon: of('coupon'), platform: of('platform'), member: of('member') }
  return { ...given, lowered: sum([worthOf(lines), freight, -z_price, ...Object.values(given).map(one => -one)]) }
}
