import type { Change, Id, Nothing } from './envelope'
import type { Area } from './lists'

export interface FreightTemplate {
  id: Id
  name: string
  /** 1: the merchant's default. */
  is_default: number
  /** 1: goods carry it, and it cannot be changed. */
  is_use: number
}

/** Names and ids of provinces, each joined by ",", in the same order. */
export interface ProvinceSelection { name: string, id: string }

/** What sending something to some provinces costs. */
export interface FreightRule { freight: string, freight_sheng: ProvinceSelection }

type Shop = { shop_id: Id | string }

export interface FreightActions {
  /** Ends with an empty page. */
  'mch/freight_list': { fields: Shop & { page: number, pagesize: number }, data: { list: FreightTemplate[] } }
  'mch/set_default': Change<{ fields: Shop & { id: Id }, data: Nothing }>
  /** `edited` names its last save. */
  'mch/freight': { fields: Shop & { id: Id }, data: { name: string, rules: FreightRule[], edited: string } }
  /** A new template, or the one with this `id`. What one attempt sends again is saved once. Refused once somebody else has saved after `edited`. */
  'mch/save_freight': Change<{ fields: Shop & { id?: Id, attempt: string, edited: string, name: string, rules: FreightRule[], is_default: number }, data: Nothing }>
  'mch/del_freight': Change<{ fields: Shop & { id: Id }, data: Nothing }>
  /**
   * The provinces that a rule can still be made for. `sel_city`: JSON text of the ids that the template's rules have, joined by "," for each;
   * `data`: JSON text of their amounts and names by the rule's place.
   */
  'mch/get_sheng': { fields: Shop & { data: string, sel_city: string }, data: Area[] }
}
