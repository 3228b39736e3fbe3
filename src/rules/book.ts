import type { Appointment, AppointmentRow, TechnicianBlock, TechnicianColumn } from '@contract/appointments'

/** Measures of the appointment book, in px: a column for each technician, a row for each quarter of an hour. */
export const COLUMN = 128
/** The column of a technician who is alone. */
export const WIDE = 330
export const ROW = 28
/** The technicians' names above, and the times beside. */
export const NAMES = 44
export const TIMES = 40
export const QUARTER = 15

/** Who comes without a name. */
export const WALK_IN = '游客'

/** Minutes since midnight of a time such as "09:30". */
export function minutesOf(clock: string) {
  const [hours, minutes] = clock.split(':').map(Number)
  return hours * 60 + minutes
}

/** The nearest of so many places at equal distances; of two the first. */
export function nearestPlace(at: number, size: number, places: number) {
  return Math.max(0, Math.min(Math.ceil(at / size - 0.5), places - 1))
}

const BLANK = { consumerName: '', consumerId: 0, consumerType: 0, mobile: '', remark: '', s_time: '', e_time: '', time_diff: 0, x: 0, y: 0, confirmation: 0, service_arr: [] }

const blocksOf = ({ service_arr }: AppointmentRow) => service_arr?.map(block => ({ ...block, service_user_id: block.service_user_id || block.user_id }))

/** One card for each block, the newest on top. Of rows for the same block the later one counts where it says something. */
export function cardsOf(rows: AppointmentRow[]) {
  const cards = new Map<number, Appointment>()
  for (const row of rows) {
    const said = Object.entries({ ...row, service_arr: blocksOf(row) }).filter(([, value]) => value !== undefined)
    cards.set(row.service_id, Object.assign(cards.get(row.service_id) ?? { ...BLANK }, Object.fromEntries(said)) as Appointment)
  }
  return [...cards.values()].sort((one, other) => one.service_id - other.service_id)
}

/** Cards of one technician that share their time lie beside each other: in which of how many equal parts of the column each lies. */
export function partsOf(cards: Pick<Appointment, 'service_id' | 'y' | 'time_diff'>[]) {
  const parts = new Map<number, { at: number, of: number }>()
  let together: { at: number, of: number }[] = []
  /** Where the last card of each part ends. */
  let ends: number[] = []
  for (const { service_id, y, time_diff } of [...cards].sort((one, other) => one.y - other.y || one.service_id - other.service_id)) {
    if (ends.every(end => end <= y)) [together, ends] = [[], []]
    const free = ends.findIndex(end => end <= y)
    const part = { at: free < 0 ? ends.length : free, of: 1 }
    ends[part.at] = y + time_diff / QUARTER * ROW
    parts.set(service_id, part)
    together.push(part)
    for (const one of together) one.of = ends.length
  }
  return parts
}

/**
 * A form whose record was saved elsewhere meanwhile: what was touched here stays, the rest is as it is now. Each list of
 * fields goes together. `clash` is told when one was changed there, too, and differently.
 */
export function keepTouched<Form extends object>(mine: Form, first: Form, now: Form, fields: (keyof Form)[][], clash: () => void): Form {
  const kept = { ...mine }
  for (const keys of fields) {
    const [own, then, there] = [mine, first, now].map(form => JSON.stringify(keys.map(key => form[key])))
    if (own === then) for (const key of keys) kept[key] = now[key]
    else if (there !== then && there !== own) clash()
  }
  return kept
}

const find = (blocks: TechnicianBlock[], id: number) => blocks.find(({ service_id }) => service_id === id)
const isSame = (one: TechnicianBlock, other: TechnicianBlock) => JSON.stringify(one) === JSON.stringify(other)

