import type { CustomersApi, Funnel, FunnelPeriod } from '@contract/customers'
import { computed } from 'vue'
import type { StoreChoice } from '@/subjects/stores'
import { toast } from '@/common/feedback'
import { useFilter, useLoad } from '@/common/loads'
import type { Answer } from '@/common/req/answer'
import { get, post } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { addMonths, dayText } from '@/rules/dates'

export const PERIODS: { value: FunnelPeriod, label: string, months: number }[] = [
  { value: 'this_month', label: '本月', months: 0 },
  { value: 'last_month', label: '上月', months: -1 },
  { value: 'next_month', label: '下月', months: 1 },
]

interface Figures {
  numbers: CustomersApi['/api/mch/user/myCustomerNumber']['data']
  funnel?: Funnel
}

/** Four tiles each stand for a grade and for a state of customers, the others for how often these came. */
const TILES = ['B', 'A', 'C'] as const

/** A store's customers in figures, and where each of them leads. */
export function useCustomerHome() {
  const { choices, follow } = useFilter({ store: undefined as StoreChoice | undefined, period: PERIODS[0] })

  const { data: figures, problem, load } = useLoad(async (): Promise<Answer<Figures>> => {
    const id = choices.value.store?.value ?? 0
    const [numbers, funnel] = await Promise.all([
      get('/api/mch/user/myCustomerNumber', { store_id: id }),
      post('/api/mch/mchStore/getMchCustomerDataStatic', { date_type: choices.value.period.value, mch_store_id: id }),
    ])
    if (!numbers.ok || !funnel.ok) return { ...numbers.ok ? funnel : numbers, data: undefined as never }
    return { ...numbers, data: { numbers: numbers.data, funnel: 'top' in funnel.data ? funnel.data : undefined } }
  })

  const tiles = computed(() => figures.value ? [...figures.value.numbers.user_business_list, ...figures.value.numbers.arrival_times_list] : [])

  const openList = (choice: Partial<Record<'A' | 'B' | 'C' | 'D' | 'E', string | number>> = {}) =>
    openPage('/pages/pagestore/clientele/list', { orgId: choices.value.store?.value, ...choice })

  function openTile(at: number) {
    const group = Math.min(Math.floor(at / 4), 2)
    openList({ [TILES[group]]: at - group * 4 + 1 })
  }

  function openPlan() {
    const now = new Date()
    const time = dayText(addMonths(now, choices.value.period.months)).slice(0, 7)
    openPage('/pages/pagestore/monthly/index', { mch_store_id: choices.value.store?.value, time })
  }

  function openPaid() {
    const { value } = choices.value.period
    if (value === 'next_month') toast('有效买单只能查看本月或上月的哦')
    else openList({ E: value })
  }

  /** The funnel from top to bottom, and what to do at each stage. */
  const stages = computed(() => {
    const { funnel } = figures.value ?? {}
    return funnel && [
      { ...funnel.line_01, action: '设定', open: openPlan },
      { ...funnel.line_02, action: '铺垫', open: () => openList({ D: 3 }) },
      { ...funnel.line_03, action: '查看', open: () => openList({ D: 4 }) },
      { ...funnel.line_04, action: '邀约', open: openPaid },
      { ...funnel.line_05, action: '跟进', open: () => openList({ D: 5 }) },
    ]
  })

  return { choices, choose: follow(load), figures, problem, load, tiles, stages, openList, openTile }
}
