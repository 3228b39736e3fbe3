import { expect, it } from 'vitest'
import { eraseDigit, newAmounts, typeDigit, withRows, type Place } from './amounts'

const two = newAmounts([{ product_id: 1, product_name: '补水' }, { product_id: 2, product_name: '清洁' }])
const type = (place: Place, digits: string, amounts = two) => [...digits].reduce((now, digit) => typeDigit(now, place, digit), amounts)

it('the sum of what was used up follows the rows', () => {
  const typed = type(1, '30', type(0, '500'))
  expect([typed.nursing_costs, typed.product_num]).toEqual([530, 2])
  expect(eraseDigit(typed, 0).nursing_costs).toBe(80)
  expect(withRows(typed, typed.product_arr.slice(1))).toMatchObject({ nursing_costs: 30, product_num: 1 })
})

it('digits are put behind what stands there; a row loses its leading 0', () => {
  expect([type('amount', '05').amount, type(0, '05').product_arr[0].amount]).toEqual(['05', '5'])
  expect(type('product_num', '1').product_num).toBe('21')
  expect(eraseDigit(two, 'product_num').product_num).toBe('')
  expect(type('amount', '1234567890').amount).toBe('123456789')
})

it('nothing is typed into a row that is gone', () => {
  expect(typeDigit(two, 5, '1')).toBe(two)
})
