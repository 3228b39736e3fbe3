import type { FeedRow, RecordComment } from '@contract/records'
import { confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'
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

  /**
   * Finds a row wherever it stands now: a record may be in the list twice, or gone when the server answers.
   * Practice is numbered apart from the records, so one list never answers for the other.
   */
  function places({ id }: FeedRow) {
    const practice = isPractice()
    return () => isPractice() === practice ? rows().filter(row => row.id === id) : []
  }

  async function likeFun(row: FeedRow) {
    if (!guarded()) return
    const found = places(row)
    const turn = () => found().forEach((one) => {
      one.is_like = !one.is_like
      one.like_num = (one.like_num ?? 0) + (one.is_like ? 1 : -1)
    })
    turn()
    const answer = await (isPractice()
      ? save('/api/mch/employee/clickEmployeePracticeLike', { practice_id: row.id })
      : save('/api/mch/employee/clickCommunicationLike', { comm_id: row.id }))
    if (answer.ok) return
    turn()
    tell(answer)
  }

  async function goodsFun(row: FeedRow) {
    if (!guarded()) return
    const found = places(row)
    const turn = () => found().forEach(one => one.is_best = !one.is_best)
    turn()
    const answer = await (isPractice()
      ? save('/api/mch/employee/clickEmployeePracticeBest', { practice_id: row.id })
      : save('/api/mch/employee/clickCommunicationBest', { comm_id: row.id }))
    if (answer.ok) return
    turn()
    tell(answer)
  }

  const { submit: delLog } = useRowSubmit(({ id }: FeedRow) => id, async (row) => {
    if (!await confirmed('是否删除该沟通日志')) return
    const found = places(row)
    const answer = await save('/api/mch/user/delCommunication', { id: row.id })
    if (!answer.ok) tell(answer)
    else if (found().length) removed(row)
  })

  const { submit: delComment } = useRowSubmit(({ id }: RecordComment) => id, async (comment, row: FeedRow) => {
    if (!await confirmed('是否删除该评论')) return
    const found = places(row)
    const answer = await save(isPractice() ? '/api/mch/employee/delEmployeePracticeComment' : '/api/mch/employee/delCommunicationComment', { comment_id: comment.id })
    if (!answer.ok) return tell(answer)
    const has = ({ comment_arr }: FeedRow) => comment_arr?.some(({ id }) => id === comment.id)
    for (const one of found().filter(has)) {
      one.comment_arr = one.comment_arr?.filter(({ id }) => id !== comment.id)
      one.comment_num = Math.max(0, (one.comment_num ?? 0) - 1)
    }
  })

  return { likeFun, goodsFun, delLog, delComment }
}
