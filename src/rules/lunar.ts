import { LunarDay, LunarYear, SolarDay } from 'tyme4ts'

/** A day of the Chinese calendar. */
export interface LunarDate {
  year: number
  /** 1 to 12; a leap month has the number of the one that it follows. */
  month: number
  day: number
  leap: boolean
}

/** The lunar day of a date, and what falls on it; the texts are empty where there is nothing. */
export interface LunarFacts extends LunarDate {
  /** Name of the lunar day, such as "初一". */
  IDayCn: string
  /** A festival of the date. */
  festival: string
  /** A festival of the lunar day. */
  lunarFestival: string
  /** The solar term that begins. */
  Term: string
}

// the library knows festivals too, but takes three times as long for them as for everything else
const FESTIVALS: Record<string, string> = {
  '1-1': '元旦', '2-14': '情人节', '3-8': '妇女节', '3-12': '植树节', '5-1': '劳动节', '5-4': '青年节',
  '6-1': '儿童节', '7-1': '建党节', '8-1': '建军节', '9-10': '教师节', '10-1': '国庆节', '12-25': '圣诞节',
}
const LUNAR_FESTIVALS: Record<string, string> = {
  '1-1': '春节', '1-15': '元宵节', '5-5': '端午节', '7-7': '七夕节', '7-15': '中元节', '8-15': '中秋节', '9-9': '重阳节', '12-8': '腊八节',
}

function lunarFestival({ month, day, leap }: LunarDate, daysInMonth: number, term: string) {
  if (term === '清明') return '清明节'
  if (leap) return ''
  return month === 12 && day === daysInMonth ? '除夕' : LUNAR_FESTIVALS[`${month}-${day}`] ?? ''
}

export function lunarOf(date: Date): LunarFacts {
  const solar = SolarDay.fromYmd(date.getFullYear(), date.getMonth() + 1, date.getDate())
  const day = solar.getLunarDay()
  const month = day.getLunarMonth()
  const term = solar.getTermDay()
  const Term = term.getDayIndex() === 0 ? term.getSolarTerm().getName() : ''
  const lunar = { year: month.getYear(), month: month.getMonth(), day: day.getDay(), leap: month.isLeap() }
  return {
    ...lunar,
    IDayCn: day.getName(),
    festival: FESTIVALS[`${date.getMonth() + 1}-${date.getDate()}`] ?? '',
    lunarFestival: lunarFestival(lunar, month.getDayCount(), Term),
    Term,
  }
}

export function solarOf({ year, month, day, leap }: LunarDate) {
  const solar = LunarDay.fromYmd(year, leap ? -month : month, day).getSolarDay()
  return new Date(solar.getYear(), solar.getMonth() - 1, solar.getDay())
}

/** A year in Chinese digits, such as "二〇二四". */
export function lunarYearName(year: number) {
  return String(year).replace(/\d/g, digit => '〇一二三四五六七八九'[Number(digit)])
}

/** The months of a lunar year with the names of their days; a leap month follows the one whose number it has. */
export function lunarMonths(year: number) {
  return LunarYear.fromYear(year).getMonths().map(month => ({
    month: month.getMonth(),
    leap: month.isLeap(),
    name: month.getName(),
    days: LunarDay.NAMES.slice(0, month.getDayCount()),
  }))
}
