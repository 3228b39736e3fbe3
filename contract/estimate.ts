import type { Codeless, Id, Nothing } from './envelope'

/** A stop of a slider: `value` is what it stands for, `rate` its place from 0 to 100. */
export interface RateOption {
  name: string
  value: string
  rate: number
  /** 1: chosen. */
  status: number
}

/** One line of the estimate: typed, chosen, or reckoned from others. */
export interface EstimateField {
  id: Id
  /** Set: a section begins here. */
  type: string
  section_name: string
  /** 1: the section's title, and what is reckoned, wait until they are asked for. */
  is_hidden_out: number
  form_type: 'number' | 'select' | 'automatic' | 'totalmatic'
  name: string
  value: string
  input_tips: string
  /** What can be chosen. */
  setting?: string[]
  /** The name that formulas know it by. */
  field: string
  /** The names that its formula holds. */
  relevance_field_value?: string[]
  /** Its formula. */
  relevance_field_id?: string
  /** JSON text of { control_name, selectobject }: the slider, and the name that its choice fills. */
  relevant?: string
}

export interface EstimateApi {
  /** Refuses stores that may not use it. */
  '/api/mch/profitAssessment/storeUsePermissions': { fields: Nothing, data: Nothing }
  '/api/mch/profitAssessment/singleStoreProfit': Codeless<{ fields: Nothing, data: { list: EstimateField[] } }>
}
