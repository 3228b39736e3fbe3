/*
 * Holds the state of a page that browses channels. A menu supplies the channels, the chosen id
 * decides which channel's info is loaded, and an opened chapter switches from that info to a paged
 * list of courses. `start` sets the type, loads the menu and settles which channel is chosen.
 */
import type { ChannelChapter, ChannelCourse } from '@contract/college'
import { computed, ref } from 'vue'
import { channelsOf, courseKey } from '@/subjects/courses'
import { usePagedList } from '@/common/lists'
import { useFilter, useLoad } from '@/common/loads'
import { post } from '@/common/req/network'

const LIMIT = 15

/** The channels of a type, or all. One is chosen, and of it all chapters with the first of their courses, or one chapter. */
export function useChannels() {
  // A plain variable, read when the menu request is made, so `start` has to set it before
  // `loadMenu`.
  let channel_type: number | null = null
  const { data: menu, problem: noMenu, load: loadMenu } = useLoad(() => channelsOf(channel_type))

  const { choices, follow } = useFilter({ id: 0 })
  /** Nothing while all are shown. */
  const chapter = ref<ChannelChapter>()
  // Loaded info closes the open chapter, which belonged to the info before it.
  const { data: info, problem: noInfo, load } = useLoad(() => post('/api/mch/school/categoryInfo', { id: choices.value.id }), () => chapter.value = undefined)
  const chapters = computed(() => info.value?.chapter.filter(({ ids }) => ids.length) ?? [])

  const courses = usePagedList<ChannelCourse>(async (page) => {
    const { id: spc_id = 0, sp_id = 0 } = chapter.value ?? {}
    const answer = await post('/api/mch/school/course', { page, limit: LIMIT, spc_id, sp_id })
    return answer.ok ? { rows: answer.data.list, count: answer.data.dataCount } : answer
  }, { id: courseKey })

  const choose = follow(load)

  function openChapter(chosen?: ChannelChapter) {
    // Also returns when no chapter is open and none is passed, as both ids are undefined.
    if (chosen?.id === chapter.value?.id) return
    chapter.value = chosen
    if (chosen) void courses.reload()
  }

  /** Opens the channel that is asked for, or the first one. */
  async function start(type: number | null, id: number) {
    channel_type = type
    // A choice already made wins over the id passed in; if both are 0, no channel is loaded until
    // the menu is there.
    const wanted = choices.value.id || id
    const [known] = await Promise.all([loadMenu(), wanted && choose({ id: wanted })])
    const { list = [] } = menu.value ?? {}
    // With channels 4 and 9 in the menu and 7 chosen, 4 is opened. Without a loaded menu the
    // choice stays, since nothing shows it to be wrong.
    if (known && list.length && !list.some(channel => channel.id === choices.value.id)) await choose({ id: list[0].id })
  }

  // A failed menu comes first; the channel's own problem counts only if the menu has channels.
  const problem = computed(() => noMenu.value || (menu.value?.list.length ? noInfo.value : ''))
  const count = computed(() => chapter.value ? courses.count.value : info.value?.dataCount)

  return { menu, choices, info, chapters, chapter, courses, count, problem, start, choose, openChapter }
}
