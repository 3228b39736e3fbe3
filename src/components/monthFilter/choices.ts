import type { StaffChoice, StoreChoice } from '@/subjects/stores'
import { today } from '@/common/today'
import { monthText } from '@/rules/dates'

/** What plans and figures are chosen by. */
export interface MonthChoices {
  year: number
  /** Such as "2024-05"; empty for the whole year. */
  month: string
  /** The whole year was chosen, and is not just what another year begins with. */
  whole?: boolean
  store?: StoreChoice
  /** One of the store's staff; nobody for all of them. */
  member?: StaffChoice
}

export function thisMonth(): MonthChoices {
  return { year: Number(today.value.slice(0, 4)), month: monthText(today.value) }
}

/** As requests name the choice: a store or somebody, never both. */
export function choiceFields({ year, month, store, member }: MonthChoices) {
  return { year, month, user_id: member?.value ?? '' as const, mch_store_id: (!member && store?.value) || '' as const }
}
