import type { Code } from '@contract/orders'
import { decimal } from './money'
import type { Price } from './orders'

/** What goods cost in the points mall: money stands beside points, and never alone. */
export function pointsPrice({ money, integral }: { money: Code, integral: Code }): Price {
  return decimal(money).gt(0) && decimal(integral).gt(0) ? { money, points: integral } : { points: integral }
}
