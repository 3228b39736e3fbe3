import type { GuideItem, GuideSection, TaskGuide } from '@contract/guides'
import { computed, ref } from 'vue'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import type { Answer } from '@/common/req/answer'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'

/** Asks for a guide as it is by now, also for a save. */
export type ReadGuide = (forSave: boolean) => Promise<Answer<TaskGuide>>

interface Draft {
  item: GuideItem
  /** Where it stands among the scripts of its kind. */
  place: { type?: number, at: number }
  text: string
  /** Its field is open; a text that was given up is only shown. */
  open: boolean
  /** Saves it over the text as it is by now. */
  saveTouched: ReturnType<typeof useTouched<Pick<GuideItem, 'content'>>>['saveTouched']
}

/** Something in it is not saved. */
const isWritten = ({ open, text, item }: Draft) => open && text !== item.content

/** Scripts that are being rewritten, by entry: a load, another tab, or a neighbour's save leaves them alone. `read` gives what brings the guide that shows. */
export function useScripts(section: () => GuideSection | undefined, read: () => ReadGuide, saved: () => unknown) {
  function keeper({ id, content }: GuideItem) {
    // another guide may show by the time it is saved
    const readOwn = read()
    const entryIn = ({ item_data }: TaskGuide) => item_data.flatMap(({ item_list }) => item_list).find(one => one.id === id)
    const touched = useTouched<Pick<GuideItem, 'content'>>(async () => recordIn(await readOwn(true), entryIn), { content: '\n' })
    touched.filled({ content })
    return touched
  }

  const drafts = ref<Record<number, Draft>>({})

  const textOf = ({ id, content }: GuideItem) => drafts.value[id]?.text ?? content
  const editing = ({ id }: GuideItem) => !!drafts.value[id]?.open

  /** One that a colleague has taken out stays as long as somebody writes in it. */
  const items = computed(() => {
    const { type, item_list = [] } = section() ?? {}
    const list = [...item_list]
    for (const { item, place } of Object.values(drafts.value).filter(isWritten)) {
      if (place.type === type && !list.some(({ id }) => id === item.id)) list.splice(place.at, 0, item)
    }
    return list
  })

  function draft(item: GuideItem, change: Pick<Draft, 'open'> & Partial<Draft>) {
    const { saveTouched, place } = drafts.value[item.id] ?? { ...keeper(item), place: { type: section()?.type, at: items.value.findIndex(({ id }) => id === item.id) } }
    drafts.value[item.id] = { item, place, text: textOf(item), saveTouched, ...change }
  }

  const changeTxt = (item: GuideItem) => draft(item, { open: true })
  const write = (item: GuideItem, text: string) => draft(item, { text, open: true })

  useUnsaved(() => Object.values(drafts.value).some(isWritten))

  const closeTxt = (item: GuideItem) => draft(item, { open: false })

  /** Texts that were given up last until the entries are there anew. */
  function forgetClosed() {
    drafts.value = Object.fromEntries(Object.entries(drafts.value).filter(([, { open }]) => open))
  }

  const { submit: saveTxt, pending } = useRowSubmit(({ id }: GuideItem) => id, async (item) => {
    const content = textOf(item)
    const { saveTouched } = drafts.value[item.id]
    const answer = await busy('', () => saveTouched({ content }, whole => save('/api/mch/user/submitCustomItem', { item_id: item.id, content: whole.content, name: '' })))
    if (!answer.ok) {
      tell(answer)
      return
    }
    // what was typed since is still to be saved
    if (textOf(item) === content) closeTxt(item)
    await saved()
  })

  return { items, textOf, editing, changeTxt, write, closeTxt, forgetClosed, saveTxt, pending }
}
