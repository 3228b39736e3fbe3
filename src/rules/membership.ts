/** What a grade costs, as the server names it; an empty price is not offered. */
export interface GradePrices {
  money: number | string
  money_j: number | string
  money_n: number | string
  /** Not empty: only what an upgrade costs counts. */
  money_up: number | string
}

export type Radio = 'month' | 'season' | 'year'

export interface Period { radio: Radio, method: number, price: number | string }

/** The periods that a grade is sold for. */
export function periodsOf({ money, money_j, money_n, money_up }: GradePrices): Period[] {
  const all: Period[] = [{ radio: 'month', method: 1, price: money }, { radio: 'season', method: 2, price: money_j }, { radio: 'year', method: 3, price: money_n }]
  return all.filter(({ method, price }) => price !== '' && (method === 1 || money_up === ''))
}

/** What a member saves in a year, by the level of the grade. */
export const savingOf = (level: number) => ({ 1: '980', 2: '1980' })[level] ?? '2980'

const END_OF_DAY = [23, 59, 59, 0] as const

/** A reminder that was closed stays away for the rest of the day. */
export const endOfDay = (now: Date) => new Date(now).setHours(...END_OF_DAY)
