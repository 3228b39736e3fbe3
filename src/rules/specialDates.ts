import { WEEKDAYS } from './dayStrip'
import { LEAP_MONTHS } from './leapMonths'

/** What a date or reminder says of itself; the server may send numbers as text. */
export interface ReminderForm {
  type?: number | string | null
  remind_date?: string | null
  /** 0 solar, 1 lunar. */
  date_type?: number | string | null
  /** Places of year, month and day on the wheels. */
  defaultValue?: number[] | null
  repeat_cycle?: string | null
  /** 0 Sunday to 6 Saturday. */
  week?: number | string | null
  arrive_time?: string | null
  remind_dates?: string[]
}

/** What is asked for: a date in either calendar, an event with a note, a cycle, a weekday with its hour, or days on a calendar. */
export type ReminderKind = 'date' | 'event' | 'cycle' | 'visit' | 'treatment'

/** What the stores remember of a customer. `icons` are the names of its pictures, as it stands to choose from and as it was chosen. */
export const REMINDERS: { type: number, title: string, kind: ReminderKind, icons: [string, string] }[] = [
  { type: 1, title: '生日', kind: 'date', icons: ['birthday', 'birthday_s'] },
  { type: 2, title: '宝宝', kind: 'date', icons: ['baby_s', 'baby'] },
  { type: 3, title: '结婚', kind: 'date', icons: ['married_s', 'married'] },
  { type: 4, title: '恋爱', kind: 'date', icons: ['have_s', 'have'] },
  { type: 5, title: '伴侣', kind: 'date', icons: ['partner_s', 'partner'] },
  { type: 6, title: '宠物', kind: 'date', icons: ['pet_s', 'pet'] },
  { type: 7, title: '特殊事件', kind: 'event', icons: ['special_s', 'special'] },
  { type: 8, title: '月经周期', kind: 'cycle', icons: ['menstruation_s', 'menstruation'] },
  { type: 9, title: '到店固定周期', kind: 'visit', icons: ['fixedcycle_s', 'fixedcycle'] },
  { type: 10, title: '疗程周期', kind: 'treatment', icons: ['Treatmentcycle_s', 'Treatmentcycle'] },
]

export const reminderOf = (type: ReminderForm['type']) => REMINDERS.find(one => one.type === Number(type))

/** The picture of a type; none for one that is not known. */
export function reminderIcon(type: ReminderForm['type'], chosen = true) {
  const name = reminderOf(type)?.icons[chosen ? 1 : 0]
  return name && `/static/QV-shophome/client/${name}.png`
}

/** Such as "周日"; empty without a weekday. */
export function weekdayName(week: ReminderForm['week']) {
  const name = /^[0-6]$/.test(String(week)) && WEEKDAYS[Number(week)]
  return name ? `周${name}` : ''
}

/** The date alone: the server may send a time of day with it. */
export const dayOf = (date: string | null | undefined) => date?.split(' ')[0] ?? ''

export const isLunar = (date_type: ReminderForm['date_type']) => Number(date_type) === 1

/** A leap month has the number of the one before it, and stands after that on the wheels. */
function lunarDay(date: string, places: ReminderForm['defaultValue']) {
  const [year, month, day] = date.split('-')
  const leap = LEAP_MONTHS[Number(year)] === Number(month) && Number(places?.[1]) === Number(month)
  return leap ? `${year}-闰${month}-${day}` : date
}

/** A date with its calendar: the numbers alone do not say which one they belong to. */
export function markedDay({ remind_date, date_type, defaultValue }: ReminderForm) {
  if (!remind_date) return ''
  const day = dayOf(remind_date)
  return isLunar(date_type) ? `(农)${lunarDay(day, defaultValue)}` : `(公)${day}`
}

/** When it is due, as lists write it behind its name. */
export function dueText(entry: ReminderForm) {
  if (reminderOf(entry.type)?.kind === 'visit') return weekdayName(entry.week)
  return isLunar(entry.date_type) ? markedDay(entry) : dayOf(entry.remind_date)
}

/** What is still missing, in words for the person; nothing when it can be saved. */
export function reminderFault(form: ReminderForm) {
  const kind = reminderOf(form.type)?.kind ?? 'date'
  if (kind === 'visit') {
    if (!weekdayName(form.week)) return '请先选择到店固定周期!'
    return form.arrive_time ? undefined : '请先选择到店时间!'
  }
  if (kind === 'treatment') return form.remind_dates?.length ? undefined : '请先选择疗程周期!'
  if (!form.remind_date) return '请先选择日期!'
  return kind === 'cycle' && !form.repeat_cycle ? '请先选择月经周期!' : undefined
}
