/*
 * Checks that sizes keep their ids, prices and stock while a product's attributes and values
 * change. Groups and rows are written as short texts, turned into the real shapes, sent through
 * the function that keepSizes returns and turned back into text to be compared. That function
 * remembers what it was given before, so the steps of one case must run in order on the same
 * instance.
 */
import type { AttrGroup, SkuRow } from '@contract/merchandise'
import { expect, it } from 'vitest'
import { keepSizes, priced, sizeSign, valuesOf } from './sizes'

/** "色:红,白 量:大" as attributes. */
const groupsOf = (text: string): AttrGroup[] => text.split(' ').filter(Boolean).map((group) => {
  // Blank text is filtered out before this, so '' makes no groups; otherwise values would be
  // undefined and its split would throw.
  const [attr_group_name, values] = group.split(':')
  return { attr_group_name, attr_list: values.split(',').map(attr_name => ({ attr_name })) }
})

/** "红大#1 10/3": the values, the id, the price and the stock. */
function rowOf(text: string): SkuRow {
  // The values match lazily, which leaves "#1" to the id. Price and stock may be empty, as in "中
  // /"; a text of any other form gives null and throws here.
  const [, values, id, sj, kucun] = /^(.*?)(?:#(\d+))? (\d*)\/(\d*)$/.exec(text)!
  // Each character becomes a value of its own, so values in these rows are one character long.
  // Without a number the row has no id at all, which marks it as a new size.
  return { attr_list: [...values].map(attr_name => ({ attr_name })), ...id && { id: Number(id) }, cbj: '', yj: '', sj, kucun, img: '' }
}
/**
 * Cost, original price and picture are left out, so a change in them would not fail these cases.
 */
const textOf = (row: SkuRow) => `${valuesOf(row).join('')}${row.id ? `#${row.id}` : ''} ${row.sj}/${row.kucun}`

const SIZES = ['大#1 10/3', '小#2 8/4']
const BOTH = ['红大#1 10/3', '红小#2 8/4', '白大#3 12/5', '白小#4 9/6']

/** What the product varies in one after the other, with rows that are filled in after a step; at last its sizes. */
it.each<[string, string, string[], (string | string[])[], string[]]>([
  ['an attribute with one value comes', '量:大,小', SIZES, ['量:大,小 色:红'], ['大红#1 10/3', '小红#2 8/4']],
  ['an attribute with several values comes: the first of them keeps the size, the others have its price', '量:大,小', SIZES, ['量:大,小 色:红', '量:大,小 色:红,白'], ['大红#1 10/3', '大白 /', '小红#2 8/4', '小白 8/']],
  ['the first of these goes again', '量:大', ['大#1 10/3'], ['量:大 色:红', '量:大 色:红,白', '量:大 色:白'], ['大白#1 10/3']],
  ['an attribute with one value goes', '色:红 量:大,小', ['红大#1 10/3', '红小#2 8/4'], ['量:大,小'], ['大#1 10/3', '小#2 8/4']],
  ['an attribute with several values goes: the first size stays', '色:红,白 量:大,小', BOTH, ['量:大,小'], ['大#1 10/3', '小#2 8/4']],
  ['one of its values had gone before', '色:红,白 量:大,小', BOTH, ['色:白 量:大,小', '量:大,小'], ['大#3 12/5', '小#4 9/6']],
  ['it comes back, the other way round', '色:红,白 量:大,小', BOTH, ['量:大,小', '量:大,小 色:白', '量:大,小 色:红,白'], ['大红#1 10/3', '大白#3 12/5', '小红#2 8/4', '小白#4 9/6']],
  ['an attribute gets another name', '色:红,白 量:大,小', BOTH, ['量:大,小', '量:大,小 彩:红', '量:大,小 彩:红,白'], ['大红#1 10/3', '大白#3 12/5', '小红#2 8/4', '小白#4 9/6']],
  ['a value goes and comes back', '色:红,白 量:大,小', BOTH, ['色:白 量:大,小', '色:红,白 量:大,小'], BOTH],
  ['a value comes: its sizes cost what the first one does', '量:大,小', SIZES, ['量:大,小,中'], [...SIZES, '中 /']],
  ['a value takes the place of another: it is another size', '量:大,小', SIZES, ['量:小', '量:小,中'], ['小#2 8/4', '中 /']],
  ['what was typed goes along', '量:大,小', SIZES, [['大#1 10/3', '小#2 7/1'], '量:大,小,中', ['大#1 10/3', '小#2 7/1', '中 15/9'], '量:大,小,中 色:红', '量:大,中 色:红,白', '量:大,中,小 色:红'], ['大红#1 10/3', '中红 15/9', '小红#2 7/1']],
  ['a new product, filled in before another attribute comes', '', [], ['色:红', '色:红,白', ['红 /', '白 12/5'], '色:红,白 量:大', '色:红,白 量:大,小'], ['红大 /', '红小 /', '白大 12/5', '白小 12/']],
])('%s', (_, groups, rows, steps, sizes) => {
  const saved = { attr_group: groupsOf(groups), attr_arr: rows.map(rowOf) }
  const resize = keepSizes(saved, saved)
  let now = resize(saved.attr_group, saved.attr_arr)
  // A text changes the attributes and hands over the rows as they are now. An array stands for
  // typing: it replaces the rows, and resize learns of it only with the next text, so a case has
  // to end in one.
  for (const step of steps) now = typeof step === 'string' ? resize(groupsOf(step), now) : step.map(rowOf)
  // When 色:红,白 joins 量:大,小, 大红 and 小红 keep ids 1 and 2. 大白 comes from the first size and gets no
  // price of its own, while 小白 takes the 8 of 小; the stock of both is left empty.
  expect(now.map(textOf)).toEqual(sizes)
})

it('what was removed and saved in the form is there again for as long as the product is not saved', () => {
  const saved = { attr_group: groupsOf('量:大,小'), attr_arr: SIZES.map(rowOf) }
  const resize = keepSizes(saved, { attr_group: groupsOf('量:大'), attr_arr: [rowOf('大#1 11/3')] })
  // Id 1 was remembered from the opened rows and so shows 11; nothing was remembered for id 2,
  // which falls back to the saved 8/4.
  expect(resize(saved.attr_group, []).map(textOf)).toEqual(['大#1 11/3', '小#2 8/4'])
})

it('a price of the form counts for the first size and for new ones without their own, whatever the others cost', () => {
  const rows = ['大#1 10/3', '小#2 10/4', '中 /5', '特 12/6'].map(rowOf)
  // 小 has an id and stays at 10 although the first size cost the same. 中 has neither id nor price
  // and takes 11 but keeps its stock of 5; 特 keeps the 12 it was given.
  expect(priced(rows, { costM: '5', oldM: '20', sellM: '11', stock: '9' }).map(textOf)).toEqual(['大#1 11/9', '小#2 10/4', '中 11/5', '特 12/6'])
})

it('a size is known by its values in whatever order', () => {
  expect(sizeSign(['颜色', '规格'], ['红', '大'])).toBe(sizeSign(['规格', '颜色'], ['大', '红']))
  // Each value is tied to its attribute's name before sorting, so swapping the values between two
  // attributes makes another size.
  expect(sizeSign(['正面', '背面'], ['红', '白'])).not.toBe(sizeSign(['正面', '背面'], ['白', '红']))
})
