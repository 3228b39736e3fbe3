/*
 * Covers the texts of a training plan: why it cannot be sent, why it is idle today, and how a
 * length of practice reads.
 */
import { expect, test } from 'vitest'
import { idleText, lengthText, trainingFault } from './training'

// The first row lacks a name as well, which shows that the dates are judged first.
test.each([
  ['2024-05-01', '2024-05-01', '', '结束时间不能小于开始时间'],
  ['2024-05-01', '2024-05-02', ' ', '请填写训练名称'],
  ['2024-05-31', '2024-06-01', '开场白', ''],
  ['2024-05-31', '', '开场白', ''],
])('a plan from %s to "%s" named "%s": "%s"', (s_date, e_date, name, fault) => {
  expect(trainingFault({ name, s_date, e_date, target_num: '1' })).toBe(fault)
})

// Both ends count as running days: a plan that starts and ends today reads as empty.
test.each([
  ['2024-05-02', '', '2024-05-02 开始'],
  ['2024-05-01', '2024-05-01', ''],
  ['2024-04-01', '', ''],
  ['2024-04-01', '2024-04-30', '已结束'],
])('on 2024-05-01 a plan from %s to "%s" reads "%s"', (s_date, e_date, text) => {
  expect(idleText({ s_date, e_date }, '2024-05-01')).toBe(text)
})

// Rounding comes before the split into minutes, so 1 minute 59.7 seconds becomes 120 seconds and
// reads 2分, never 60秒.
test.each([[3, 0, '3分'], [0, 45, '45秒'], [2, 5, '2分5秒'], [0, 0, '0'], [0, 3.539974, '4秒'], [1, 59.7, '2分']])('%d minutes and %d seconds read "%s"', (minute, second, text) => {
  expect(lengthText({ minute, second })).toBe(text)
})
