import type { PlanCustomer, PlanItem, TargetMonth } from '@contract/plans'
import type { ServiceProduct } from '@contract/services'
import { computed, nextTick, ref } from 'vue'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { latest } from '@/common/loads'
import { ownStore } from '@/common/login'
import { onReturn } from '@/common/onReturn'
import type { Answer } from '@/common/req/answer'
import { post, save } from '@/common/req/network'
import { askPage, goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { knownUser, rememberedUser } from '@/common/userInfo'
import { openedPage } from '@/platform/pages'
import { cardTotals, missingIn, PERFORMANCE, PLAN_LISTS, planFault } from '@/rules/plans'
import { SCOPES } from '@/rules/staff'

/** Whose month is opened, and the store whose customers can be added. */
export interface PlanQuery { i?: string, user_id?: string, user_name?: string, screen_store_id?: string }

const newRow = (): PlanItem => ({ id: '', type: PERFORMANCE, product_id: '', product_name: '', amount: '', arrived_num: 0, content: '' })

/** The month of one member of staff. It is changed here alone until it is handed in as a whole. */
export function useMonthPlan() {
  const month = ref<TargetMonth>()
  const cards = computed(() => month.value?.plan_data ?? [])
  const me = ref<number>()
  let query: PlanQuery = {}
  /** As it was saved last, as far as is known here. */
  const saved = ref('[]')
  /** A plan is handed in whole, and must not delete what was saved elsewhere. */
  const { filled, renewed, saveTouched } = useTouched(readPlan, PLAN_LISTS)
  /** A card came that is to be seen once the page is there again. */
  let added = false

  function open(opened: PlanQuery) {
    query = opened
    void knownUser().then(user => me.value = user?.id ?? 0)
    try {
      month.value = JSON.parse(opened.i ?? '') as TargetMonth
      saved.value = JSON.stringify(cards.value)
      filled({ plan_data: cards.value })
    }
    catch {
      return goBack()
    }
    void takeIn()
  }

  /** A customer's record leads to her year, where the same rows can be changed. */
  onReturn(() => {
    const taken = takeIn()
    if (added) void taken.then(bringUp)
    added = false
  })

  async function readPlan(): Promise<Answer<Pick<TargetMonth, 'plan_data'>>> {
    const { id, date = '' } = month.value ?? {}
    const answer = await post('/api/mch/employee/getPerformanceTarget', { year: Number(date.slice(0, 4)), month: date, user_id: Number(query.user_id), mch_store_id: '' })
    const now = answer.ok ? answer.data.list.flatMap(({ target_data }) => target_data).find(one => one.id === id) : undefined
    if (now && month.value) month.value.target_amount = now.target_amount
    return { ...answer, data: { plan_data: now?.plan_data ?? JSON.parse(saved.value) as PlanCustomer[] } }
  }

  const readNews = latest(readPlan)

  async function takeIn() {
    const answer = await readNews()
    if (!answer?.ok || !month.value) return
    saved.value = JSON.stringify(answer.data.plan_data)
    month.value.plan_data = renewed({ plan_data: cards.value }, answer.data).plan_data
  }

  /** Whether this can only be looked at, as far as is known. */
  const foreign = computed(() => me.value !== undefined && !!month.value && !!planFault(Number(query.user_id) === me.value, month.value.date))

  /** Says why nothing can be changed here. */
  function locked(foreign?: string) {
    const fault = planFault(Number(query.user_id) === me.value, month.value?.date ?? '', foreign)
    toast(fault)
    return !!fault
  }

  const totals = computed(() => {
    const all = cards.value.map(cardTotals)
    return {
      Performance: all.reduce((total, { amounts }) => total + amounts, 0),
      consumption: all.reduce((total, { arrived_nums }) => total + arrived_nums, 0),
    }
  })

  async function addCard() {
    if (locked('仅限本人添加客户!')) return
    const page = openedPage()
    // whoever was moved since the plan was opened adds customers of the new store
    const orgId = rememberedUser()?.is_boss === SCOPES.boss ? query.screen_store_id : ownStore()
    const picked = await askPage<{ id: number, name: string }>('/pages/pagestore/clientele/list', { orgId, customerType: 'screen' })
    if (!picked) return
    cards.value.push({
      customer_id: picked.id, customer_name: picked.name, sublist: [newRow()],
      arrival_times: '', touching_plan: '', deal_point: '', resist_point: '', solution: '',
    })
    // a phone is back on the page by now
    if (openedPage() === page) bringUp()
    else added = true
  }

  /** A new card begins at the end. */
  const bringUp = () => void nextTick(() => uni.pageScrollTo({ selector: '#last', duration: 200, fail() {} }))

  async function delItem(card: PlanCustomer) {
    if (!await confirmed(`确定删除客户“${card.customer_name}”吗?`) || !month.value) return
    month.value.plan_data = cards.value.filter(one => one !== card)
  }

  async function menuAction(card: PlanCustomer, row: PlanItem) {
    if (await confirmed('确定删除此项吗?')) card.sublist = card.sublist.filter(one => one !== row)
  }

  /** What the other type does not count goes. */
  function setType(row: PlanItem, type: number) {
    row.type = type
    if (type === PERFORMANCE) row.arrived_num = 0
    else row.amount = 0
  }

  function setService(row: PlanItem, { product_id, product_name }: ServiceProduct) {
    Object.assign(row, { product_id, product_name })
  }

  const { submit: btnSumbit, pending, done } = useSubmit(async () => {
    if (!month.value || locked()) return false
    const missing = missingIn(cards.value)
    if (missing) toast(missing)
    if (missing) return false
    const { id: target_id } = month.value
    let sent: PlanCustomer[] = []
    const answer = await busy('提交中...', () => saveTouched({ plan_data: cards.value }, ({ plan_data }) => {
      sent = plan_data
      return save('/api/mch/employee/setPerformanceTargetPlan', { target_id, plan_data: plan_data.map(card => ({ ...card, ...cardTotals(card) })) })
    }))
    const isThere = ({ customer_id }: PlanCustomer) => sent.some(card => card.customer_id === customer_id) && !answer.data?.gone?.includes(customer_id)
    const gone = cards.value.filter(card => !isThere(card)).map(({ customer_name }) => customer_name)
    if (!answer.ok) tell(answer)
    else toast(gone.length ? `更新成功，${[...new Set(gone)].join('、')}已被删除，没有保存` : '更新成功!')
    return answer.ok
  }, goBack, 100)
  useUnsaved(() => JSON.stringify(cards.value) !== saved.value, () => done.value)

  return {
    month, cards, totals, open, foreign, locked, addCard, delItem, menuAction, setType, setService, btnSumbit, pending,
    addItem: ({ sublist }: PlanCustomer) => sublist.push(newRow()),
  }
}
