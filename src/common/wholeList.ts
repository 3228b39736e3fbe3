import { orInstead } from './loads'
import type { Answer } from './req/answer'

/** Servers give no more rows in one answer, and some fewer, whatever is asked for. */
const MOST = 100

/** A list that a screen needs whole, such as the choices of a picker: page after page, as long as new rows come. A server may refuse to give more than it has. */
export async function wholeList<Data, Row>(ask: (page: number, limit: number) => Promise<Answer<Data>>, rowsOf: (data: Data) => Row[], id: (row: Row) => unknown) {
  // most are short: nobody waits once more to hear that this was all
  const further = (page: number) => orInstead(() => ask(page, MOST), () => undefined)
  const [answer, second] = await Promise.all([ask(1, MOST), further(2)])
  if (!answer.ok) return answer
  const rows = rowsOf(answer.data)
  const known = new Set(rows.map(id))
  for (let page = 2, next = second; ; next = await further(++page)) {
    if (next && !next.ok && !next.empty) return next
    const fresh = (next?.ok ? rowsOf(next.data) : []).filter(row => !known.has(id(row)))
    if (!fresh.length) return answer
    for (const row of fresh) known.add(id(row))
    rows.push(...fresh)
  }
}
