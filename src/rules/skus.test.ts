/*
 * Checks how a shopper's choice, one value per group with '' for none, leads to a SKU: which
 * values can still be chosen, which SKU a full choice names, what is chosen at the start, and how
 * many pieces can be taken.
 */
import { expect, it } from 'vitest'
import { attributes, chosenSku, firstChoice, quantity } from './skus'

const groups = [
  { attrName: '颜色', attr: [{ attributeValue: '红' }, { attributeValue: '粉' }] },
  { attrName: '规格', attr: [{ attributeValue: '单支' }, { attributeValue: '礼盒' }] },
]
const sku = (cid: number, path: string, Stock: number) => ({ cid, path, Stock, price: '1.00' })
/**
 * Only 红 with 礼盒 is sold out; the cases below turn on this gap.
 */
const skus = [sku(1, '红,单支', 3), sku(2, '红,礼盒', 0), sku(3, '粉,单支', 5), sku(4, '粉,礼盒', 2)]

it('a value that is sold out with the others chosen cannot be chosen', () => {
  const able = (choice: string[]) => attributes(groups, skus, choice).map(({ attr }) => attr.filter(({ enable }) => enable).map(({ attributeValue }) => attributeValue))
  expect(able(['', ''])).toEqual([['红', '粉'], ['单支', '礼盒']])
  // Each value is tried in place of its own group's choice, so 粉 stays open while 红 is chosen, but
  // 礼盒 does not.
  expect(able(['红', ''])).toEqual([['红', '粉'], ['单支']])
  expect(able(['', '礼盒'])).toEqual([['粉'], ['单支', '礼盒']])
})

it('a full choice names one SKU', () => {
  expect(chosenSku(skus, ['粉', ''])).toBeUndefined()
  expect(chosenSku(skus, ['粉', '礼盒'])?.cid).toBe(4)
})

it('begins with a given SKU only while it can be bought', () => {
  expect(firstChoice(groups, skus, 3)).toEqual(['粉', '单支'])
  // SKU 2 has no stock, and both groups have two values, so nothing is chosen in advance.
  expect(firstChoice(groups, skus, 2)).toEqual(['', ''])
  expect(firstChoice([{ attrName: '规格', attr: [{ attributeValue: '单支' }] }], skus)).toEqual(['单支'])
})

it.each<[what: string, values: string[][]]>([
  ['a size', [['500ml', '1,000ml']]],
  ['one of several', [['1,000ml', '2,000ml'], ['白', '红']]],
  ['what begins as another does', [['洁面', '洁面,爽肤水'], ['无', '爽肤水']]],
])('each can be chosen though a value holds a comma: %s', (_, values) => {
  const groups = values.map((of, at) => ({ attrName: `${at}`, attr: of.map(attributeValue => ({ attributeValue })) }))
  const choices = values.reduce<string[][]>((all, of) => all.flatMap(choice => of.map(value => [...choice, value])), [[]])
  // The path joins values by commas that they may hold themselves. For "洁面,爽肤水,无" taking 洁面 first
  // leaves 无 over after the last group, so the search goes back and takes "洁面,爽肤水".
  const skus = choices.map((choice, at) => sku(at + 1, choice.join(), 1))
  for (const [at, choice] of choices.entries()) {
    expect(firstChoice(groups, skus, at + 1)).toEqual(choice)
    // With just this SKU on sale, one value per group can be enabled, and it must be the chosen
    // one.
    expect(attributes(groups, [skus[at]], choice).map(({ attr }) => attr.find(({ enable }) => enable)?.attributeValue)).toEqual(choice)
  }
})

// Fractions are cut off, what is no number counts as 1, and the lower bound of 1 is applied last.
it.each([['3', 10, 3], ['2.9', 10, 2], [0, 10, 1], ['x', 10, 1], [300, 500, 200], [9, 4, 4]])('%s of %s in stock makes %s', (wanted, stock, number) => {
  expect(quantity(wanted, stock)).toBe(number)
})
