/**
 * Reads a value as what the contract promises, and puts it right in place: what comes back is the value itself, what
 * it stands for, or `undefined` where it makes no sense. With `must` something empty takes the place of nonsense.
 * The build writes the shapes of all answers with these functions.
 */
export type Shape = (value: unknown, must?: boolean) => unknown
type Fields = Record<string, Shape>

/** Puts the answer to a call right, and `ok` where its code does not decide; false when its data make no sense. */
export type Mend = (call: string, answer: object) => boolean

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

const isNothing = (value: unknown) => !value || isObject(value) && !Object.keys(value).length

export const anything: Shape = value => value

/** Text that is no number, or an id too long for one, stays text. */
export const number: Shape = (value) => {
  if (typeof value === 'number') return value
  if (typeof value !== 'string') return value === true ? 1 : 0
  const read = Number(value.replace(/,/g, ''))
  return Math.abs(read) <= Number.MAX_SAFE_INTEGER ? read : value
}

export const text: Shape = value => typeof value === 'string' ? value : typeof value === 'number' ? String(value) : ''

export const flag: Shape = value => typeof value === 'boolean' ? value : !isNothing(value) && value !== '0' && value !== 'false'

/** What some fields hold while they have no value. */
export const blank: Shape = value => isNothing(value) ? '' : undefined
export const none: Shape = value => isNothing(value) ? null : undefined

/** Nothing at all stays; null does where it may stand there. */
export const optional = (shape: Shape): Shape => value => value === undefined || value === null && shape(value) !== null ? undefined : shape(value)

/** Rows that make no sense are left out. PHP sends a list with gaps as an object. */
export const list = (row: Shape): Shape => (value, must) => {
  const rows = Array.isArray(value) ? value
    : isNothing(value) ? []
      : isObject(value) && Object.keys(value).every(key => Number(key) >= 0) ? Object.values(value) : must ? [] : undefined
  if (!rows) return undefined
  let kept = 0
  for (const one of rows) {
    const fitted = row(one)
    if (fitted !== undefined) rows[kept++] = fitted
  }
  rows.length = kept
  return rows
}

/** Values by names that the contract does not know. PHP sends an empty one as a list. */
export const named = (entry: Shape): Shape => (value, must) => {
  if (!isObject(value) && !isNothing(value) && !must) return undefined
  const entries = isObject(value) && !Array.isArray(value) ? value : { ...(value as object) }
  for (const key in entries) entries[key] = entry(entries[key], true)
  return entries
}

/** What records lacked and was filled in: whoever develops is told. */
const filled = new Set<string>()

/** `spare`: it needs no field, so nothing at all is one too. */
export const record = (fields: () => Fields, spare = false): Shape => {
  let known: [string, Shape][] | undefined
  return (value, must) => {
    known ??= Object.entries(fields())
    const sound = isObject(value) && known.some(([key]) => key in value)
    if (!sound && !must && !(spare && isNothing(value))) return undefined
    const whole = sound ? value : {}
    for (const [key, shape] of known) {
      const fitted = shape(whole[key], true)
      if (fitted === whole[key]) continue
      if (import.meta.env.MODE === 'development' && sound && !(key in whole)) filled.add(key)
      whole[key] = fitted
    }
    return whole
  }
}

/** Records of several kinds, told apart by one of their fields. The kind that has it empty stands for all others. */
export const kinds = (field: string, byKind: Fields): Shape => value => isObject(value) ? (byKind[String(value[field])] ?? byKind[''])?.(value) : undefined

/** What fits as it stands comes first. */
export const either = (...shapes: Shape[]): Shape => (value, must) => {
  let near: unknown
  for (const shape of shapes) {
    const fitted = shape(value)
    if (fitted === value && value !== undefined) return value
    if (near === undefined) near = fitted
  }
  return near === undefined && must ? shapes[0](undefined, true) : near
}

const isSaid = (value: unknown) => value !== undefined && value !== null && value !== ''

/** Whether an answer that seems to have worked refuses all the same, and why, wherever that stands. */
function refuse(answer: Record<string, unknown>) {
  const places = [answer, answer.data].filter(isObject)
  const refuses = places.some(({ code, status, msg, err }) =>
    isSaid(code) && Number(code) !== answer.code || isSaid(status) && Number(status) === 0 && !!(msg || err))
  if (refuses) Object.assign(answer, { ok: false, code: 500 })
  if (answer.ok) return
  answer.message = places.flatMap(({ message, msg, err, status }) => [message, msg, err, status]).find(text => typeof text === 'string' && Number.isNaN(Number(text))) ?? ''
}

/** Rows, or a record that may say there are none. A refusal can bring an empty list alone. */
const isBrought = (data: unknown) => isObject(data) && (!Array.isArray(data) || data.length > 0)

/** What any answer may hold, what the answer to each call does, which calls have their own way to say whether they worked, and which bring rows that may be none. */
export const answers = (any: Fields, byCall: Record<string, Fields>, verdicts: Record<string, 'inside' | 'codeless'>, rows: string[]): Mend => (call, answer) => {
  const whole = answer as Record<string, unknown>
  const verdict = verdicts[call]
  if (verdict === 'inside') refuse(whole)
  const worked = whole.ok
  if (!worked && verdict !== 'codeless') return true
  const { data } = whole
  // without a login nobody knows whether there are any
  const isEmpty = rows.includes(call) && isNothing(data) && (!!worked || isObject(data) && !whole.message && whole.code !== 404)
  const sound = Object.entries({ ...any, ...byCall[call] }).every(([name, shape]) => {
    let fitted = shape(whole[name])
    if (name === 'data' && fitted === undefined && isNothing(data)) {
      whole.empty = worked || isEmpty
      if (isEmpty) fitted = shape(data, true)
    }
    if (fitted !== whole[name]) whole[name] = fitted
    // nonsense in place of what need not come is nothing
    return name !== 'data' || fitted !== undefined || shape(undefined, true) === undefined
  })
  if (import.meta.env.MODE === 'development' && worked) {
    if (!sound) console.warn(`${call}: its answer is not what the contract promises`, data)
    else if (filled.size) console.warn(`${call}: its answer lacked ${[...filled].join(', ')}`)
    filled.clear()
  }
  const beside = Object.keys(byCall[call] ?? {}).some(name => name !== 'data' && whole[name] !== undefined)
  whole.ok = sound && (worked || beside || isBrought(data) || !whole.message)
  return sound || !worked
}
