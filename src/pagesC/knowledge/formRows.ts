import type { Code } from '@contract/envelope'
import { codeOf } from '@/rules/codes'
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

/** The code that was chosen in a row, or nothing yet. */
export function codeIn(form: CollegeForm, { field }: FormRow) {
  return codeOf(form[field] as Code)
}

/** What a row shows of what was chosen. */
export function chosenIn(form: CollegeForm, row: FormRow) {
  if (!row.options) return String(form[row.field] ?? '')
  const known = row.options.find(({ value }) => value === codeIn(form, row))
  return known?.label ?? (form.id && row.otherwise || '')
}
