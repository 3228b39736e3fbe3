/*
 * Walks through the sample booking pages, from the hours of a day to the form of an entry. It
 * looks only at what the pages show and holds no server data against it.
 */
import { addDays, dayText } from '../src/rules/dates'
import { expect, open, swipe, test, yes } from './app'

test.use({ person: '13800138000' })

test('the sample of a day leads from its hours to the sample of an entry', async ({ page }) => {
  await open(page, '/pages/pagestore/appointment/appointment')
  const day = (date: Date) => page.getByRole('option', { name: dayText(date) })
  await expect(day(new Date())).toHaveAttribute('aria-selected', 'true')
  await page.getByRole('tab', { name: '11:00' }).click()
  await expect(page.getByText('高女士')).toBeInViewport()
  await expect(page.getByRole('tab', { name: '11:00' })).toHaveAttribute('aria-selected', 'true')

  const nextWeek = day(addDays(new Date(), 7))
  await expect(nextWeek).not.toBeInViewport({ ratio: 0.5 })
  // 200 px to the left must bring next week's day fully into view. This is checked before the
  // click, which would scroll to it by itself.
  await swipe(page, [300, 120], [100, 120])
  await expect(nextWeek).toBeInViewport({ ratio: 1 })
  await nextWeek.click()
  await expect(nextWeek).toHaveAttribute('aria-selected', 'true')

  await page.getByText('新增', { exact: true }).last().click()
  await page.getByRole('button', { name: '预约时间' }).click()
  await yes(page)
  await expect(page.getByText('12:30~17:30')).toBeVisible()
  await page.getByRole('button', { name: '店铺信息' }).click()
  for (const name of ['面部清洁', '肩颈舒缓']) await page.getByRole('checkbox', { name }).click()
  await yes(page)
  // Both choices come back joined by a comma.
  await expect(page.getByText('面部清洁,肩颈舒缓')).toBeVisible()
})
