import { isRecord, isSame, keyed, mergeRecord, partsIn, rowsIn, textOf, type Lists, type Parts, type Rows } from './merging'

type Fields = Record<string, unknown>

/** Whether the server holds what was sent: it says the same wherever that said something. */
function holds(kept: unknown, sent: unknown): boolean {
  if (isRecord(kept) && isRecord(sent)) return Object.entries(sent).every(([name, value]) => !value || holds(kept[name], value))
  if (Array.isArray(kept) && Array.isArray(sent)) return kept.length === sent.length && sent.every((part, at) => holds(kept[at], part))
  return isSame(kept, sent)
}

/** Whether a row of the server may be the new one that was sent: nothing that both say differs. */
function isTwin(kept: unknown, sent: unknown) {
  if (!isRecord(kept) || !isRecord(sent)) return holds(kept, sent)
  const said = Object.entries(sent).filter(([name, value]) => value && kept[name])
  return said.length > 0 && said.every(([name, value]) => holds(kept[name], value))
}

interface Known<Value> { before: Value, mine: Value }

/**
 * After a save of `sent` that got no answer: `before` and `mine` as they are to be merged with the record as it is `now`.
 * What has arrived is nobody else's change. What went out changed counts as changed, also when it reads again as it did `before`.
 */
export function settle<Form extends object>(before: Form, sent: Form, mine: Form, now: Form, lists: Lists<Form> = {}): Known<Form> {
  const [was, out, own, is, parted] = [before, sent, mine, now, lists] as [Fields, Fields, Fields, Fields, Record<string, Parts>]
  const known: Known<Fields> = { before: { ...was }, mine: { ...own } }
  for (const name of Object.keys(out)) {
    const [then, gone, here, there] = [was, out, own, is].map(form => form[name])
    if (textOf(gone) === textOf(then)) continue
    const parts = partsIn(parted[name], there)
    if (parts && isRecord(gone) && isRecord(there)) {
      const inner = settle(then as Fields ?? {}, gone, here as Fields ?? {}, there, parts as Lists<Fields>)
      known.before[name] = inner.before
      known.mine[name] = inner.mine
    }
    else if (parts && typeof parts !== 'string') {
      const [before, sent, mine, now] = [then, gone, here, there].map(rows => [rows ?? []].flat())
      const rows = settleRows(before, sent, mine, now, rowsIn(parts as Rows<unknown>))
      Object.assign(known.before, { [name]: rows.before })
      Object.assign(known.mine, { [name]: rows.mine })
    }
    // a new row had no id when it was sent
    else if (textOf(there) !== textOf(then) && holds(there, gone) || then === undefined && !gone) known.before[name] = textOf(here) === textOf(gone) ? here : there
    // somebody else has written there since: no text stands for that
    else if (!parts && textOf(there) !== textOf(then)) known.before[name] = undefined
  }
  return known as unknown as Known<Form>
}

function settleRows<Row>(before: Row[], sent: Row[], mine: Row[], now: Row[], { id, lists }: Rows<Row>): Known<Row[]> {
  const [was, out, own, is] = [before, sent, mine, now].map(rows => keyed(rows, id))
  const known = { before: new Map(was), mine: new Map(own) }
  const added = new Set([...is.keys()].filter(key => !was.has(key) && !out.has(key)))
  const words = new Set(sent.map(textOf))

  /** What became of a new row here: it still stands as it was sent, or is the one that says the most of the same. */
  function successor(row: Row) {
    const open = [...known.mine].filter(([, one]) => !id(one))
    const likeness = (one: Row) => isRecord(one) && isRecord(row) ? Object.entries(row).filter(([name, value]) => value && textOf(one[name]) === textOf(value)).length : 0
    const changed = open.filter(([, one]) => !words.has(textOf(one)) && likeness(one)).sort(([, one], [, other]) => likeness(other) - likeness(one))
    return open.find(([, one]) => textOf(one) === textOf(row)) ?? changed[0]
  }

  for (const key of was.keys()) if (!out.has(key) && !is.has(key)) known.before.delete(key)

  for (const [key, row] of out) {
    const place = id(row) ? key : [...added].find(one => isTwin(is.get(one), row))
    const there = is.get(place)
    if (there === undefined || textOf(row) === textOf(was.get(place))) continue
    added.delete(place)
    const [from, here] = id(row) ? [key, own.get(key)] : successor(row) ?? []
    if (!isRecord(there) || !isRecord(row)) {
      known.before.set(place, there)
      continue
    }
    const settled = settle<Fields>(was.get(place) as Fields ?? {}, row, here as Fields ?? {}, there, lists as Lists<Fields>)
    known.before.set(place, (id(row) ? settled.before : there) as Row)
    // a new row goes on with the id that it has got
    if (here !== undefined) known.mine.set(from, (id(row) ? settled.mine : mergeRecord(settled.before, settled.mine, there, () => {}, lists as Lists<Fields>)) as Row)
  }
  return { before: [...known.before.values()], mine: [...known.mine.values()] }
}
