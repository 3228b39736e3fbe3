/*
 * Runs useCalendar without a component, on a clock that stands at 31 January 2024, and checks
 * which day is selected, what the page in view holds and which events go out. The calendar helper
 * builds a fresh instance with reactive props and a mock emit; the tests drive it by swipes,
 * arrows and taps, then compare short texts made from the recorded events.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { today } from '@/common/today'
import { parseTime } from '@/rules/dates'
import { useCalendar, type SignEntry } from './useCalendar'

// Faked time does not move by itself, so the 400 ms lock of an arrow holds to the end of a test.
beforeEach(() => {
  vi.useFakeTimers({ now: parseTime('2024-01-31 10:00') })
  today.value = '2024-01-31'
})
afterEach(() => void vi.useRealTimers())

function calendar(given = {}) {
  const emit = vi.fn()
  const props = reactive({ showLunar: false, setting: false, firstDayOfWeek: 'monday' as const, signList: [] as SignEntry[], ...given })
  // The scope owns the watchers, which a component would otherwise do.
  const control = effectScope().run(() => useCalendar(props, emit))!
  const shown = () => control.pages.value[control.tranIndex.value]
  return {
    ...control, props, shown,
    // Finds days on the page in view only; for another day tap would get undefined and throw.
    tapOn: (day: string) => control.tap(shown().find(({ date }) => date === day)!),
    // Empties the record, so each call tells what happened since the last. A month change shows
    // its type, a day change its date and perhaps a 1; the plain string sent with shrinkClick has
    // neither and leaves just the event name.
    told: () => emit.mock.calls.splice(0).map(([event, { type, date, is_today } = {} as Record<string, unknown>]) => [event, type ?? date, is_today].filter(Boolean).join(' ')),
  }
}

it('goes from month to month by swipes and arrows, and keeps to the last day of a short one', () => {
  const { settle, arrow, selected, showToday, backToToday, told } = calendar()
  settle(2)
  // February's page also holds 31 January, but as a day beside the month, so the way back to today
  // is still offered.
  expect([selected.value, showToday.value]).toEqual(['2024-02-29', true])
  settle(0)
  expect(selected.value).toBe('2024-03-29')
  arrow('prev')
  // Falls into the lock of the arrow before it and does nothing, hence one prev in the list below.
  arrow('prev')
  expect(selected.value).toBe('2024-02-29')
  backToToday()
  expect([selected.value, showToday.value, told()]).toEqual(['2024-01-31', false, ['monthChange next', 'monthChange next', 'monthChange prev', 'monthChange today']])
})

it('a tap tells the day, a second one that it was selected; one beside the month leads there', () => {
  const { tapOn, selected, told } = calendar()
  tapOn('2024-01-30')
  tapOn('2024-01-30')
  tapOn('2024-02-03')
  expect([selected.value, told()]).toEqual(['2024-02-03', ['dayChange 2024-01-30', 'dayChange 2024-01-30 1', 'monthChange next']])
})

it('folded it goes week by week, and tells when that leads into another month', () => {
  const { changeShrink, settle, tapOn, shown, selected, showToday, told } = calendar()
  changeShrink()
  // The week in view runs from 29 January to 4 February. Selecting 1 February makes February the
  // month, so 29 January then counts as a day before it and its tap reports prev. Neither tap
  // sends a dayChange.
  tapOn('2024-02-01')
  tapOn('2024-01-29')
  settle(0)
  expect([shown()[0].date, selected.value, showToday.value]).toEqual(['2024-01-22', '2024-01-22', true])
  expect(told()).toEqual(['shrinkClick', 'monthChange next', 'monthChange prev'])
})

it('while days are labelled the month stays, and so does the selection on a tap beside it', () => {
  const { arrow, tapOn, selected, told } = calendar({ setting: true })
  arrow('next')
  // Beside the month a tap goes through arrow, which setting stops before anything is selected.
  tapOn('2024-02-01')
  expect([selected.value, told()]).toEqual(['2024-01-31', []])
})

it('goes back to today only when it may', async () => {
  const mayLeave = vi.fn().mockResolvedValueOnce(false).mockResolvedValue(true)
  const { arrow, backToToday, selected } = calendar({ mayLeave })
  arrow('next')
  await backToToday()
  expect(selected.value).toBe('2024-02-29')
  await backToToday()
  expect(selected.value).toBe('2024-01-31')
})

it('labels stand on their day in their order; those of the page replace what was added', async () => {
  const { props, addSignList, deleteSignList, signsOf, shown } = calendar({ signList: [{ date: '2024-01-05', title: '早班' }] })
  const titles = (day: string) => signsOf(shown().find(({ date }) => date === day)!).map(({ title }) => title)
  addSignList([{ date: '2024-01-05', title: '晚班' }, { date: '2024-01-06', title: '早班' }])
  expect([titles('2024-01-05'), titles('2024-01-06')]).toEqual([['早班', '晚班'], ['早班']])
  deleteSignList([{ date: '2024-01-05', title: '' }])
  expect(titles('2024-01-05')).toEqual([])
  props.signList.push({ date: '2024-01-07', title: '休息' })
  // The watcher on signList runs after the push, not during it; without this wait the added label
  // would still be there.
  await nextTick()
  expect([titles('2024-01-06'), titles('2024-01-07')]).toEqual([[], ['休息']])
})
