import type { PromotedProduct, Remark } from '@contract/promotedGoods'
import { computed, ref } from 'vue'
import { toast } from '@/common/feedback'
import { loggedIn, tell } from '@/common/gate'
import { get, post, save } from '@/common/req/network'
import { useUnsaved } from '@/common/unsaved'
import { pack, t } from '@/language/pack'

const texts = pack({ commented: t('评论成功', 'Sent') })

/** What people say about goods on offer, and that somebody looked at them. Nothing is known before the goods are there. */
export function useRemarks(newParams: () => PromotedProduct | undefined) {
  const listData = ref<Remark[]>([])
  /** A list of its own for what lets them roll by: that uses it up. */
  const rolling = computed(() => [...listData.value])
  /** What is being typed: a refused text is there again. */
  const typed = ref('')
  const sending = ref('')
  useUnsaved(() => typed.value || sending.value)
  /** The foot of the page makes room for the keyboard. */
  const tabbarShow = ref(true)

  async function commentList() {
    const about = newParams()
    const answer = about && await get('/api/product/commentList', about)
    if (answer?.ok) listData.value = answer.data
  }

  let visited = false

  /** The goods have come, or come anew. */
  function opened() {
    const about = newParams()
    if (about && !visited) void post('/api/product/visit', about)
    visited ||= !!about
    void commentList()
  }

  async function commitValue(comment: string) {
    const about = newParams()
    sending.value = comment
    const answer = about && await loggedIn() ? await save('/api/product/addComment', { ...about, comment }) : undefined
    sending.value = ''
    if (answer?.ok) {
      toast(texts.commented)
      return commentList()
    }
    typed.value ||= comment
    if (answer) tell(answer)
  }

  return { listData, rolling, typed, tabbarShow, opened, commitValue }
}
