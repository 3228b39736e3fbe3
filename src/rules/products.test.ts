/*
 * Checks how a product's choices are combined and recognised, and how a price typed in the form
 * spreads over their rows.
 */
import type { SkuRow } from '@contract/merchandise'
import { expect, it } from 'vitest'
import { choicesOf, choiceSign, followForm } from './products'

const group = (attr_group_name: string, ...names: string[]) => ({ attr_group_name, attr_list: names.map(attr_name => ({ attr_name })) })

it('a product comes in every combination of its values, each known by them in whatever order', () => {
  expect(choicesOf([group('颜色', '红', '白'), group('规格', '大', '小')])).toEqual([['红', '大'], ['红', '小'], ['白', '大'], ['白', '小']])
  // Without groups there is no choice, not one empty choice.
  expect(choicesOf([])).toEqual([])
  expect(choiceSign(['颜色', '规格'], ['红', '大'])).toBe(choiceSign(['规格', '颜色'], ['大', '红']))
  // The same two values under swapped names are another choice.
  expect(choiceSign(['正面', '背面'], ['红', '白'])).not.toBe(choiceSign(['正面', '背面'], ['白', '红']))
})

it('a new price of the form counts for the first choice and for those that cost the same', () => {
  const row = (sj: string, kucun: string): SkuRow => ({ attr_list: [], cbj: '5', yj: '20', sj, kucun, img: '' })
  // The second row shares the old price, so it follows to 11 but keeps its own stock of 3.
  const rows = followForm([row('10', '3'), row('10', '3'), row('12', '4')], { costM: '5', oldM: '20', sellM: '11', stock: '9' })
  expect(rows.map(({ sj, kucun }) => [sj, kucun])).toEqual([['11', '9'], ['11', '3'], ['12', '4']])
})
