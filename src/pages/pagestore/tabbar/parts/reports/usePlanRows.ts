import type { Id } from '@contract/envelope'
import type { PlanRow } from '@contract/reports'
import { computed, ref } from 'vue'
import { confirmed } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { post } from '@/common/req/network'
import { today } from '@/common/today'
import { clockText } from '@/rules/dates'

const QUARTER = 15 * 60_000
const thisQuarter = () => clockText(new Date(Math.floor(Date.now() / QUARTER) * QUARTER))

/** The appointments of a plan: today's from the book, and those that somebody adds. */
export function usePlanRows() {
  /** When the plan was begun, down to the quarter of an hour. */
  let formattedDate = thisQuarter()

  const service_arr = ref<PlanRow[]>([])
  const shown = computed(() => service_arr.value.filter(({ is_del }) => !is_del))

  /** The sales plans as the book has them. */
  const planned = new Map<Id, string>()
  /** What somebody has added or changed. */
  const written = computed(() => service_arr.value.filter(({ id, is_del, sale_plan }) => is_del || !id || sale_plan !== planned.get(id)))

  /** The day whose appointments stand here, and the one that was asked for last. */
  let day = today.value
  let asked = day

  /** Deleted rows are kept, without a number. */
  function setIndexFun() {
    let last = 0
    for (const row of service_arr.value) row.indexNum = row.is_del ? 0 : ++last
  }

  /** What was added stays. */
  const { data: booked, problem, load: getNowMake } = useLoad(() => {
    asked = today.value
    return post('/api/mch/user/getTodayAppointmentList', {})
  }, (booked) => {
    day = asked
    const rows = booked.map(row => ({ ...row, sale_plan: row.sale_plan.join(','), indexNum: 0 }))
    for (const { id, sale_plan } of rows) planned.set(id, sale_plan)
    service_arr.value = [...rows, ...service_arr.value.filter(({ id }) => !id)]
    setIndexFun()
  })

  const isToday = () => !booked.value || day === today.value

  /** On a new day its appointments take the place of yesterday's. Completes with whether they stand here. */
  async function moveOn() {
    if (isToday()) return true
    if (written.value.some(({ id }) => id) && !await confirmed('新的一天开始了，今日预约要换成今天的。昨天的预约里填写的内容会清除，确定更换吗？', { yes: '更换', no: '保留' })) return false
    formattedDate = thisQuarter()
    return !!await getNowMake()
  }

  function addReservation() {
    service_arr.value.push({ id: 0, consumerName: '', consumerId: 0, s_time: formattedDate, e_time: '', product_arr: [], sale_plan: '', indexNum: 0 })
    setIndexFun()
  }

  async function delFun(row: PlanRow) {
    if (!await confirmed('是否要删除该预约')) return
    row.is_del = true
    setIndexFun()
  }

  return { service_arr, shown, booked, problem, getNowMake, isToday, moveOn, addReservation, delFun, written }
}
