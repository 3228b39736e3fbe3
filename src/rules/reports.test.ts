/*
 * Checks how figures entered for a day carry over into those of the month and into what is missing
 * of its target. Each test takes a fresh `summary`, changes fields in place, and reads the results
 * back by field or name.
 */
import { expect, it } from 'vitest'
import { addUp, arrivedWith, countVisits, follow } from './reports'

const KEYS = ['customer_num', 'month_customer_num', 'new_customer_num', 'month_new_customer_num', 'performance_target', 'month_performance', 'month_performance_target', 'performance_diff']

/** A summary as it arrives: 40 customers and 12 new ones so far, 6000 of 10000. */
function summary() {
  // Values match `KEYS` by position. Ids must differ between groups, because arrived values are
  // looked up by id.
  const sublist = KEYS.map((field, at) => ({ field_id: at + 1, field, name: field, value: ['', 40, '', 12, '', 6000, 10000, 4000][at] as number | string }))
  const groups = [{ group: '业绩', sublist }, { group: '客户', sublist: [{ field_id: 20, field: '', name: '客流人次', value: '' }, { field_id: 21, field: '', name: '本月客流', value: 40 }] }]
  const valueOf = (key: string) => groups.flatMap(group => group.sublist).find(({ field, name }) => field === key || name === key)?.value
  // `arrived` is taken before anything changes, so later sums start from these values.
  return { groups, arrived: arrivedWith(groups), sublist, valueOf }
}

// A target of 1500 makes the month 6000 + 1500 = 7500 and leaves 10000 - 7500 = 2500. The
// difference itself, typed by hand, is left alone.
it.each([
  ['new_customer_num', '5', { month_new_customer_num: 17, performance_diff: 4000 }],
  ['new_customer_num', '', { month_new_customer_num: 12 }],
  ['performance_target', '1500', { month_performance: 7500, performance_diff: 2500 }],
  ['performance_target', '0.1', { month_performance: 6000.1, performance_diff: 3999.9 }],
  ['month_performance', '9000', { performance_diff: 1000 }],
  ['month_performance_target', '', { performance_diff: -6000 }],
  ['performance_diff', '7', { performance_diff: '7', month_performance: 6000 }],
])('%s of "%s" changes %o', (key, value, changed) => {
  const { groups, arrived, sublist, valueOf } = summary()
  const field = sublist.find(({ field }) => field === key)!
  field.value = value
  follow(groups, arrived, field)
  expect(Object.fromEntries(Object.keys(changed).map(name => [name, valueOf(name)]))).toEqual(changed)
})

it('the day\'s customers count once in the month, however often they change', () => {
  const { groups, arrived, sublist, valueOf } = summary()
  for (const field of sublist) addUp(groups, arrived, field)
  // Each count is added to the 40 that arrived, so 3 and then 2 give 42, not 45.
  for (const visits of [3, 2]) countVisits(groups, arrived, visits)
  expect(['customer_num', 'month_customer_num', '客流人次', '本月客流'].map(valueOf)).toEqual([2, 42, 2, 42])
})
