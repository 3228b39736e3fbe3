import type { CampSummary, CollegeHome, DocumentRow } from '@contract/college'
import { ref } from 'vue'
import { usePagedList } from '@/common/lists'
import { reason } from '@/common/loads'
import { onTry } from '@/common/lookAgain'
import { post } from '@/common/req/network'
import { stored } from '@/common/storage'

const LIMIT = 10
const BANNERS = 3
const CAMPS_SHOWN = 3

/** What the college's first page holds: groups that come with the first page of its documents, and the documents themselves. */
export function useCollege() {
  const home = ref<CollegeHome>()
  const camps = ref<CampSummary[]>([])
  /** Why it is not known which camps there are. */
  const noCamps = ref('')

  const documents = usePagedList<DocumentRow>(async (page) => {
    const is_boss = (stored.get('userinfo') || undefined)?.is_boss ?? 0
    const [answer, trains] = await Promise.all([
      post('/api/mch/school/appIndex', { banner_pos_id: BANNERS, is_boss, page, limit: LIMIT }),
      page === 1 ? post('/api/mch/school/appSpecialList', { page: 1, limit: LIMIT, type: 0 }) : undefined,
    ])
    if (!answer.ok) return answer
    return {
      rows: answer.data.tools.list,
      beside() {
        if (page > 1) return
        home.value = answer.data
        if (trains?.ok) camps.value = trains.data.slice(0, CAMPS_SHOWN)
        noCamps.value = !trains || trains.ok || camps.value.length ? '' : reason(trains)
      },
    }
  })

  onTry(() => noCamps.value && documents.reload({ keep: true }))

  return { home, camps, noCamps, documents }
}
