import type { ProductAnswer } from '@contract/goods'
import { expect, it } from 'vitest'
import { bargainButton, goodsButtons, goodsPrice, unavailable } from './goods'

function answer(pro: object, more: object = {}) {
  return {
    pro: { price: '10.00', yprice: '13.00', vip_price: '9.00', vip_yprice: '10.00', status: 2, recycle: 0, num: 5, is_distribution: 0, ...pro },
    active: 1, is_grade: 0, shop_list: { is_open: 1 }, ...more,
  } as ProductAnswer
}

it.each([
  [answer({ status: '3', num: 0 }, { shop_list: { is_open: 2 } }), 'close'],
  [answer({ recycle: '1', status: 3 }), 'commodity_delete'],
  [answer({ status: '3' }), 'shelf'],
  [answer({ num: 0 }), 'soldOut'],
  [answer({}), undefined],
])('case %# is unavailable for %s', (given, why) => expect(unavailable(given)).toBe(why))

it.each([
  ['ordinary', answer({}), ['add_cart', 'Buy_now']],
  ['bought at once only', answer({}, { active: '6' }), ['Buy_now']],
  ['shared for a reward', answer({ is_distribution: '1' }), ['share_make', 'Buy_now']],
  ['shared and sold out', answer({ is_distribution: 1, num: 0 }), ['Buy_now']],
])('%s goods have their buttons', (_, given, names) => {
  expect(goodsButtons(given).map(({ name }) => name)).toEqual(names)
  expect(goodsButtons(given).every(({ live }) => live)).toBe(!unavailable(given))
})

it('members see their price beside the ordinary one', () => {
  expect(goodsPrice(answer({}, { is_grade: 1 }), false)).toEqual({ member: true, price: '9.00', reference: '10.00' })
  expect(goodsPrice(answer({}), false)).toEqual({ price: '10.00' })
  expect(goodsPrice(answer({}, { is_grade: 1 }), true)).toEqual({ price: '10.00', reference: '13.00' })
})

it.each([
  [{ leftTime: 0, brStatus: 4, isbegin: 1 }, 'Bargain_now', false],
  [{ leftTime: 9, brStatus: 4, isbegin: 1 }, 'Bargain_now', true],
  [{ leftTime: 9, brStatus: 0, isbegin: 1 }, 'Continue_bargain', true],
  [{ leftTime: 9, brStatus: 0, isbegin: 0 }, 'Not_started', false],
  [{ leftTime: 9, brStatus: 3, isbegin: 1 }, 'Bargain_now', false],
])('a bargain with %o', (state, name, live) => expect(bargainButton(state)).toEqual({ name, live }))
