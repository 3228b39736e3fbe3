/*
 * Lists the activities of one kind, lets one be picked, and leads on to the page where it is added
 * to the shop. Loading the page keeps the parameters it was opened with and, by way of `isLogin`,
 * fills the list; changing the kind loads it again. `add` needs a pick and a positive answer about
 * freight before it opens the next page, and the pick is dropped only when that page reports
 * success.
 */
import type { ProductActivity } from '@contract/productActivities'
import { onLoad } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { toast } from '@/common/feedback'
import { isLogin } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { useFilter } from '@/common/loads'
import { ownShop } from '@/common/login'
import { onward } from '@/common/onward'
import { get } from '@/common/req/network'
import { askPage, openPage } from '@/common/routes'
import { choose_shopping as texts } from '@/language/freight'
import type { Side } from './sides'
import { useFreightNeeded } from './useFreightNeeded'

export const GROUP_BUY = 1
export const FLASH_SALE = 3

const ALL = 0
const SIZE = 10

/** What the platform offers to sell; one at a time is picked. */
export function useActivityPicker(side: Side) {
  /** What the pages after this one are opened with, as it came. */
  let handed: { up1?: string, up2?: string } = {}
  const picked = ref<number>()
  const hasFreight = useFreightNeeded(side)

  const { choices, follow } = useFilter({ activity_type: GROUP_BUY })
  const list = usePagedList<ProductActivity>(async (page) => {
    // `status` and `product_name` stand after the spread, so the filter cannot override them.
    const answer = await get('/api/productActivity/getList', { shop_id: ownShop(), page, limit: SIZE, ...choices.value, status: ALL, product_name: '' })
    // A failed answer is passed on as it is, so the list can tell it from an empty page.
    return answer.ok ? { rows: answer.data.list, count: answer.data.count } : answer
  }, { id: ({ activity_id }) => activity_id })
  const choose = follow(() => list.reload({ keep: true }))

  function showKind(activity_type: number) {
    // The pick belongs to the kind shown before and would otherwise be added together with the new
    // `activity_type`.
    picked.value = undefined
    void choose({ activity_type })
  }

  onLoad(({ up1, up2 } = {}) => {
    handed = { up1, up2 }
    void isLogin(() => void choose())
  })

  /** A tap while something is picked only lets go of it. */
  const tap = ({ activity_id }: ProductActivity) => picked.value = picked.value === undefined ? activity_id : undefined

  const toGoods = ({ product_id }: ProductActivity) => openPage(`${side.folder}/uploadPro`, { pageStatus: 'seePro', p_id: product_id })

  async function add() {
    // Compared with undefined, so that an id of 0 would still count as picked.
    if (picked.value === undefined) return toast(texts.pleaseChoose, 1500)
    const go = onward()
    if (await hasFreight()) go(choosePeriod)
  }

  async function choosePeriod() {
    const { up1, up2 } = handed
    const added = await askPage<boolean>(`${side.folder}/choose_freight`, { shop_id: ownShop(), pro_id: picked.value, up1, up2, ...choices.value })
    // Coming back without having added anything leaves the pick in place for another try.
    if (added) picked.value = undefined
  }

  return { list, choices, showKind, picked, tap, toGoods, add }
}
