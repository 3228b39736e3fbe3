/*
 * Tries both sides of the days on which signs change, and the first year that has an animal.
 */
import { expect, it } from 'vitest'
import { getChineseZodiac, getZodiacSign } from './zodiac'

// December 22 gives 12 % 12 = 0 and wraps to the first sign; 1899 gives the index -1, hence no
// animal.
it.each([
  [1990, 1, 15, '马', '摩羯座'],
  [2000, 1, 20, '龙', '水瓶座'],
  [1995, 3, 19, '猪', '双鱼座'],
  [1995, 3, 20, '猪', '白羊座'],
  [1995, 12, 21, '猪', '射手座'],
  [1995, 12, 22, '猪', '摩羯座'],
  [1900, 7, 22, '鼠', '狮子座'],
  [1899, 7, 21, '', '巨蟹座'],
])('%i-%i-%i is a day of %s and %s', (year, month, day, animal, sign) => {
  expect([getChineseZodiac(year), getZodiacSign(month, day)]).toEqual([animal, sign])
})
