/** What tells the rows of a list from each other; a new row has 0 or an empty text. */
export type IdOf<Row> = (row: Row) => string | number

/** Rows that have such lists themselves. */
export interface Rows<Row> { id: IdOf<Row>, lists?: Lists<Row> }

/**
 * Lists in a record whose rows count one by one, texts whose lines do, by what stands between them, and records that
 * have such lists themselves. Any other field counts as a whole.
 */
export type Lists<Form> = { [Name in keyof Form]?: NonNullable<Form[Name]> extends (infer Row)[] ? IdOf<Row> | Rows<Row>
  : NonNullable<Form[Name]> extends string ? string
    : NonNullable<Form[Name]> extends object ? Lists<NonNullable<Form[Name]>> : never }

/** How the parts of a field are told from each other. */
export type Parts = IdOf<unknown> | Rows<unknown> | Lists<Fields> | string | undefined

/** Told what was changed here and, differently, elsewhere; the same text stands for the same change there. */
export type Clash = (change: string) => void

type Fields = Record<string, unknown>

/** A typed number is a text, and null an empty one. */
export const textOf = (value: unknown) => JSON.stringify(value, (_, part) => typeof part === 'number' ? String(part) : part === null ? '' : part) ?? ''

/** Rows that count one by one, and how. */
export const rowsIn = <Row>(parts: IdOf<Row> | Rows<Row>): Rows<Row> => typeof parts === 'function' ? { id: parts } : parts

/** Rows without anything that tells them apart count as a whole. A list that is empty by now says nothing of that: it goes by how it was, too. */
export function partsIn(parts: Parts, was: unknown, now: unknown): Parts {
  if (!parts || typeof parts === 'string') return parts
  const { id } = rowsIn(parts as Rows<unknown>)
  return [was, now].every(rows => !Array.isArray(rows) || rows.every(row => id(row))) ? parts : undefined
}

export const isRecord = (value: unknown): value is Fields => !!value && typeof value === 'object' && !Array.isArray(value)

/** The server may trim a text, and write a number in its own way. */
export function isSame(there: unknown, here: unknown) {
  const [one, other] = [there, here].map(value => typeof value === 'object' ? textOf(value) : String(value ?? '').trim())
  return one === other || !!one && !!other && Number(one) === Number(other)
}

/** Writes what a row says now into the one that stands, which somebody may hold. */
export function rewritten(row: Fields, said: Fields) {
  if (JSON.stringify(row) === JSON.stringify(said)) return row
  for (const name of Object.keys(row)) delete row[name]
  return Object.assign(row, said)
}

/** The record as it is `now`, with what was changed in `mine` since `before`. The rows of its lists are those of `mine`, which say what is now there. */
export function mergeRecord<Form extends object>(before: Form, mine: Form, now: Form, clash: Clash, lists: Lists<Form> = {}): Form {
  const [was, own, is, parted] = [before, mine, now, lists] as [Fields, Fields, Fields, Record<string, Parts>]
  const whole = { ...is }
  for (const name of Object.keys(own)) {
    const [then, here, there] = [was, own, is].map(form => textOf(form[name]))
    const parts = partsIn(parted[name], was[name], is[name])
    const hasRows = parts && typeof parts !== 'string' && own[name] && is[name]
    if (here === then && !hasRows) continue
    const clashIn: Clash = change => clash(`${name}.${change}`)
    if (typeof parts === 'string') {
      whole[name] = mergeText([was, own, is].map(form => form[name]), clashIn, parts)
    }
    else if (parts && isRecord(own[name]) && isRecord(is[name])) {
      whole[name] = mergeRecord(was[name] as Fields ?? {}, own[name], is[name], clashIn, parts as Lists<Fields>)
    }
    else if (parts) {
      const [before, mine, now] = [was, own, is].map(form => [form[name] ?? []].flat())
      const { id, lists } = rowsIn(parts as Rows<unknown>)
      whole[name] = mergeRows(before, mine, now, clashIn, id, lists)
    }
    else {
      if (there !== then && there !== here && !isSame(is[name], was[name])) clash(`${name}=${there}`)
      whole[name] = own[name]
    }
  }
  return whole as Form
}

interface Line { at: number, text: string }

/** The lines of a text as rows. One that was changed goes by the place of the line of `before` that it was, a new one has none. */
function linesOf(before: string[], lines: string[]) {
  let next = 0
  let changed: Line[] = []

  function passTo(place: number) {
    for (const line of changed) if (next < place) line.at = ++next
    changed = []
    next = place
  }

  const rows = lines.map((text) => {
    const line = { at: 0, text }
    const place = before.indexOf(text, next)
    if (place < 0) changed.push(line)
    else {
      passTo(place)
      line.at = ++next
    }
    return line
  })
  passTo(before.length)
  return rows
}

/** The text as it is `now`, with the lines that were written in `mine` since `before`. */
function mergeText(texts: unknown[], clash: Clash, between: string) {
  const lines = texts.map(text => text ? String(text).split(between) : [])
  const [before, mine, now] = lines.map(of => linesOf(lines[0], of))
  return mergeRows(before, mine, now, clash, ({ at }) => at).map(({ text }) => text).join(between)
}

/** The list as it is `now`, with the rows that were added, changed, moved or removed in `mine` since `before`. `lists` are those within a row. */
export function mergeRows<Row>(before: Row[], mine: Row[], now: Row[], clash: Clash, id: IdOf<Row>, lists?: Lists<Row>): Row[] {
  const [was, own, is] = [before, mine, now].map(rows => keyed(rows, id))
  const result = new Map<unknown, Row>()
  for (const key of new Set([...is.keys(), ...own.keys()])) {
    const [then, here, there] = [was.get(key), own.get(key), is.get(key)]
    if (isRecord(here) && isRecord(there)) {
      result.set(key, rewritten(here, mergeRecord<Fields>(then as Fields ?? {}, here, there, change => clash(`${String(key)}.${change}`), lists as Lists<Fields>)) as Row)
      continue
    }
    if (textOf(here) === textOf(then)) {
      if (there !== undefined) result.set(key, there)
      continue
    }
    if (then !== undefined && textOf(there) !== textOf(then) && textOf(there) !== textOf(here)) clash(`${String(key)}=${textOf(there)}`)
    if (here !== undefined) result.set(key, here)
  }
  return inOrder([...was.keys()], [...own.keys()], [...is.keys()]).flatMap(key => result.has(key) ? [result.get(key)!] : [])
}

/** Rows by what tells them from each other; a new one stands for itself. */
export function keyed<Row>(rows: Row[], id: IdOf<Row>) {
  const all = new Map<unknown, Row>()
  for (const row of rows) {
    let key: unknown = id(row) ? String(id(row)) : row
    while (all.has(key)) key = `${String(key)}+`
    all.set(key, row)
  }
  return all
}

/** The order of here if rows were moved here, else that of there; what only the other one has follows the row that it followed. */
function inOrder(before: unknown[], mine: unknown[], now: unknown[]) {
  const stayed = before.filter(key => mine.includes(key))
  const moved = mine.filter(key => before.includes(key)).some((key, at) => key !== stayed[at])
  const [order, other] = moved ? [[...mine], now] : [[...now], mine]
  other.forEach((key, at) => {
    if (!order.includes(key)) order.splice(order.indexOf(other[at - 1]) + 1, 0, key)
  })
  return order
}
