import type { CustomersApi, Funnel, FunnelPeriod } from '@contract/customers'
import type { Nothing } from '@contract/envelope'
import { computed } from 'vue'
import type { StoreChoice } from '@/subjects/stores'
import { toast } from '@/common/feedback'
import { isFinal, reason, useFilter, useLoad } from '@/common/loads'
import { onTry } from '@/common/lookAgain'
import type { Answer } from '@/common/req/answer'
import { get, post } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { addMonths, monthText } from '@/rules/dates'

export const PERIODS: { value: FunnelPeriod, label: string, months: number }[] = [
  { value: 'this_month', label: '本月', months: 0 },
  { value: 'last_month', label: '上月', months: -1 },
  { value: 'next_month', label: '下月', months: 1 },
]

/** What one answer has brought, or why it did not. */
interface Part<Data> { data?: Data, problem?: string }

interface Figures {
  store: number
  period: FunnelPeriod
  numbers: Part<CustomersApi['/api/mch/user/myCustomerNumber']['data']>
  funnel: Part<Funnel | Nothing>
}

/** One that did not arrive leaves what was there before, where that was about the same; one that was refused for good does not. */
const partOf = <Data>(answer: Answer<Data>, before?: Part<Data>): Part<Data> => answer.ok ? { data: answer.data } : before?.data && !isFinal(answer) ? before : { problem: reason(answer) }

/** Four tiles each stand for a grade and for a state of customers, the others for how often these came. */
const TILES = ['B', 'A', 'C'] as const

/** A store's customers in figures, and where each of them leads. */
export function useCustomerHome() {
  const { choices, follow } = useFilter({ store: undefined as StoreChoice | undefined, period: PERIODS[0] })

  const record = useLoad(async (): Promise<Answer<Figures>> => {
    const store = choices.value.store?.value ?? 0
    const period = choices.value.period.value
    const [numbers, funnel] = await Promise.all([
      get('/api/mch/user/myCustomerNumber', { store_id: store }),
      post('/api/mch/mchStore/getMchCustomerDataStatic', { date_type: period, mch_store_id: store }),
    ])
    const { value: shown } = record.data
    const before = shown?.store === store ? shown : undefined
    return {
      ...numbers.ok ? numbers : funnel,
      data: { store, period, numbers: partOf(numbers, before?.numbers), funnel: partOf(funnel, before?.period === period ? before.funnel : undefined) },
    }
  })

  const { data: figures, load } = record
  const choose = follow(load)
  onTry(() => (figures.value?.numbers.problem || figures.value?.funnel.problem) && choose())

  const numbers = computed(() => figures.value?.numbers.data)
  const tiles = computed(() => numbers.value ? [...numbers.value.user_business_list, ...numbers.value.arrival_times_list] : [])
  /** Nothing for a store that has no figures. */
  const funnel = computed(() => {
    const { data } = figures.value?.funnel ?? {}
    return data && 'top' in data ? data : undefined
  })

  const openList = (choice: Partial<Record<'A' | 'B' | 'C' | 'D' | 'E', string | number>> = {}) =>
    openPage('/pages/pagestore/clientele/list', { orgId: choices.value.store?.value, ...choice })

  function openTile(at: number) {
    const group = Math.min(Math.floor(at / 4), 2)
    openList({ [TILES[group]]: at - group * 4 + 1 })
  }

  function openPlan() {
    const now = new Date()
    const time = monthText(addMonths(now, choices.value.period.months))
    openPage('/pages/pagestore/monthly/index', { mch_store_id: choices.value.store?.value, time })
  }

  function openPaid() {
    const { value } = choices.value.period
    if (value === 'next_month') toast('有效买单只能查看本月或上月的哦')
    else openList({ E: value })
  }

  /** The funnel from top to bottom, and what to do at each stage. */
  const stages = computed(() => funnel.value && [
    { ...funnel.value.line_01, action: '设定', open: openPlan },
    { ...funnel.value.line_02, action: '铺垫', open: () => openList({ D: 3 }) },
    { ...funnel.value.line_03, action: '查看', open: () => openList({ D: 4 }) },
    { ...funnel.value.line_04, action: '邀约', open: openPaid },
    { ...funnel.value.line_05, action: '跟进', open: () => openList({ D: 5 }) },
  ])

  return { choices, choose, record, figures, load, numbers, tiles, funnel, stages, openList, openTile }
}
