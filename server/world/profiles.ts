/*
 * Gives each merchant a list of the same questions and fills in answers for every second customer.
 * Answers are stored under the customer's id and keyed by the `name` of a field, so a field that
 * is renamed loses its answers.
 */
import type { ProfileFormField } from '../../contract/customerRecord'
import type { Customer } from './customers'
import type { Merchant } from './people'

export interface Profiles {
  /** What a merchant's stores want to know of their customers. */
  profileFields: (Omit<ProfileFormField, 'name_value'> & { mch_id: number })[]
  /** What is known, by customer and field. */
  profiles: Map<number, Record<string, string>>
}

const FIELDS: Omit<ProfileFormField, 'name_value'>[] = [
  { field: '职业', name: 'job', form_type: 'text' },
  { field: '皮肤类型', name: 'skin', form_type: 'select', setting: ['干性', '油性', '中性', '混合性', '敏感性'] },
  { field: '护理需求', name: 'needs', form_type: 'checkbox', setting: ['补水', '美白', '抗衰', '祛斑', '舒缓', '塑形'] },
  { field: '过敏史', name: 'allergy', form_type: 'text' },
  { field: '生活习惯', name: 'habits', form_type: 'textarea' },
  { field: '经纬度', name: 'points', form_type: 'map' },
]
const JOBS = ['教师', '设计师', '自由职业', '会计']

/** What a merchant begins with. */
export const profileFieldsFor = (mch_id: number) => FIELDS.map(field => ({ ...field, mch_id }))

export function seedProfiles(customers: Customer[], merchants: Merchant[]): Profiles {
  // `at` counts the customers that passed the filter, so the first gets `120.230450,30.340210` and
  // the next `120.233450,30.342210`. `allergy` is left out, and several needs stand in one string,
  // parted by commas.
  return {
    profileFields: merchants.flatMap(({ id }) => profileFieldsFor(id)),
    profiles: new Map(customers.filter((_, at) => at % 2).map(({ id }, at) => [id, {
      job: JOBS[at % JOBS.length], skin: '混合性', needs: '补水,抗衰', habits: '每周运动两次，晚睡，喜欢喝茶。', points: `120.2${30 + at * 3}450,30.3${40 + at * 2}210`,
    }])),
  }
}
