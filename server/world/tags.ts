/*
 * Fills the tag library group by group, then adds the loose tags, and writes tag ids into the
 * customers passed in, which are changed in place.
 */
import type { Customer } from './customers'

/** A coloured word that describes customers. */
export interface Tag {
  tag_id: number
  mch_id: number
  tag_name: string
  color: string
  /** 0: in no group. */
  group_id: number
}

export interface TagGroup {
  group_id: number
  mch_id: number
  group_name: string
  color: string
}

export interface Tags {
  tagGroups: TagGroup[]
  tags: Tag[]
}

const GROUPS: [string, string, string[]][] = [
  ['肤质', '#4682B4', ['干性', '油性', '敏感', '混合']],
  ['关注', '#DC143C', ['补水', '抗衰', '祛斑', '体态']],
  ['习惯', '#3CB371', ['周末到店', '晚间到店', '喜欢安静']],
]
const LOOSE = ['老带新', '生日当月', '对香味敏感']
const WHITE = '#FFFFFF'

/** The tag library, and some tags on every customer. */
export function seedTags(customers: Customer[]): Tags {
  const tags: Tag[] = []
  // Ids follow the order of adding: 301 to 314 for the lists above.
  const add = (tag_name: string, color: string, group_id: number) => tags.push({ tag_id: 301 + tags.length, mch_id: 1, tag_name, color, group_id })
  const tagGroups = GROUPS.map(([group_name, color, names], at) => {
    for (const name of names) add(name, color, 31 + at)
    return { group_id: 31 + at, mch_id: 1, group_name, color }
  })
  for (const name of LOOSE) add(name, WHITE, 0)
  for (const [at, customer] of customers.entries()) {
    // Counts on the first two groups being added first with four tags each. For `at` 5 it picks
    // positions 1, 5 and the last: ids 302, 306 and 314.
    customer.tags = [tags[at % 4], tags[4 + at % 4], ...at % 5 === 0 ? [tags[tags.length - 1]] : []].map(({ tag_id }) => tag_id)
  }
  return { tagGroups, tags }
}
