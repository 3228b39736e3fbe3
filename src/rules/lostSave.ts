import { isRecord, isSame, keyed, mergeRecord, partsIn, rowsIn, textOf, rewritten, type Lists, type Parts, type Rows } from './merging'

type Fields = Record<string, unknown>

/** Whether the server holds what was sent: it says the same wherever that said something. */
function holds(kept: unknown, sent: unknown): boolean {
  if (isRecord(kept) && isRecord(sent)) return Object.entries(sent).every(([name, value]) => !value || holds(kept[name], value))
  if (Array.isArray(kept) && Array.isArray(sent)) return kept.length === sent.length && sent.every((part, at) => holds(kept[at], part))
  // the server may add the time to a day
  return isSame(kept, sent) || /^\d{4}-\d\d-\d\d$/.test(String(sent)) && String(kept).startsWith(`${String(sent)} `)
}

/** Whether a row of the server, or a part of it, may be the new one that was sent: nothing that both say differs. */
function isTwin(kept: unknown, sent: unknown, part = false): boolean {
  if (!isRecord(kept) || !isRecord(sent)) return holds(kept, sent)
  const said = Object.entries(sent).filter(([name, value]) => value && kept[name])
  return (part || said.length > 0) && said.every(([name, value]) => isTwin(kept[name], value, true))
}

/**
 * After a save of `sent` that got no answer: `before` as it is to be merged with `mine` and the record as it is `now`.
 * What has arrived is nobody else's change, and new rows of `mine` go on with the ids that they have got. What went out
 * changed counts as changed, also when it reads again as it did `before`.
 */
export function settle<Form extends object>(before: Form, sent: Form, mine: Form, now: Form, lists: Lists<Form> = {}): Form {
  const [was, out, own, is, parted] = [before, sent, mine, now, lists] as [Fields, Fields, Fields, Fields, Record<string, Parts>]
  const known = { ...was }
  for (const name of Object.keys(out)) {
    const [then, gone, here, there] = [was, out, own, is].map(form => form[name])
    if (textOf(gone) === textOf(then)) continue
    const parts = partsIn(parted[name], then, there)
    if (parts && isRecord(gone) && isRecord(there)) {
      known[name] = settle(then as Fields ?? {}, gone, here as Fields ?? {}, there, parts as Lists<Fields>)
    }
    else if (parts && typeof parts !== 'string') {
      const [before, sent, mine, now] = [then, gone, here, there].map(rows => [rows ?? []].flat())
      known[name] = settleRows(before, sent, mine, now, rowsIn(parts as Rows<unknown>))
    }
    // a new row had no id when it was sent
    else if (textOf(there) !== textOf(then) && holds(there, gone) || then === undefined && !gone) known[name] = textOf(here) === textOf(gone) ? here : there
    // somebody else has rewritten there since: no text stands for that
    else if (!parts && textOf(there) !== textOf(then)) known[name] = undefined
  }
  return known as Form
}

function settleRows<Row>(before: Row[], sent: Row[], mine: Row[], now: Row[], { id, lists }: Rows<Row>): Row[] {
  const [was, out, own, is] = [before, sent, mine, now].map(rows => keyed(rows, id))
  const known = new Map(was)
  const added = new Set([...is.keys()].filter(key => !was.has(key) && !out.has(key)))
  const words = new Set(sent.map(textOf))

  /** What became of a new row here: it still stands as it was sent, or is the one that says the most of the same. */
  function successor(row: Row) {
    const open = mine.filter(one => !id(one))
    const likeness = (one: Row) => isRecord(one) && isRecord(row) ? Object.entries(row).filter(([name, value]) => value && textOf(one[name]) === textOf(value)).length : 0
    const changed = open.filter(one => !words.has(textOf(one)) && likeness(one)).sort((one, other) => likeness(other) - likeness(one))
    return open.find(one => textOf(one) === textOf(row)) ?? changed[0]
  }

  for (const key of was.keys()) if (!out.has(key) && !is.has(key)) known.delete(key)

  for (const [key, row] of out) {
    const place = id(row) ? key : [...added].find(one => isTwin(is.get(one), row))
    const there = is.get(place)
    if (there === undefined || textOf(row) === textOf(was.get(place))) continue
    added.delete(place)
    const here = id(row) ? own.get(key) : successor(row)
    if (!isRecord(there) || !isRecord(row)) {
      known.set(place, there)
      continue
    }
    const before = settle<Fields>(was.get(place) as Fields ?? {}, row, here as Fields ?? {}, there, lists as Lists<Fields>)
    known.set(place, (id(row) ? before : there) as Row)
    if (isRecord(here) && !id(row)) rewritten(here, mergeRecord(before, here, there, () => {}, lists as Lists<Fields>))
  }
  return [...known.values()]
}
