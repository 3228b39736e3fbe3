/*
 * Lists, writes, answers and deletes the comments on a course. One kind is shown at a time, and
 * switching it reloads the paged list. Whatever is written is saved first and then brought into
 * the list, by a reload for new comments or by a change to the one row for replies; both end in
 * `sent`, which reports the outcome.
 */
import type { CommentKind, CourseComment } from '@contract/college'
import type { PracticeFile } from '@contract/taskGuide'
import { ref } from 'vue'
import { useReward } from '@/subjects/rewards'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { onShown } from '@/common/onReturn'
import type { Answer } from '@/common/req/answer'
import { post, save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { useRowSubmit } from '@/common/submits'

const LIMIT = 10

export const SUMMARY = 1
export const CHECK_IN = 2

/** What learners leave on a course: summaries and check-ins, each kind by itself, and the replies to them. */
export function useCourseComments(place: () => { id: number, sp_id?: number, spc_id?: number }, lcl_id: () => number | undefined) {
  const { levelPopup, rewarded } = useReward()
  const kind = ref<CommentKind>(SUMMARY)
  /** What is being written: a new summary, or a reply to a comment. */
  const speaking = ref<'summary' | CourseComment>()
  // Read from storage at each call, so a request carries whoever is stored at that moment; with
  // nobody stored the list is asked for with user 0.
  const member = () => stored.get('userinfo') || undefined

  const list = usePagedList<CourseComment>(async (page) => {
    const { id: user_id = 0, is_boss = 0 } = member() ?? {}
    const answer = await post('/api/mch/school/courseCommentList', { ...place(), page, limit: LIMIT, title: '', type: kind.value, user_id, is_boss })
    return answer.ok ? { rows: answer.data.list, count: answer.data.dataCount } : answer
  }, { id: ({ comment_id }) => comment_id })

  // Choosing the kind already shown does nothing, which spares a reload.
  function choose(chosen: CommentKind) {
    if (chosen === kind.value) return
    kind.value = chosen
    void list.reload()
  }

  /** Completes with whether it was accepted; what was earned shows meanwhile. */
  async function sent(answer: Answer<unknown>) {
    if (!answer.ok) tell(answer)
    else if (!answer.score_info) toast('提交成功')
    else void rewarded(answer)
    return answer.ok
  }

  async function leave(type: CommentKind, left: { content?: string, voice?: PracticeFile, video?: PracticeFile[] }) {
    const { content = '', voice, video = [] } = left
    const { id: course_id, sp_id } = place()
    // Absent parts are sent as empty values: a summary has '' for the voice, 0 for its duration
    // and [] for the films.
    const answer = await busy('', () => save('/api/mch/school/coursecommentSave', {
      sp_id, lcl_id: lcl_id() ?? 0, course_id, type, voice: voice?.url ?? '', video, content, voice_duration: voice?.duration ?? 0,
    }))
    // A check-in saved while summaries are shown needs no reload, since switching to check-ins
    // reads them anew.
    if (answer.ok && kind.value === type) void list.reload({ keep: true })
    return sent(answer)
  }

  async function reply({ comment_id }: CourseComment, content: string) {
    const answer = await busy('', () => save('/api/mch/school/coursecommentReply', { comment_id, content }))
    // Looked up after the answer, because the list may have been reloaded while waiting; if the
    // row has gone, the reply still counts as sent.
    const row = list.rows.value.find(one => one.comment_id === comment_id)
    // Replies are compared by text alone, so a second one with the same words is not added here.
    if (answer.ok && row) {
      // one that had arrived without an answer may stand there already
      if (!row.reply_list.some(one => one.replyContent === content)) row.reply_list.push({ replyContent: content, user_info: { user_name: member()?.nickname ?? '' } })
      void list.renew(row)
    }
    return sent(answer)
  }

  // With nothing set in `speaking`, the text is saved as a summary.
  const publish = (content: string) => speaking.value && speaking.value !== 'summary' ? reply(speaking.value, content) : leave(SUMMARY, { content })
  // `type` here tells voice (1) from film (2) and is not a comment kind; both are saved as
  // check-ins. Of voice files only the first is sent.
  const checkIn = (type: 1 | 2, files: PracticeFile[]) => leave(CHECK_IN, type === 1 ? { voice: files[0] } : { video: files })

  const { submit: remove } = useRowSubmit(({ comment_id }: CourseComment) => comment_id, async ({ comment_id }) => {
    // Declining ends here, before any request.
    if (!await confirmed('是否确认删除该评论', { title: '' })) return
    const answer = await save('/api/mch/school/coursecommentDel', { comment_id })
    if (!answer.ok) return tell(answer)
    // The row goes after the server has agreed, so a refused deletion leaves the list as it was.
    list.remove(one => one.comment_id === comment_id)
    uni.showToast({ title: '删除成功', icon: 'success' })
  })

  onShown(() => list.reload({ keep: true }))

  return { kind, choose, list, speaking, publish, checkIn, remove, levelPopup }
}