/** The same for the blocks of an appointment, which also come and go. */
export function keepBlocks(mine: TechnicianBlock[], first: TechnicianBlock[], now: TechnicianBlock[], clash = () => {}) {
  const kept = mine.flatMap((block) => {
    const [then, saved] = [find(first, block.service_id), find(now, block.service_id)]
    if (!then) return [block]
    if (saved) return [keepTouched(block, then, saved, [['service_user_id', 'name', 'user_id'], ['s_time', 'e_time'], ['product_arr']], clash)]
    if (isSame(block, then)) return []
    // somebody was taken off there whose work was changed here
    clash()
    return [{ ...block, id: -1, service_id: -1 }]
  })
  for (const then of first) {
    const saved = find(now, then.service_id)
    if (saved && !find(mine, then.service_id) && !isSame(saved, then)) clash()
  }
  return [...kept, ...now.filter(block => !find(first, block.service_id))]
}

/** Whether somebody was put in place of the same technician here and there: now both are booked. */
export function bothReplaced(mine: TechnicianBlock[], first: TechnicianBlock[], now: TechnicianBlock[]) {
  const isNew = ({ service_id }: TechnicianBlock) => !find(first, service_id)
  const isReplaced = (then: TechnicianBlock) => {
    const own = find(mine, then.service_id)
    return own ? !isSame(own, then) : mine.some(isNew)
  }
  return now.some(isNew) && first.some(then => !find(now, then.service_id) && isReplaced(then))
}

/** Where a card stands once its appointment has these blocks. */
export function placeIn(blocks: TechnicianBlock[], columns: TechnicianColumn[], { service_id, s_time: before, x, y }: Appointment) {
  const block = find(blocks, service_id)
  if (!block) return
  const { service_user_id, s_time, e_time } = block
  const column = columns.findIndex(({ user_id }) => user_id === service_user_id)
  return {
    service_user_id, s_time, e_time, time_diff: minutesOf(e_time) - minutesOf(s_time),
    x: column < 0 ? x : column * COLUMN, y: y + (minutesOf(s_time) - minutesOf(before)) / QUARTER * ROW,
  }
}

/** What is done in an appointment, such as "A(2)+B". */
export function servicesText(blocks: Pick<TechnicianBlock, 'product_arr'>[]) {
  return blocks.map(({ product_arr }) => product_arr.map(({ product_name, amount }) => amount ? `${product_name}(${amount})` : product_name).join('+')).join('+')
}

/** What a card shows of its appointment. */
export const faceOf = ({ consumerName, service_user_id, s_time, e_time, confirmation, service_arr }: Appointment) => [consumerName, service_user_id, s_time, e_time, confirmation >= 2, servicesText(service_arr)]

/** The year in which a month lies nearest to the one that is shown. */
export function nearestYear(shown: { year: number, month: number }, month: number) {
  const ahead = month - shown.month
  return shown.year + (ahead > 6 ? -1 : ahead < -6 ? 1 : 0)
}

/** Why the blocks of an appointment cannot be saved; nothing where they can. */
export function blocksFault(blocks: Pick<TechnicianBlock, 'service_user_id' | 's_time' | 'e_time'>[]) {
  if (!blocks.length) return '请添加技师'
  if (blocks.some(({ service_user_id }) => !(service_user_id > 0))) return '请选择技师'
  if (blocks.some(({ s_time, e_time }) => !s_time || !e_time)) return '请选择服务时间'
  if (blocks.some(({ s_time, e_time }) => minutesOf(e_time) <= minutesOf(s_time))) return '结束时间不能小于等于开始时间'
}

/** Hours and quarters of the book, and the places of the quarter that comes next. */
export function clockChoices(now: Date) {
  const hours = Array.from({ length: 15 }, (_, at) => String(at + 8).padStart(2, '0'))
  const minutes = ['00', '15', '30', '45']
  return { hours, minutes, preset: [Math.max(0, hours.indexOf(String(now.getHours()).padStart(2, '0'))), Math.min(3, Math.ceil(now.getMinutes() / QUARTER))] }
}
