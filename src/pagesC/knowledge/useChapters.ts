/*
 * Edits the chapters of one channel or camp in memory and saves them in one go. The page's query
 * names the owner, the chapters come from what a list page handed over, and these become the
 * starting point that a save is compared with. Courses to choose from load separately.
 */
import type { Id } from '@contract/envelope'
import type { ChapterDraft, ManagedCamp, ManagedChannel } from '@contract/teaching'
import { onLoad } from '@dcloudio/uni-app'
import { computed, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import type { Answer } from '@/common/req/answer'
import { post } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { recordIn, useTouchedRows } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { wholeList } from '@/common/wholeList'
import { chaptersOf, handedOver, type ChapterKind } from './handedChapters'

interface Calls {
  /** The channels, or camps, with their chapters. */
  list: (page: number, limit: number) => Promise<Answer<{ list: (ManagedChannel | ManagedCamp)[] }>>
  send: (id: Id, chapter: ChapterDraft[]) => Promise<Answer<string>>
}

/** The chapters of a channel, or the stages of a camp. They change here alone until they are saved together. */
export function useChapters(kind: ChapterKind, { list, send }: Calls) {
  const chapters = ref<ChapterDraft[]>()
  // The owner's id, set in `onLoad`; loading and saving read it later.
  let sp_id = 0

  // The chapters as the server has them now are found by walking the whole list for the row with
  // this id. Chapters not yet saved have no id and share the key 0.
  const { filled, saveTouched } = useTouchedRows(
    async () => recordIn(await wholeList(list, ({ list }) => list, ({ id }) => id), ({ list }) => list.filter(({ id }) => id === sp_id).map(chaptersOf)[0]),
    ({ id }) => id ?? 0,
    { list: ({ list_id }) => list_id, ids: id => id },
  )

  const { data: courses, problem, load } = useLoad(() => post('/api/mch/school/CourseListSelect', {}))
  const options = computed(() => courses.value?.list.map(({ id, name }) => ({ value: id, label: name })) ?? [])

  /** Whether there are courses to choose from. */
  async function offer() {
    // Loads again if the courses have not arrived, so a failed first load gets another try here.
    if (!courses.value) await busy('', load)
    if (!options.value.length) toast(problem.value || '还没有课程，请先添加课程')
    return options.value.length > 0
  }

  const add = (title: string) => void chapters.value?.push({ id: undefined, title, sp_id, ids: [], list: [] })
  const remove = (at: number) => void chapters.value?.splice(at, 1)

  // `ids` is rebuilt from `list`, because edits may leave it behind: courses 5 and 8 in `list`
  // send [5, 8]. Running it twice gives the same result.
  const sentAs = (chapter: ChapterDraft): ChapterDraft => ({ ...chapter, ids: chapter.list.map(({ list_id }) => list_id), ...kind === 'camp' ? { time_limit: 0 } : {} })

  const { submit, pending, done } = useSubmit(async () => {
    const { value: all } = chapters
    // Without handed-over chapters there is nothing to save, and an empty list must not be sent in
    // their place.
    if (!all) return false
    // `sentAs` runs again on what `saveTouched` passes on, so that `ids` matches the `list` really
    // sent.
    const answer = await busy('提交中', () => saveTouched(all.map(sentAs), known => send(sp_id, known.map(sentAs))))
    if (answer.ok) toast(answer.data)
    else tell(answer)
    return answer.ok
  }, goBack, 1000)
  const begin = useUnsaved(() => chapters.value, () => done.value)

  onLoad((query) => {
    sp_id = Number(query?.sp_id)
    // The hand-over is emptied by this read, so it can't be repeated for the same visit.
    chapters.value = handedOver(kind, sp_id)
    filled(chapters.value ?? [])
    begin()
    void load()
  })

  return { chapters, options, offer, add, remove, submit, pending }
}
