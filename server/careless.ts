/** As some servers would send the same: text for numbers and numbers for text, null for an empty list, a list for an empty record. */
function carelessly(value: unknown) {
  if (typeof value === 'number') return String(value)
  if (typeof value === 'boolean') return Number(value)
  if (value === '') return null
  if (typeof value === 'string') return String(Number(value)) === value ? Number(value) : value
  if (!Array.isArray(value)) return value && Object.keys(value).length ? value : []
  // what a list becomes when its first row is taken out
  return value.length ? Object.fromEntries(value.map((row, at) => [at + 1, row])) : null
}

/** How many rows a page holds: fewer than were asked for, or more. */
export const ownSize = (seed: number) => (asked: number) => seed % 2 ? Math.ceil(asked / 3) : 2 * asked

/** Half of what an answer holds is sent carelessly. Each seed has its own half, and always the same one. */
export function careless(answer: object, seed: number): object {
  const text = JSON.stringify(answer)
  let state = seed + text.length
  const chosen = () => {
    state = Math.imul(state ^ state >>> 15, 0x2C1B3C6D) + 0x9E3779B9 | 0
    return (state >>> 16) % 2 === 1
  }
  return JSON.parse(text, (name, value) => name && chosen() ? carelessly(value) : value)
}
