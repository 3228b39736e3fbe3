import type { GoodsCoupon } from '@contract/goods'
import type { GoodsClass, ShopFront, ShopGoods } from '@contract/shops'
import { computed, ref } from 'vue'
import { toast } from '@/common/feedback'
import { loggedIn, tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { act } from '@/common/req/action'
import { address } from '@/common/routes'
import { settings } from '@/common/settings'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'
import { store as texts } from '@/language/store'

const CLASSES = 3

/** One shop: its head, its coupons, and what the chosen tab shows. */
export function useShopFront() {
  const shop_id = ref('')
  const shop = ref<ShopFront>()
  const problem = ref('')
  const tabThree = ref(1)

  const goods = usePagedList<ShopGoods>(async (page) => {
    const answer = await act('store/goods', { shop_id: shop_id.value, type: tabThree.value, page })
    return answer.ok ? { rows: answer.data.list } : answer
  }, { size: 20, id: ({ id }) => id })

  const classes = usePagedList<GoodsClass>(async () => {
    const answer = await act('store/classes', { shop_id: shop_id.value })
    return answer.ok ? { rows: answer.data.list, count: answer.data.list.length } : answer
  })

  const list = computed(() => tabThree.value === CLASSES ? classes : goods)

  async function load() {
    problem.value = ''
    const answer = await act('store/index', { shop_id: shop_id.value, longitude: stored.get('longitude'), latitude: stored.get('latitude') })
    if (answer.code === 200) shop.value = answer.data
    else problem.value = answer.message
  }

  function changeTab(tab: number) {
    tabThree.value = tab
    void list.value.reload()
  }

  function open(id: string) {
    shop_id.value = id
    void load()
    void goods.reload()
  }

  /** The star follows the finger, and goes back when the server refuses. */
  const { submit: _collStore } = useSubmit(async () => {
    if (!shop.value || !await loggedIn()) return false
    const before = Number(shop.value.collection_status)
    shop.value.collection_status = 1 - before
    const answer = await act('store/collection', { shop_id: shop_id.value, on: 1 - before })
    if (answer.code === 200) return false
    shop.value.collection_status = before
    tell(answer)
    return false
  })

  /** Receives a coupon; one that was received already is good for the shop's goods. */
  const { submit: clickCouponBtn } = useSubmit(async (coupon: GoodsCoupon) => {
    if (coupon.point === '可用商品') changeTab(2)
    if (coupon.point !== '立即领取' || !await loggedIn()) return false
    const answer = await act('coupon/receive', { id: coupon.id })
    if (answer.code !== 200) {
      tell(answer)
      return false
    }
    coupon.point = '可用商品'
    toast(texts.received)
    return false
  })

  const shareLink = computed(() => ({
    title: shop.value?.shop_name ?? '',
    imageUrl: shop.value?.shop_logo,
    href: address(`${stored.get('h5_url') || settings.browserApp}pages/index/share`, { pages: 'store', shop_id: shop_id.value, is_share: true }),
  }))

  const ewmImg = ref('')

  async function showSaveEWM() {
    if (!await loggedIn()) return
    const code = await act('getcode/share', { proId: Number(shop_id.value), href: shareLink.value.href })
    if (code.code === 200) ewmImg.value = (stored.get('endurl') || settings.pictures) + code.data.imgUrl
    else tell(code)
  }

  return { shop_id, shop, problem, tabThree, goods, classes, list, shareLink, ewmImg, open, load, changeTab, _collStore, clickCouponBtn, showSaveEWM }
}
