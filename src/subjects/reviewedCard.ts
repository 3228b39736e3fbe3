import type { CardReview } from '@contract/cards'
import { ref, type Ref } from 'vue'
import { usePagedList } from '@/common/lists'
import { reason } from '@/common/loads'
import type { Answer } from '@/common/req/answer'

/** A card of a store or of its staff comes and goes with what customers say about it, and stands alone where that did not load. */
export function useReviewedCard<Card>(read: () => Promise<Answer<Card>>, ask: (page: number) => Promise<Answer<CardReview[]> & { total?: number }>) {
  const card = ref() as Ref<Card | undefined>
  /** Why nothing is there that customers say. */
  const unheard = ref('')

  const list = usePagedList<CardReview>(async (page) => {
    const [info, comments] = await Promise.all([page === 1 ? read() : undefined, ask(page)])
    if (info && !info.ok) return info
    if (!comments.ok && (!info || card.value)) return comments
    return {
      rows: comments.ok ? comments.data : [],
      count: comments.total,
      beside() {
        card.value = info?.data ?? card.value
        unheard.value = comments.ok ? '' : reason(comments)
      },
    }
  })

  return { ...list, card, unheard }
}
