import type { CalendarKind } from '@/rules/solarLunar'

interface Birthday {
  date: string
  hour?: number
  type: CalendarKind
  leap_month?: number
}

/** A confirmed date, in every form that servers ask for. */
export interface ChosenDate {
  /** As people read it. */
  text: string
  type: CalendarKind
  /** Such as "2024-05-01", in the numbers of its calendar. */
  date: string
  hour: number
  year: number
  month: string
  day: string
  /** 1: a lunar date in a leap month. */
  leap_month?: number
  /** The fields of a form, such as "brithday[date]". */
  brithday: Record<string, string | number | undefined>
  newBirthday: { brithday: Birthday }
}
