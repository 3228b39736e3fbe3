/*
 * Loads one shop and fills a single paged list with what the current tab asks for, goods or
 * classes. The shop, goods and class requests read shop_id when they run, so it has to be set
 * before open. A tapped tab goes through changeTab, which begins the list again, and the returned
 * goods and classes are picked out of the same rows.
 */
import type { GoodsCoupon } from '@contract/goods'
import type { GoodsClass, ShopGoods } from '@contract/shops'
import { computed, ref } from 'vue'
import { useReceipt } from '@/subjects/coupons'
import { loggedIn, tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { useFilter, useLoad } from '@/common/loads'
import { act, commit } from '@/common/req/action'
import { sharedPage } from '@/common/sharedPages'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'

const RECOMMENDED = 1
const ALL_GOODS = 2
const CLASSES = 3

type Row = ShopGoods | GoodsClass
const isClass = (row: Row): row is GoodsClass => 'cid' in row

/** One shop: its head, its coupons, and what the chosen tab shows. */
export function useShopFront() {
  const shop_id = ref('')
  const { choices, follow } = useFilter({ tabThree: RECOMMENDED })

  const record = useLoad(() => act('store/index', { shop_id: shop_id.value, longitude: stored.get('longitude'), latitude: stored.get('latitude') }))
  const { data: shop, load } = record

  const goodsOf = (type: number, page: number) => act('store/goods', { shop_id: shop_id.value, type, page })
  /** Until the shopper chooses a tab, a shop that recommends nothing shows all that it has. */
  let chosen = false

  const list = usePagedList<Row>(async (page) => {
    const { tabThree } = choices.value
    if (tabThree === CLASSES) {
      const answer = await act('store/classes', { shop_id: shop_id.value })
      // The page number is not sent here: one answer holds the classes, so count is simply the
      // number of rows that came.
      return answer.ok ? { rows: answer.data.list, count: answer.data.list.length } : answer
    }
    const answer = await goodsOf(tabThree, page)
    if (!answer.ok) return answer
    // With no tab tapped, page 1 and no rows, a second request for all goods follows. Once chosen
    // is true, an empty tab stays empty.
    if (chosen || page > 1 || answer.data.list.length) return { rows: answer.data.list }
    const all = await goodsOf(ALL_GOODS, page)
    // Sets choices directly instead of calling changeTab, so chosen stays false. Later pages then
    // read ALL_GOODS from choices and continue the same list.
    return all.ok ? { rows: all.data.list, beside: () => choices.value = { tabThree: ALL_GOODS } } : all
  }, { id: row => isClass(row) ? row.cid : row.id })

  const choose = follow(() => list.begin('.start'))
  function changeTab(tabThree: number) {
    chosen = true
    return choose({ tabThree })
  }

  const open = () => Promise.all([load(), list.reload({ keep: true })])

  /** The star follows the finger, and goes back when the server refuses. */
  const { submit: _collStore } = useSubmit(async () => {
    if (!shop.value || !await loggedIn()) return
    // Kept for the way back: a status of 0 turns to 1 at once, 1 is sent as on, and a failed
    // answer restores 0.
    const before = Number(shop.value.collection_status)
    shop.value.collection_status = 1 - before
    const answer = await commit('store/collection', { shop_id: shop_id.value, on: 1 - before })
    if (answer.ok) return
    shop.value.collection_status = before
    tell(answer)
  })

  /** Receives a coupon; one that was received already is good for the shop's goods. */
  const { submit: receive, pending } = useReceipt(() => shop.value?.coupon_list)
  function clickCouponBtn(coupon: GoodsCoupon) {
    if (pending(coupon)) return
    if (coupon.point === '可用商品') void changeTab(ALL_GOODS)
    if (coupon.point === '立即领取') void receive(coupon)
  }

  const shareLink = computed(() => ({
    title: shop.value?.shop_name ?? '',
    imageUrl: shop.value?.shop_logo,
    href: sharedPage('store', { shop_id: shop_id.value, is_share: true }),
  }))

  return {
    shop_id, record, shop, choices, list, shareLink, open, changeTab, _collStore, clickCouponBtn,
    goods: computed(() => list.rows.value.filter((row): row is ShopGoods => !isClass(row))),
    classes: computed(() => list.rows.value.filter(isClass)),
  }
}
