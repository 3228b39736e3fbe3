/*
 * Pages through customer tags, 15 at a time, and asks for the group at each request, so a page
 * follows the group chosen by then. remove only sends the deletion and leaves the list alone.
 */
import type { CustomerTag } from '@contract/tags'
import { covered, usePagedList } from '@/common/lists'
import { post, save } from '@/common/req/network'

/** The tags of one group, or with 0 those in none. */
export function useTags(group_id: () => number) {
  const id = ({ tag_id }: CustomerTag) => tag_id
  const list = usePagedList<CustomerTag>(async (page) => {
    const answer = await covered(page, () => post('/api/mch/user/getTagList', { group_id: group_id(), page, limit: 15 }))
    return answer.ok ? { rows: answer.data } : answer
  }, { id })

  return { list, id, remove: ({ tag_id }: CustomerTag) => save('/api/mch/user/delTagInfo', { tag_id }) }
}
