import { expect, test } from 'vitest'
import { CHART, chartPoints } from './areaChart'

const floor = (CHART.height - CHART.bottom) / CHART.height * 100
const top = CHART.top / CHART.height * 100

test('points stand between the floor and the highest line, which is a whole number', () => {
  expect(chartPoints(['周一', '周二'], [0, 10]).map(({ y }) => y)).toEqual([floor, top])
  expect(chartPoints(['周一'], [0])[0].y).toBe(floor)
  // eleven would not stand on a line: three to each of them make fifteen
  expect(chartPoints(['周一'], [11])[0].y).toBeCloseTo(floor - (floor - top) * 11 / 15)
  expect(chartPoints([], [])).toEqual([])
})
