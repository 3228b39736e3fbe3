/*
 * Asks the server for an editor link to one entry, then either shows its address or opens the
 * app's editor page with its key. Both ways run through the same `submit`, so they share one
 * `pending`, and a failed answer goes to `tell` without changing `url` or `showLink`.
 */
import type { GuideItem } from '@contract/guides'
import { ref } from 'vue'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { save } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { useSubmit } from '@/common/submits'

/** The text of a guide's entry is written on a computer, whose address is shown, or in the app's own editor. */
export function useWriting() {
  const url = ref('')
  const showLink = ref(false)

  const { submit, pending } = useSubmit(async (item: GuideItem, then: (link: { url: string, key: string }) => void) => {
    const go = onward()
    const answer = await busy('', () => save('/api/mch/user/getItemEditorLink', { item_id: item.id }))
    if (answer.ok) go(() => then(answer.data))
    else tell(answer)
  })

  const btnEditUrl = (item: GuideItem, shown?: () => void) => submit(item, (link) => {
    url.value = link.url
    showLink.value = true
    // Called last, so that whoever listens finds the address and `showLink` already set.
    shown?.()
  })

  const btnEditText = (item: GuideItem) => submit(item, ({ key }) => openPage('/pagesC/knowledge/editEditPage', { key, id: item.id, name: item.name }))

  return { url, showLink, pending, btnEditUrl, btnEditText }
}
