import Big from 'big.js'

/** Money and points as the server sends them: numbers, or text such as "12.50"; empty means nothing. */
export type Amount = number | string | null | undefined

export function decimal(amount: Amount) {
  try {
    return new Big(amount || 0)
  }
  catch {
    return new Big(0)
  }
}

export function sum(amounts: Amount[]) {
  return Number(amounts.reduce<Big>((total, amount) => total.plus(decimal(amount)), new Big(0)))
}

export function times(amount: Amount, factor: Amount) {
  return Number(decimal(amount).times(decimal(factor)))
}

/** With two decimals, rounded half up: 12.5 reads "12.50". */
export function money(amount: Amount) {
  return decimal(amount).toFixed(2)
}

/** With two decimals, the rest cut off. */
export function cutMoney(amount: Amount) {
  return decimal(amount).round(2, Big.roundDown).toFixed(2)
}

/** Whole percent of `part` in `whole`, cut: 29 of 100 is 29. Nothing of nothing is 0. */
export function percent(part: Amount, whole: Amount) {
  const of = decimal(whole)
  if (of.lte(0)) return 0
  return Number(decimal(part).times(100).div(of).round(0, Big.roundDown))
}
