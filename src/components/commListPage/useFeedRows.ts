import type { FeedRow, RecordComment } from '@contract/records'
import { confirmed, tell } from '@/common/feedback'
import { save } from '@/common/req/network'
import { useTimers } from '@/common/timers'

/** Likes, marks and deletions of a feed. Its rows belong to the page that holds the feed. */
export function useFeedRows(rows: () => FeedRow[], isPractice: () => boolean, removed: (row: FeedRow) => void) {
  const { after } = useTimers()
  let tapLike = false

  /** Likes and marks share one second in which further taps are ignored. */
  function guarded() {
    if (tapLike) return false
    tapLike = true
    after(1000, () => tapLike = false)
    return true
  }

  /** A record may stand in the list twice. */
  const same = ({ id }: FeedRow) => rows().filter(row => row.id === id)

  function turnLike(row: FeedRow) {
    for (const one of same(row)) {
      one.is_like = !one.is_like
      one.like_num += one.is_like ? 1 : -1
    }
  }

  async function likeFun(row: FeedRow) {
    if (!guarded()) return
    turnLike(row)
    const answer = await (isPractice()
      ? save('/api/mch/employee/clickEmployeePracticeLike', { practice_id: row.id })
      : save('/api/mch/employee/clickCommunicationLike', { comm_id: row.id }))
    if (answer.code === 0) return
    turnLike(row)
    tell(answer)
  }

  async function goodsFun(row: FeedRow) {
    if (!guarded()) return
    const turn = () => same(row).forEach(one => one.is_best = !one.is_best)
    turn()
    const answer = await (isPractice()
      ? save('/api/mch/employee/clickEmployeePracticeBest', { practice_id: row.id })
      : save('/api/mch/employee/clickCommunicationBest', { comm_id: row.id }))
    if (answer.code === 0) return
    turn()
    tell(answer)
  }

  async function delLog(row: FeedRow) {
    if (!await confirmed('是否删除该沟通日志')) return
    const answer = await save('/api/mch/user/delCommunication', { id: row.id })
    if (answer.code === 0) removed(row)
    else tell(answer)
  }

  async function delComment(row: FeedRow, comment: RecordComment) {
    if (!await confirmed('是否删除该评论')) return
    const answer = await save(isPractice() ? '/api/mch/employee/delEmployeePracticeComment' : '/api/mch/employee/delCommunicationComment', { comment_id: comment.id })
    if (answer.code !== 0) return tell(answer)
    for (const one of same(row)) {
      one.comment_arr = one.comment_arr.filter(({ id }) => id !== comment.id)
      one.comment_num = Math.max(0, one.comment_num - 1)
    }
  }

  return { likeFun, goodsFun, delLog, delComment }
}
