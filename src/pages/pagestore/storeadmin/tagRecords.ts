import type { Id } from '@contract/envelope'
import type { CustomerTag } from '@contract/tags'
import type { Answer } from '@/common/req/answer'
import { post } from '@/common/req/network'
import { recordIn } from '@/common/touched'
import { wholeList } from '@/common/wholeList'

/** What is written of a tag, or of a group, which stands in none. */
export interface TagRecord { name: string, color: string, group_id: Id }

const groups = (is_tag_list?: 1) => wholeList((page, limit) => post('/api/mch/user/getTagGroupList', { page, limit, is_tag_list }, true), all => all, ({ group_id }) => group_id)
const loose = () => wholeList((page, limit) => post('/api/mch/user/getTagList', { group_id: 0, page, limit }, true), tags => tags, ({ tag_id }) => tag_id)

/** A group as it is by now. */
export async function readGroup(id: Id): Promise<Answer<TagRecord>> {
  return recordIn(await groups(), all => all.filter(({ group_id }) => group_id === id).map(({ group_name, color }) => ({ name: group_name, color, group_id: 0 }))[0])
}

/** A tag as it is by now, in whatever group. */
export async function readTag(id: Id): Promise<Answer<TagRecord>> {
  const inGroup = (tags: CustomerTag[], group_id: Id) => tags.filter(({ tag_id }) => tag_id === id).map(({ tag_name, color }) => ({ name: tag_name, color, group_id }))
  const grouped = await groups(1)
  const found = recordIn(grouped, all => all.flatMap(({ group_id, tag_list = [] }) => inGroup(tag_list, group_id))[0])
  return found.ok || !grouped.ok ? found : recordIn(await loose(), tags => inGroup(tags, 0)[0])
}
