import { ref } from 'vue'
import { dayText, monthText } from '@/rules/dates'

/** The day, such as "2024-05-01". It changes at midnight, and with every return to the app. */
export const today = ref(dayText(new Date()))

const MINUTE = 60_000

const renew = () => void (today.value = dayText(new Date()))

/** Looks once a minute, too: timers stand still while a computer sleeps. */
function watchClock() {
  renew()
  const now = new Date()
  const midnight = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1)
  setTimeout(watchClock, Math.min(MINUTE, midnight.getTime() - now.getTime()))
}

watchClock()
uni.onAppShow(renew)

const yearOf = (day: string) => Number(day.slice(0, 4))

/**
 * What is chosen, once `from` has become `to`: whatever stands on that day, or on its month or `year`, goes along; another
 * day stays, and so does the year of another month.
 */
export function movedOn<Choices extends object>(choices: Choices, from: string, to: string): Choices {
  const move = (value: unknown) => value === from ? to : value === monthText(from) ? monthText(to) : value
  const moved = Object.fromEntries(Object.entries(choices).map(([name, value]) => [name, move(value)])) as Choices & { year?: unknown, month?: unknown }
  if (moved.year === yearOf(from) && (!moved.month || moved.month === monthText(to))) moved.year = yearOf(to)
  return moved
}
