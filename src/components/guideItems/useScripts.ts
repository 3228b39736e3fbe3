import type { GuideItem } from '@contract/guides'
import { ref } from 'vue'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'

interface Draft {
  text: string
  /** Its field is open; a text that was given up is only shown. */
  open: boolean
  /** It was written in, and that is not on its way. */
  typed?: boolean
}

/** Scripts that are being rewritten, by entry: a load, another tab, or a neighbour's save leaves them alone. */
export function useScripts(saved: () => unknown) {
  const drafts = ref<Record<number, Draft>>({})

  const textOf = ({ id, content }: GuideItem) => drafts.value[id]?.text ?? content
  const editing = ({ id }: GuideItem) => !!drafts.value[id]?.open

  function changeTxt(item: GuideItem) {
    drafts.value[item.id] = { text: textOf(item), open: true }
  }

  function write({ id }: GuideItem, text: string) {
    drafts.value[id] = { text, open: true, typed: true }
  }

  useUnsaved(() => Object.values(drafts.value).some(({ open, typed }) => open && typed))

  function closeTxt(item: GuideItem) {
    drafts.value[item.id] = { text: textOf(item), open: false }
  }

  /** Texts that were given up last until the entries are there anew. */
  function forgetClosed() {
    drafts.value = Object.fromEntries(Object.entries(drafts.value).filter(([, { open }]) => open))
  }

  const { submit: saveTxt, pending } = useRowSubmit(({ id }: GuideItem) => id, async (item) => {
    const content = textOf(item)
    const draft = drafts.value[item.id]
    if (draft) draft.typed = false
    const answer = await busy('', () => save('/api/mch/user/submitCustomItem', { item_id: item.id, content, name: '' }))
    if (!answer.ok) {
      if (draft) draft.typed = true
      tell(answer)
      return
    }
    // what was typed since is still to be saved
    if (textOf(item) === content) closeTxt(item)
    await saved()
  })

  return { textOf, editing, changeTxt, write, closeTxt, forgetClosed, saveTxt, pending }
}
