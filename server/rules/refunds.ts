import { sum } from '../../src/rules/money'
import { REFUNDED, RETURN, RETURNED_REFUNDED } from '../../src/rules/afterSale'
import type { World } from '../world'
import type { AfterSale } from '../world/orders'
import { isRefunded, paidBack, paidFor, piecesHere, type Place } from './afterSales'
import { shares } from './discounts'
import { givePointsBack } from './exchanges'
import { earn, goOn } from './orders'
import { hasEarned, payBack, putBackLine } from './orderSteps'

/**
 * A request is met with money. It goes back the way it came; goods that were still in the shop can be sold again.
 * While a part of their price has stayed they are the shopper's, who can still get them, keep them or send them back.
 */
export function refund(world: World, { order, lines: [line] }: Place, request: AfterSale, amount: number) {
  const over = isRefunded(world, line)
  const here = over ? 0 : piecesHere(world, order, line)
  // of what was partly handed over only the others can come back
  const [worth] = shares(paidFor(order)[order.lines.indexOf(line)], here ? [here, line.num - here] : [line.num])
  const part = !over && request.re_type !== RETURN && sum([paidBack(world, line), amount]) < worth
  Object.assign(request, { amount, part, r_type: request.re_type === RETURN ? RETURNED_REFUNDED : REFUNDED })
  payBack(world, order, amount)
  if (!part) givePointsBack(world, order)
  if (here && !part) putBackLine(world, { ...line, num: here })
  if (hasEarned(order)) earn(world, order, -amount)
  goOn(world, order)
}
