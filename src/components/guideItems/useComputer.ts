import { ref } from 'vue'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { get, save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'

/** A new text that is also written on a computer. `here` reads it as it stands on this phone, `bring` puts the computer's in its place. */
export function useComputer(here: () => string | Promise<string>, bring: (content: string, key: string) => void) {
  const link = ref({ url: '', key: '' })
  const shown = ref(false)
  /** The text as the computer got it. */
  let given = ''
  /** What it has brought last, and what stood here before. */
  let brought = ''
  let before = ''

  const { submit: begin, pending: linking } = useSubmit(async () => {
    const go = onward()
    // what is being written on a computer is found under its first link alone
    if (!link.value.key) {
      const content = await here()
      const answer = await busy('', () => save('/api/mch/school/genEditorLink', { content }))
      if (!answer.ok) {
        tell(answer)
        return
      }
      given = content
      link.value = answer.data
    }
    go(() => shown.value = true)
  })

  const { submit: fetch, pending: fetching } = useSubmit(async () => {
    const { key } = link.value
    const answer = await busy('', () => get('/api/mch/school/getEditorContent', { key }))
    if (!answer.ok) {
      tell(answer)
      return
    }
    const { content } = answer.data
    const now = await here()
    // nothing written there replaces nothing here
    if (!content || content === given || content === now) {
      toast('电脑端还没有填写新内容')
      return
    }
    if (![given, brought].includes(now) && !await confirmed('手机上的内容也改过，确定用电脑端的内容替换吗？', { yes: '替换' })) return
    shown.value = false
    brought = content
    before = now
    bring(content, key)
  })

  /** Before the text is saved: whether it is whole, or somebody leaves out what the computer has. */
  async function whole() {
    const { key } = link.value
    if (!key) return true
    const { ok, data } = await busy('', () => get('/api/mch/school/getEditorContent', { key }))
    const now = await here()
    const taken = now === before ? '' : brought
    return ok && ['', given, now, taken].includes(data.content) || confirmed('电脑端可能还有没同步到本地的内容，确定不带上它提交吗？', { yes: '直接提交' })
  }

  function forget() {
    link.value = { url: '', key: '' }
    shown.value = false
  }

  return { link, shown, linking, fetching, begin, fetch, whole, forget }
}
