/** The rows of a list from `first` up to `last`, which is the first one after them. */
export interface RowSpan { first: number, last: number }

interface List {
  /** How many rows there are. */
  count: number
  heightOf: (row: number) => number
}

interface Sight {
  /** Where the first drawn row stands, in px from the top of the screen. */
  top: number
  /** Height of the screen. */
  screen: number
  /** So far outside of the screen rows are still drawn. */
  reach: number
}

/** Rows that are drawn in one go: more would hold up the finger. */
const STEP = 2

/** Which rows should be drawn, at least one. Beside those that are already there come a few at a time. */
export function rowsNear(drawn: RowSpan, { count, heightOf }: List, { top, screen, reach }: Sight): RowSpan {
  let { first } = drawn
  while (first > 0 && top > -reach) top -= heightOf(--first)
  while (first < count - 1 && top + heightOf(first) < -reach) top += heightOf(first++)
  let last = first
  while (last < count && top < screen + reach) top += heightOf(last++)
  last = Math.max(last, first + 1)
  if (first >= drawn.last || last <= drawn.first) return { first, last }
  return { first: Math.max(first, drawn.first - STEP), last: Math.min(last, drawn.last + STEP) }
}
