/*
 * Drives the lines of an estimate through typed values and slider moves, and compares what is
 * visible after each step. Entries are built from bare fields, and the same array is changed in
 * place, so each expectation rests on the calls before it.
 */
import type { EstimateField } from '@contract/estimate'
import { expect, it } from 'vitest'
import { enter, entryOf, slide, type Entry } from './estimate'

const field = (name: string, form_type: EstimateField['form_type'], more: Partial<EstimateField> = {}) =>
  entryOf({ id: 1, type: '', section_name: '', is_hidden_out: 0, form_type, name, value: '', input_tips: '', field: name, ...more })
const reckoned = (name: string, formula: string, names: string[]) => field(name, 'automatic', { relevance_field_id: formula, relevance_field_value: names })

const shown = (entries: Entry[]) => entries.filter(({ hidden }) => !hidden).map(({ name, value }) => `${name}=${value}`).join(' ')

it('lines are reckoned as soon as all that they need is known, and vanish when some of it goes', () => {
  const [guests, price, broken] = [field('guests', 'number'), field('price', 'number'), reckoned('broken', 'alert(guests)', ['guests'])]
  // Order matters: tax stands after turnover, because one pass from the top hands each result on
  // to later lines.
  const all = [guests, price, broken, reckoned('turnover', 'guests * price', ['guests', 'price']), reckoned('tax', 'turnover / 10', ['turnover'])]
  enter(all, guests, '12')
  // A typed value goes to the slots of other lines, not to the entry's own value, so guests stays
  // blank here.
  expect(shown(all)).toBe('guests= price=')
  enter(all, price, '0.5')
  expect(shown(all)).toBe('guests= price= turnover=6 tax=0.6')
  enter(all, price, '')
  // Turnover has no result now and passes nothing on, so the slot of tax still holds 6.
  expect(shown(all)).toBe('guests= price= tax=0.6')
  enter(all, price, '1.2.3')
  expect(shown(all)).toBe('guests= price= tax=0.6')
})

it('a slider shows once the rest is known, and its line is reckoned once a stop is chosen', () => {
  const selectobject = [0, 50, 100].map(rate => ({ name: `${rate}%`, value: String(rate / 100), rate, status: 0 }))
  const guests = field('guests', 'number')
  const wages = field('wages', 'totalmatic', { relevance_field_id: 'guests * share', relevance_field_value: ['guests', 'share'], relevant: JSON.stringify({ control_name: 'share', selectobject }) })
  const all = [guests, wages]
  expect(shown(all)).toBe('guests=')
  enter(all, guests, '30')
  // The unfilled share does not hide a slider line, but it has no result yet; the stop worth 0.5
  // then gives 30 * 0.5 = 15.
  expect(shown(all)).toBe('guests= wages=')
  slide(all, wages, wages.options[1])
  expect(shown(all)).toBe('guests= wages=15')
  expect(wages.options.map(({ status }) => status)).toEqual([0, 1, 0])
})
