import type { CollegeForm, FormField } from './useCollegeForm'

export interface FormChoice { value: number, label: string }

/** One row of a form of the college. */
export interface FormRow {
  field: FormField
  title: string
  /** It is typed, unless `options` or another kind is given. */
  kind?: 'number' | 'time' | 'picture' | 'film'
  options?: FormChoice[]
  /** How a loaded record reads whose code is none of the options. */
  otherwise?: string
  placeholder?: string
  required?: boolean
  /** Only then it shows. */
  when?: (form: CollegeForm) => boolean
}

/** What a row shows of what was chosen. */
export function chosenIn(form: CollegeForm, { field, options, otherwise }: FormRow) {
  const value = form[field]
  if (!options) return String(value ?? '')
  const known = value === undefined || value === '' ? undefined : options.find(option => option.value === Number(value))
  return known?.label ?? (form.id && otherwise || '')
}
