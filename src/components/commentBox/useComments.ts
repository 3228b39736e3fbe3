import type { FeedRow } from '@contract/records'
import { ref } from 'vue'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'

/** Comments on the rows of a work log: `speaking` is the row that one is being written on, and `sent` renews it. */
export function useComments(sent: (row: FeedRow) => unknown, isPractice = () => false) {
  const speaking = ref<FeedRow>()

  /** Completes with whether it arrived. */
  async function submitComment(content: string) {
    const row = speaking.value
    if (!row) return false
    const answer = await (isPractice()
      ? save('/api/mch/employee/addEmployeePracticeComment', { practice_id: row.id, content })
      : save('/api/mch/employee/addCommunicationComment', { comm_id: row.id, content }))
    if (answer.ok) void sent(row)
    else tell(answer)
    return answer.ok
  }

  return { speaking, submitComment }
}
