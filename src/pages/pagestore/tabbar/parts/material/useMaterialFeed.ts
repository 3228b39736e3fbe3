import type { Id } from '@contract/envelope'
import type { MaterialItem } from '@contract/materials'
import { ref } from 'vue'
import { busy } from '@/common/feedback'
import { usePagedList } from '@/common/lists'
import { useFilter } from '@/common/loads'
import { get, post } from '@/common/req/network'

const LIMIT = 10

interface Choices {
  /** "favourite", or nothing: "{}" until something was chosen. */
  type: string
  label_id: Id | ''
  /** A shuffle was asked for: its list does not grow. */
  suspension: boolean
}

/** The material of the library: all of it, what a label or a search leaves, the favourites, or a shuffle. */
export function useMaterialFeed() {
  const { choices, follow } = useFilter<Choices>({ type: '{}', label_id: '', suspension: false })
  const words = ref('')
  let random = false

  const list = usePagedList<MaterialItem>(async (page, search) => {
    const { suspension, ...wanted } = choices.value
    const answer = random && suspension
      ? await post('/api/mch/media/random', {})
      : await get('/api/mch/media/appUpdateData', { page, limit: LIMIT, search, ...wanted })
    return answer.ok ? { rows: answer.data, count: suspension ? answer.data.length : undefined, once: suspension } : answer
  }, { id: ({ mc_id }) => mc_id, gone: ({ star_status }) => choices.value.type === 'favourite' && !star_status, words })

  const load = follow(() => busy('加载中...', () => list.begin('.start')))

  function restart(change: Partial<Choices> = {}) {
    random = false
    return load(change)
  }

  /** A label or a search leaves the favourites. */
  function narrow(change: Partial<Choices> = {}) {
    const { type } = choices.value
    return restart({ type: type === 'favourite' ? '' : type, suspension: false, ...change })
  }

  function shuffle() {
    random = true
    return load({ type: '', suspension: true })
  }

  return { list, choices, words, restart, narrow, shuffle }
}
