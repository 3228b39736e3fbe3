/*
 * Checks the progress and the encouraging lines of a form.
 */
import { expect, it } from 'vitest'
import { encouragements, progressOf } from './questionnaire'

it('a form ends at exactly 100', () => {
  for (const questions of [5, 7, 12, 50]) expect(progressOf(questions, questions)).toBe(100)
  expect(progressOf(0, 0)).toBe(0)
})

// Positions count from 1 here; 13 of 12 is the end, where the band from 10 to 19 still speaks too.
it.each([
  [1, 12, ['准备好了吗！我们开始吧']],
  [12, 12, ['我们还有1道题喔，你做的很棒！！']],
  [13, 12, ['我们还有0道题喔，你做的很棒！！', '你已经完成所有答题，你真棒！']],
  [43, 50, []],
  [44, 50, []],
  [45, 50, ['最后6道了！！终点就在前方~~']],
  [51, 50, ['你已经完成所有答题，你真棒！']],
])('question %i of %i', (at, questions, lines) => {
  expect(encouragements(at - 1, questions)).toEqual(lines)
})
