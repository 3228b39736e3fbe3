import type { BargainRecord } from '@contract/bargains'
import { computed, ref } from 'vue'
import { usePagedList } from '@/common/lists'
import { act } from '@/common/req/action'
import { openPage } from '@/common/routes'
import type { RowButton } from '@/rules/bargains'
import { begun, toGoods } from './useBargaining'

/** A bargain with the moment that its time counts to. */
export interface TimedBargain extends BargainRecord { end: Date }

const timed = (row: BargainRecord): TimedBargain => ({ ...row, end: new Date(Date.now() + row.leftTime * 1000) })

/** What is offered as a bargain, or the shopper's own. */
export function useBargains() {
  const own = ref(true)
  const brHeadImg = ref('')

  const list = usePagedList<TimedBargain>(async (page) => {
    if (own.value) {
      const answer = await act('bargain/mine', { page })
      return answer.ok ? { rows: answer.data.list.map(timed) } : answer
    }
    const answer = await act('bargain/index', { page })
    if (!answer.ok) return answer
    return { rows: answer.data.list.map(timed), beside: () => brHeadImg.value = answer.data.brHeadImg ?? brHeadImg.value }
  }, { id: ({ bargain_id }) => bargain_id })

  /** All of the shopper's bargains are known, and none is under way. */
  const noBargain = computed(() => own.value && list.loadingType.value === 2 && !list.rows.value.some(({ status }) => status === 1 || status === 2))

  /** The one that was opened; whoever comes back finds it as it is now, and their place. */
  let opened: TimedBargain | undefined
  let known = begun.value

  function show() {
    const row = begun.value === known ? opened : undefined
    opened = undefined
    known = begun.value
    return row ? list.renew(row) : list.reload({ keep: true })
  }

  function goGoods(row: TimedBargain) {
    opened = row
    toGoods(row, row.end)
  }

  function go(row: TimedBargain, to: NonNullable<RowButton['to']>) {
    opened = row
    const { bargain_id, order_no, sNo_id } = row
    if (to === 'order') openPage('/pages/order/order', { order_id: sNo_id, showPay: true })
    else if (to === 'confirmation') openPage('/pagesA/bargain/bargainDetailsr', { order_no })
    else openPage('/pagesA/bargain/bargainIng', { bargain_id, order_no: order_no || undefined })
  }

  return { list, own, brHeadImg, noBargain, show, goGoods, go }
}
