import type { Code } from '@contract/envelope'
import { decimal } from './money'
import type { Price } from './orders'

/** What goods cost in the points mall: points, money, or both. */
export function pointsPrice({ money, integral }: { money: Code, integral: Code }): Price {
  if (!decimal(money).gt(0)) return { points: integral }
  return decimal(integral).gt(0) ? { money, points: integral } : { money }
}
