import { toRaw } from 'vue'

const numbers = new WeakMap<object, number>()
let given = 0

/** Tells rows apart that have no id, and may say the same. */
export function numberOf(row: object) {
  const one = toRaw(row)
  const number = numbers.get(one) ?? ++given
  numbers.set(one, number)
  return number
}
