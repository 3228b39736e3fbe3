import type { EstimateField, RateOption } from '@contract/estimate'
import { reckon } from './formulas'

type Value = string | number

/** A line of the estimate with what it has been told. */
export interface Entry extends Omit<EstimateField, 'value'> {
  value: Value
  /** What the names of its formula stand for by now. */
  slots: Map<string, Value>
  /** Too little is known to show it. */
  hidden: boolean
  /** The stops of its slider, and the name that the chosen one fills. */
  options: RateOption[]
  control: string
}

const REFERRING = ['automatic', 'totalmatic']

function sliderOf({ relevant }: EstimateField): { control_name: string, selectobject: RateOption[] } {
  try {
    const { control_name = '', selectobject = [] } = JSON.parse(relevant ?? '')
    return { control_name, selectobject: selectobject.map((option: RateOption) => ({ ...option, rate: Number(option.rate), status: Number(option.status) })) }
  }
  catch {
    return { control_name: '', selectobject: [] }
  }
}

/** A section begins with it. */
export const opens = ({ type }: Pick<EstimateField, 'type'>) => !['', '0'].includes(type)

export function entryOf(field: EstimateField): Entry {
  const { control_name: control, selectobject: options } = sliderOf(field)
  const names = opens(field) ? [] : field.relevance_field_value ?? []
  const entry: Entry = { ...field, slots: new Map(names.map(name => [name, ''])), hidden: REFERRING.includes(field.form_type), options, control }
  const chosen = chosenOf(entry)
  if (chosen && entry.slots.has(control)) entry.slots.set(control, chosen.value)
  return entry
}

/** Where several say that they are chosen, the last one counts. */
export const chosenOf = ({ options }: Entry) => options.filter(({ status }) => status === 1).pop()

/** What was typed counts as a number when it reads as a decimal one. */
const numberOf = (value: Value) => typeof value === 'number' ? value : /^\s*[-+]?(\d+\.?\d*|\.\d+)\s*$/.test(value) ? Number(value) : NaN

const filled = ({ slots }: Entry, except?: string) => [...slots].every(([name, value]) => value !== '' || name === except)

function tell(entries: Entry[], field: string, value: Value) {
  for (const { slots } of entries) if (slots.has(field)) slots.set(field, value)
}

function resultOf(entry: Entry) {
  if (!filled(entry)) return undefined
  return reckon(entry.relevance_field_id ?? '', new Map([...entry.slots].map(([name, value]) => [name, numberOf(value)])))
}

/** Takes a new value to all lines that ask for it, and reckons them anew, once and from the top. */
export function enter(entries: Entry[], { field }: Entry, value: Value) {
  tell(entries, field, value)
  for (const entry of entries) {
    if (!REFERRING.includes(entry.form_type)) continue
    const result = resultOf(entry)
    const slides = entry.form_type === 'totalmatic'
    entry.hidden = slides ? !filled(entry, entry.control) : result === undefined
    if (result === undefined) continue
    entry.value = result
    tell(entries, entry.field, result)
  }
}

/** Moves a line's slider to one of its stops. */
export function slide(entries: Entry[], entry: Entry, { name, value }: RateOption) {
  for (const option of entry.options) option.status = option.name === name ? 1 : 0
  if (entry.slots.has(entry.control)) entry.slots.set(entry.control, value)
  enter(entries, entry, value)
}
