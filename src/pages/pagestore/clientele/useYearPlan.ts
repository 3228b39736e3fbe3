import type { CustomerPlanMonth, CustomerPlanRow } from '@contract/plans'
import type { ServiceProduct } from '@contract/services'
import { computed, reactive, ref, watch } from 'vue'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useFilter, useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { useRowSubmit, useSubmit } from '@/common/submits'
import { recordIn, useTouchedRows } from '@/common/touched'
import { knownUser } from '@/common/userInfo'
import { PERFORMANCE, planFault } from '@/rules/plans'

/** What of a plan row is typed or chosen here. */
export type PlanForm = Pick<CustomerPlanRow, 'type' | 'product_id' | 'product_name' | 'amount' | 'arrived_num'>

const NOTHING = { product_id: '' as const, product_name: '', amount: 0 }

/** A typed number is a text. */
const textOf = (rows?: CustomerPlanRow[]) => JSON.stringify(rows, (_, value) => typeof value === 'number' ? String(value) : value)

/** A customer's year, and the month of it that is being planned. */
export function useYearPlan(customer_id: () => number) {
  const { choices, follow } = useFilter({ year: new Date().getFullYear() })
  const ask = (forSave = false) => post('/api/mch/customer/getCustomerPerformancePlan', { year: choices.value.year, month: '', customer_id: customer_id() }, forSave)
  const plan = useLoad(() => ask())
  const { load } = plan

  /** A copy: what is typed counts once it is saved. */
  const month = ref<{ date: string, rows: CustomerPlanRow[] }>()
  const openMonth = (data?: { list: CustomerPlanMonth[] }) => data?.list.find(({ date }) => date === month.value?.date)
  /** The rows of the open month that are there when it is saved: one that has gone takes no change. */
  let there: CustomerPlanRow[] = []
  const { filled, renewed, saveTouched } = useTouchedRows(
    async () => recordIn(await ask(true), (data) => {
      const saved = openMonth(data)?.target_arr
      there = saved ?? []
      return saved
    }),
    ({ id }) => id,
  )
  const adding = ref(false)
  const form = reactive<PlanForm>({ ...NOTHING, type: PERFORMANCE, arrived_num: 0 })

  /** The box opens empty, but for the type and the number of visits that were entered last. */
  function add() {
    Object.assign(form, NOTHING)
    adding.value = true
  }

  const me = ref(0)
  void knownUser().then(user => me.value = user?.id ?? 0)
  const isOwn = ({ user_id }: CustomerPlanRow) => user_id === me.value

  function btnEditPerformance({ date, target_arr }: CustomerPlanMonth) {
    const fault = planFault(true, date)
    if (fault) return toast(fault)
    month.value = { date, rows: target_arr.map(row => ({ ...row })) }
    filled(target_arr)
  }

  /** The open month holds what is not saved yet; its rows may be read anew meanwhile. */
  const typed = computed(() => !!month.value && textOf(month.value.rows) !== textOf(openMonth(plan.data.value)?.target_arr))

  /** The rows of the open month as they are saved now; what was typed into them stays. */
  watch(plan.data, (data) => {
    const saved = openMonth(data)
    if (month.value && saved) month.value.rows = renewed(month.value.rows, saved.target_arr)
  })

  const { submit: changeNowMonthData, pending: saving } = useSubmit(async () => {
    const { date, rows } = month.value ?? { date: '', rows: [] }
    const answer = await busy('更新中...', () => saveTouched(rows, whole => save('/api/mch/customer/editCustomerPerformancePlan', { target_arr: whole.filter(row => isOwn(row) && there.some(({ id }) => id === row.id)), customer_id: customer_id(), date })))
    if (!answer.ok) return tell(answer)
    toast('更新成功!')
    month.value = undefined
    void load()
  })

  const { submit: btnEditAmounts, pending } = useSubmit(async () => {
    const answer = await busy('', () => save('/api/mch/customer/addCustomerPerformancePlan', { customer_id: customer_id(), date: month.value?.date ?? '', plan_info: { ...form } }))
    if (!answer.ok) return tell(answer)
    toast('添加成功!')
    adding.value = false
    await load()
  })

  const { submit: tableDel } = useRowSubmit(({ id }: CustomerPlanRow) => id, async (row) => {
    if (!await confirmed('确认删除本条数据？')) return
    const answer = await busy('', () => save('/api/mch/customer/delCustomerPerformancePlan', { id: row.id }))
    if (!answer.ok) return tell(answer)
    if (month.value) month.value.rows = month.value.rows.filter(({ id }) => id !== row.id)
    toast('删除成功')
    await load()
  })

  /** The measure of the other type is hidden from now on, and does not count. */
  function setType(of: PlanForm, type: number) {
    of.type = type
    if (type === PERFORMANCE) of.arrived_num = 0
    else of.amount = 0
  }

  const setService = (of: PlanForm, { product_id, product_name }: ServiceProduct) => void Object.assign(of, { product_id, product_name })

  return {
    choices, choose: follow(load), plan, load, month, adding, add, form, isOwn,
    btnEditPerformance, typed, changeNowMonthData, saving, btnEditAmounts, pending, tableDel, setType, setService,
  }
}
