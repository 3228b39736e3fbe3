/*
 * Plays through two people editing one product: both versions and their common start become
 * records, are merged, and are turned back into a product. Sizes are compared by values, id and
 * price.
 */
import type { SkuRow } from '@contract/merchandise'
import { expect, it } from 'vitest'
import { mergeRecord } from '@/rules/merging'
import { valuesOf } from '@/rules/sizes'
import { productOf, recordOf } from './productRecord'

/** "红大#1 10": the values of a size, its id and price. */
function productWith(groups: string, ...rows: string[]) {
  // Each word is a group and each character one of its values, so "红白 大小" gives two groups of two.
  const attr_group = groups.split(' ').map((group, at) => ({ attr_group_name: `${at}`, attr_list: [...group].map(attr_name => ({ attr_name })) }))
  const attr_arr = rows.map((row): SkuRow => {
    // "红大#1 10" gives the values 红大, the id 1 and the price 10; the id may be left out.
    const [, values, id, sj] = /^(.*?)(?:#(\d+))? (\d+)$/.exec(row)!
    return { attr_list: [...values].map(attr_name => ({ attr_name })), ...id && { id: Number(id) }, cbj: '1', yj: '99', sj, kucun: '5', had: id && '5', img: '' }
  })
  return { attr_group, attr_arr, costM: '1', oldM: '99', sellM: attr_arr[0].sj, stock: '5' } as Parameters<typeof recordOf>[0]
}

const BEFORE = productWith('红白 大小', '红大#1 10', '红小#2 11', '白大#3 12', '白小#4 13')

it.each<[what: string, mine: typeof BEFORE, now: typeof BEFORE, sizes: string[]]>([
  ['others changed prices, and what it varies in, too', productWith('红白 小', '红小#2 11', '白小#4 20'), productWith('红白', '红#2 30', '白#3 12'), ['红小#2 30', '白小#4 20']],
  ['others have made a size of the same values', productWith('红白 中', '红中#1 10', '白中#3 25'), productWith('红白 大中', '红大#1 10', '红中#8 40', '白大#3 12', '白中#9 40'), ['红中#1 10', '白中#3 25']],
  ['only a price was changed here', productWith('红白 大小', '红大#1 10', '红小#2 15', '白大#3 12', '白小#4 13'), productWith('红白', '红#2 11', '白#3 30'), ['红#2 15', '白#3 30']],
])('each size keeps its id and what was changed in it while two people edit a product: %s', (_, mine, now, sizes) => {
  // Rows are matched by id, not by their values, which may differ between the versions.
  const whole = mergeRecord(recordOf(BEFORE), recordOf(mine), recordOf(now), () => {}, { attr_arr: ({ id }) => id ?? 0 })
  // In the first case size 2 gets the others' price 30 but keeps the values set here, and size 4,
  // which they no longer have, comes back with its 20.
  expect(productOf(whole, [now, mine]).attr_arr.map(row => `${valuesOf(row).join('')}#${row.id} ${row.sj}`)).toEqual(sizes)
})
