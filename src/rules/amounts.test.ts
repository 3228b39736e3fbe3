/*
 * Types keys into a sheet of amounts and checks what each place shows, how the sum of the rows
 * follows, and what survives when other services are booked.
 */
import { expect, it } from 'vitest'
import { eraseDigit, newAmounts, renewed, shown, typeDigit, withRows, type Place } from './amounts'

const two = newAmounts([{ product_id: 1, product_name: '补水' }, { product_id: 2, product_name: '清洁' }])

/** Keys that are pressed one after another; "<" erases. */
const press = (place: Place, keys: string, amounts = two) =>
  [...keys].reduce((now, key) => key === '<' ? eraseDigit(now, place) : typeDigit(now, place, key), amounts)

// Typing stops at nine digits. The count begins as the number 2, so "1" is appended and makes
// "21". A row that holds zero shows nothing, so "05" ends as "5" there, while a plain field keeps
// it. Place 2 has no row and stays undefined.
it.each<[place: Place, keys: string, shows: string | undefined]>([
  ['amount', '', ''],
  ['amount', '05', '05'],
  ['amount', '12<<<3', '3'],
  ['amount', '1234567890', '123456789'],
  ['product_num', '', '2'],
  ['product_num', '1', '21'],
  ['product_num', '<', ''],
  [0, '0', ''],
  [0, '05', '5'],
  [0, '5<', ''],
  [2, '5', undefined],
])('%s after "%s" shows "%s"', (place, keys, shows) => expect(shown(press(place, keys), place)).toBe(shows))

it('what was used up follows the rows, and digits go on from the sum', () => {
  const typed = press(1, '30', press(0, '500'))
  expect(typed.nursing_costs).toBe(530)
  expect(press('nursing_costs', '1', typed).nursing_costs).toBe('5301')
  // Erasing in a row turns 500 into 50 and sums anew: 50 + 30 = 80 replaces the typed "5301".
  expect(press(0, '<', press('nursing_costs', '1', typed)).nursing_costs).toBe(80)
  expect(withRows(typed, typed.product_arr.slice(1))).toMatchObject({ nursing_costs: 30, product_num: 1 })
  expect(withRows(two, [{ amount: 0.1 }, { amount: '0.2' }]).nursing_costs).toBe(0.3)
  expect(press('nursing_costs', '7', withRows(typed, [])).nursing_costs).toBe('7')
})

it('a service that is booked meanwhile gets a line, one that is called off loses it, and what was typed stays', () => {
  const [water, cleaning, light] = [...two.product_arr, { product_id: 3, product_name: '光子' }]
  const typed = press('nursing_costs', '1', press('amount', '98', press(0, '5')))
  // The typed "51" outlives the new rows, whose amounts come to 5, while the untouched count
  // becomes 2.
  expect(renewed(typed, two.product_arr, [light, water])).toMatchObject({ amount: '98', nursing_costs: '51', product_num: 2, product_arr: [{ product_id: 3, amount: 0 }, { product_id: 1, amount: '5' }] })
  expect(renewed(press('product_num', '1'), two.product_arr, [water, cleaning, light]).product_num).toBe('21')
  // none was chosen yet
  expect(renewed(newAmounts([{ product_id: 0 }]), [{ product_id: 0 }], [light]).product_arr).toMatchObject([{ product_id: 3 }])
})
