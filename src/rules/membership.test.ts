/*
 * Runs sets of prices through periodsOf and compares the radio and price of the periods left, in
 * order.
 */
import { expect, it } from 'vitest'
import { periodsOf } from './membership'

// The last case fills money_up, which leaves only method 1.
it.each([
  [{ money: '19.90', money_j: '49.90', money_n: '168.00', money_up: '' }, ['month 19.90', 'season 49.90', 'year 168.00']],
  [{ money: '', money_j: '199.00', money_n: '698.00', money_up: '' }, ['season 199.00', 'year 698.00']],
  [{ money: '32.88', money_j: '199.00', money_n: '698.00', money_up: '32.88' }, ['month 32.88']],
])('%o is sold for %o', (prices, sold) => expect(periodsOf(prices).map(({ radio, price }) => `${radio} ${price}`)).toEqual(sold))
