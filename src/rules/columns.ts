/** Deals rows out to two columns, each to the shorter one: where one stands never changes when others come after it. */
export function dealt<Row>(rows: Row[], height: (row: Row) => number): [Row[], Row[]] {
  const columns: [Row[], Row[]] = [[], []]
  const heights = [0, 0]
  for (const row of rows) {
    const shorter = heights[1] < heights[0] ? 1 : 0
    columns[shorter].push(row)
    heights[shorter] += height(row)
  }
  return columns
}

/** How many lines a text takes of which each has room for `width` Chinese characters; others take about half of one. */
export function linesOf(text: string, width: number, most = Infinity) {
  const lines = text.split('\n').map(line => Math.max(1, Math.ceil([...line].reduce((sum, sign) => sum + (sign > '\u2000' ? 1 : 0.55), 0) / width)))
  return text && Math.min(most, lines.reduce((sum, count) => sum + count, 0)) || 0
}
