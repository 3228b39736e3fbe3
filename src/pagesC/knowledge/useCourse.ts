import { onHide, onLoad, onShow } from '@dcloudio/uni-app'
import { computed, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { insteadOfSaving } from '@/common/keepPicture'
import { useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'
import { useTimers } from '@/common/timers'
import { openDocument } from '@/platform/document'
import { hasContent } from '@/rules/entities'

const TEXT = 1
const FILM = 3

/** So often a film that plays is written down, and so soon a text counts as read, in ms. */
const LEARNT = 5000

/** Texts that have counted as read; whoever shows what was learnt looks again then. */
export const textsRead = ref(0)

const idOf = (text?: string) => text ? Number(text) : undefined

/** One course, in the chapter where it was opened, and what somebody learns of it. */
export function useCourse() {
  const { every } = useTimers()
  /** The course, and the channel or camp and the chapter that it was opened in. */
  const place = ref<{ id: number, sp_id?: number, spc_id?: number }>({ id: 0 })
  let type: string | undefined
  let sp_type: number | undefined
  const start_time = Date.now()
  let end_time: number | '' = ''

  const record = useLoad(
    () => busy('', () => post('/api/mch/school/courseInfo', { ...place.value, type })),
    // a text counts also for somebody who has left by then, and so does a document that is not offered
    ({ goodtype, url, showdetail, lcl_id }) => {
      if (goodtype === TEXT || !url || goodtype !== FILM && !hasContent(showdetail)) setTimeout(read, LEARNT, lcl_id)
    },
  )
  const { data: course, load } = record
  const film = computed(() => course.value?.goodtype === FILM ? course.value.url : '')

  async function studyTimeSave(lcl_id = course.value?.lcl_id) {
    if (lcl_id !== undefined) await save('/api/mch/school/learningRecords', { lcl_id, sp_type, start_time, end_time, learning_time: 0 })
  }
  async function read(lcl_id: number) {
    await studyTimeSave(lcl_id)
    textsRead.value++
  }

  let stop: (() => void) | undefined
  const rest = () => stop?.()
  function play() {
    rest()
    stop = every(LEARNT, studyTimeSave)
  }
  /** A short one would never be written down. */
  function end() {
    rest()
    studyTimeSave()
  }
  const moved = (seconds: number) => void (end_time = seconds)

  const { submit: download } = useSubmit(async () => {
    const { url = '' } = course.value ?? {}
    const came = await busy('文件下载中...', () => openDocument(url))
    if (came === 'missing') toast('下载出错！')
    else if (came === 'unreadable') toast('文件打开失败！')
    else if (came === 'blocked') toast(insteadOfSaving(came)!)
    // a file that is gone would hold up a camp for good
    studyTimeSave()
  })

  /** The course as it is by now. */
  const standing = async () => (await post('/api/mch/school/courseInfo', { ...place.value, type })).data

  const { submit: collect } = useSubmit(async () => {
    if (!course.value) return
    const { is_collect, collect_id, lcl_id } = course.value
    // the course may be read anew meanwhile
    const mark = (said?: Partial<typeof course.value>) => void (course.value?.lcl_id === lcl_id && Object.assign(course.value, said))
    const turned = { is_collect: is_collect ? 0 : 1 }
    mark(turned)
    const answer = await save('/api/mch/school/coursecollect', is_collect ? { collect_id } : { sp_id: place.value.sp_id, lcl_id, course_id: place.value.id })
    if (answer.ok) {
      // not every server answers with the favourite that it has made
      mark({ ...turned, collect_id: answer.data?.collect_id ?? (is_collect ? 0 : (await standing())?.collect_id ?? 0) })
      uni.showToast({ title: is_collect ? '已取消收藏' : '收藏成功', icon: 'success' })
    }
    else {
      mark({ is_collect })
      tell(answer)
      // it may have counted all the same
      if (answer.lost) mark(await standing())
    }
  })

  onLoad((query) => {
    place.value = { id: Number(query?.id), sp_id: idOf(query?.spId), spc_id: idOf(query?.spc_id) }
    type = query?.type
    sp_type = idOf(query?.spType)
  })
  onShow(load)
  onHide(() => {
    rest()
    studyTimeSave()
  })

  return { place, record, film, play, rest, end, moved, download, collect }
}
