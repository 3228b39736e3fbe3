import type { Id } from '@contract/envelope'
import type { PlanRow } from '@contract/reports'
import { computed, ref } from 'vue'
import { confirmed } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { post } from '@/common/req/network'
import { clockText } from '@/rules/dates'

const QUARTER = 15 * 60_000

/** The appointments of a plan: today's from the book, and those that somebody adds. */
export function usePlanRows() {
  /** When the plan was begun, down to the quarter of an hour. */
  const formattedDate = clockText(new Date(Math.floor(Date.now() / QUARTER) * QUARTER))

  const service_arr = ref<PlanRow[]>([])
  const shown = computed(() => service_arr.value.filter(({ is_del }) => !is_del))

  /** The sales plans as the book has them. */
  const planned = new Map<Id, string>()
  /** What somebody has added or changed. */
  const written = computed(() => service_arr.value.filter(({ id, is_del, sale_plan }) => is_del || !id || sale_plan !== planned.get(id)))

  /** Deleted rows are kept, without a number. */
  function setIndexFun() {
    let last = 0
    for (const row of service_arr.value) row.indexNum = row.is_del ? 0 : ++last
  }

  /** What was added before the book had answered stays. */
  const { data: booked, problem, load: getNowMake } = useLoad(() => post('/api/mch/user/getTodayAppointmentList', {}), (booked) => {
    const rows = booked.map(row => ({ ...row, sale_plan: row.sale_plan.join(','), indexNum: 0 }))
    for (const { id, sale_plan } of rows) planned.set(id, sale_plan)
    service_arr.value.unshift(...rows)
    setIndexFun()
  })

  function addReservation() {
    service_arr.value.push({ id: 0, consumerName: '', consumerId: 0, s_time: formattedDate, e_time: '', product_arr: [], sale_plan: '', indexNum: 0 })
    setIndexFun()
  }

  async function delFun(row: PlanRow) {
    if (!await confirmed('是否要删除该预约')) return
    row.is_del = true
    setIndexFun()
  }

  return { service_arr, shown, booked, problem, getNowMake, addReservation, delFun, written }
}
