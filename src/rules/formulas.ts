/** "+", "-", "*" and "/" between numbers, names and parentheses. */
const SIGNS = /\s*(\d+(?:\.\d*)?|\.\d+|[^\s\d.()*/+-][^\s.()*/+-]*|[-+*/()])/y

/**
 * Splits a formula into its signs, or gives undefined at the first character that fits none.
 * Trailing blanks are cut first, since the pattern wants a sign after any blanks.
 */
function signsOf(formula: string) {
  const signs: string[] = []
  // The sticky pattern is shared and keeps its position between calls, so it must start from 0
  // again.
  SIGNS.lastIndex = 0
  const text = formula.trimEnd()
  while (SIGNS.lastIndex < text.length) {
    const found = SIGNS.exec(text)
    if (!found) return undefined
    signs.push(found[1])
  }
  return signs
}

/** Reckons a formula over named numbers; nothing when it cannot be read, or gives no finite number. */
export function reckon(formula: string, numbers: ReadonlyMap<string, number>): number | undefined {
  const signs = signsOf(formula) ?? []
  let at = 0

  // A leading minus takes only the next operand. A missing or unknown sign becomes NaN, which
  // carries through the sums to the final check.
  function operand(): number {
    const sign = signs[at++]
    if (sign === '-') return -operand()
    if (sign === '+') return operand()
    if (sign === '(') {
      const inner = sums()
      return signs[at++] === ')' ? inner : NaN
    }
    return numbers.get(sign) ?? (/^[\d.]/.test(sign ?? '') ? Number(sign) : NaN)
  }

  function products() {
    let result = operand()
    while (signs[at] === '*' || signs[at] === '/') result = signs[at++] === '*' ? result * operand() : result / operand()
    return result
  }

  function sums(): number {
    let result = products()
    while (signs[at] === '+' || signs[at] === '-') result = signs[at++] === '+' ? result + products() : result - products()
    return result
  }

  const result = sums()
  // Signs left over mean an unreadable formula: "a b_2" stops after 1 of 2.
  return at === signs.length && Number.isFinite(result) ? result : undefined
}
