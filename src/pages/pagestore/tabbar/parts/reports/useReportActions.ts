import type { Id } from '@contract/envelope'
import type { ReportComment, WorkReport } from '@contract/reports'
import { ref } from 'vue'
import { busy, confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import type { usePagedList } from '@/common/lists'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'
import { knownUser } from '@/common/userInfo'

/** Likes and comments say by it that they are about a report. */
const REPORT = 3

const idOf = ({ id }: { id: Id }) => id

/** Likes, comments and deletions in a list of reports. */
export function useReportActions(list: ReturnType<typeof usePagedList<WorkReport>>) {
  /** The report that a comment is being written on. */
  const speaking = ref<WorkReport>()
  /** The report whose menu is open. */
  const menu = ref<Id>()

  /** As the list has it by now: it may have been read anew meanwhile. */
  const change = (id: Id, how: (report: WorkReport) => void) => list.rows.value.filter(report => report.id === id).forEach(how)

  const { submit: tapLike } = useRowSubmit(idOf, async ({ id }: WorkReport) => {
    const answer = await save('/api/mch/employee/clickLike', { join_id: id, type: REPORT })
    if (!answer.ok) return tell(answer)
    change(id, (report) => {
      const liked = Number(answer.data.status === 1)
      if (report.is_like !== liked) report.like_num += liked ? 1 : -1
      report.is_like = liked
    })
  })

  /** Completes with whether it arrived. */
  async function submitComment(content: string) {
    const id = speaking.value?.id
    if (!id) return false
    const answer = await save('/api/mch/employee/addEmployeeComment', { join_id: id, type: REPORT, content })
    if (!answer.ok) {
      tell(answer)
      return false
    }
    const user_name = (await knownUser())?.nickname ?? ''
    const { comment_id } = answer.data
    // one that had arrived without an answer may stand there already
    change(id, report => report.comment_arr = [...report.comment_arr.filter(one => one.id !== comment_id), { id: comment_id, is_del: 1, user_name, content }])
    return true
  }

  const { submit: delComment } = useRowSubmit(idOf, async (comment: ReportComment, { id }: WorkReport) => {
    if (!await confirmed('是否删除该评论？')) return
    const answer = await save('/api/mch/employee/delEmployeeComment', { comment_id: comment.id })
    if (!answer.ok) return tell(answer)
    change(id, report => report.comment_arr = report.comment_arr.filter(one => one.id !== comment.id))
  })

  /** `removed` follows a deletion; with it the page is covered meanwhile. */
  const { submit: handlerItem } = useRowSubmit(idOf, async ({ id }: WorkReport, removed?: () => unknown) => {
    if (!await confirmed('是否删除该日志？')) return
    menu.value = undefined
    const remove = () => save('/api/mch/work/delWorkReportInfo', { report_id: id })
    const answer = await (removed ? busy('', remove) : remove())
    if (!answer.ok) return tell(answer)
    list.remove(report => report.id === id)
    void removed?.()
  })

  return { speaking, menu, tapLike, submitComment, delComment, handlerItem }
}
