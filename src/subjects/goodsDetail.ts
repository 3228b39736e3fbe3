import type { Bargain, ProductAnswer, SkuPickerData } from '@contract/goods'
import { computed, ref } from 'vue'
import { keepToken } from '@/common/entry'
import { toast } from '@/common/feedback'
import { loggedIn, tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { renewToken } from '@/common/login'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { openPage } from '@/common/routes'
import { sharedPage } from '@/common/sharedPages'
import { useSubmit } from '@/common/submits'
import { goods as texts } from '@/language/goods'
import { fetchPicture } from '@/platform/preview'
import { tapped } from '@/platform/taps'
import { BARGAIN_STATES, bargainFrom, confirmation, kindOf, purchase, type GoodsQuery } from '@/rules/goods'
import { quantity, type Picked } from '@/rules/skus'
import { countCart, showCartCount } from './cartCount'

/**
 * One product: its load, the chosen SKU, and the ways into the cart and to the order.
 * `openSheet` shows the sheet, with the given SKU chosen; what is confirmed there goes to `Dorvane_confirm`.
 */
export function useGoodsDetail(openSheet: (cid?: number) => void) {
  const query = ref<GoodsQuery>({})
  const haveSkuBean = ref<Picked>()
  /** What the sheet of sizes and colours is open for. */
  let type: 'choice' | 'cart' | 'purchase' = 'choice'

  const pro_id = computed(() => Number(query.value.pro_id ?? query.value.productId))
  const isDistribution = computed(() => query.value.isDistribution === 'true')

  const bargain = ref<Bargain>()

  const record = useLoad(async () => {
    const loaded = await act('product/index', { pro_id: pro_id.value, ...kindOf(query.value) })
    if (loaded.ok) fetchPicture(loaded.data.pro.img_arr[0])
    return loaded
  }, (loaded) => {
    if (loaded.access_id && !renewToken(loaded.access_id)) void keepToken(loaded.access_id)
    bargain.value = loaded.bargain ?? bargain.value ?? bargainFrom(query.value)
    keepChoice(loaded)
  }, true)
  const { data: answer, load: Dorvane_axios } = record

  /** What was chosen stays so while it can be bought. */
  function keepChoice({ attribute_list }: ProductAnswer) {
    if (!haveSkuBean.value) return
    const { sku: { cid }, num } = haveSkuBean.value
    const sku = attribute_list.find(one => one.cid === cid && one.Stock > 0)
    haveSkuBean.value = sku && { sku, num: quantity(num, sku.Stock) }
  }

  /** A bargain has begun or ended under the shopper's eyes. */
  function bargainTurns() {
    if (!bargain.value) return
    if (bargain.value.isbegin === 1) {
      bargain.value.leftTime = 0
    }
    else {
      Object.assign(bargain.value, { isbegin: 1, leftTime: undefined })
      void Dorvane_axios()
    }
  }

  /** The shopper's own; not every server says so with the goods. */
  const bargainBegun = () => Object.assign(bargain.value!, { brStatus: BARGAIN_STATES[1] })

  const sheet = computed<SkuPickerData>(() => ({
    name: answer.value?.pro.name ?? '',
    imgurl: answer.value?.pro.img_arr[0] ?? '',
    price: answer.value?.qj_price ?? '',
    attrList: answer.value?.attrList ?? [],
    skuBeanList: answer.value?.attribute_list ?? [],
  }))

  /** Only chooses, or chooses anew. */
  function _shopping1() {
    type = 'choice'
    openSheet(haveSkuBean.value?.sku.cid)
  }

  const { submit: Dorvane_buy_handle } = useSubmit(async () => {
    type = 'purchase'
    if (!await loggedIn()) return
    if (haveSkuBean.value) await register(haveSkuBean.value)
    // a flash sale proposes its first SKU, and no other
    else openSheet(query.value.navType ? answer.value?.attribute_list[0]?.cid : undefined)
  })

  async function register({ sku, num }: Picked) {
    const product = purchase(pro_id.value, sku.cid, num, query.value)
    const next = confirmation(query.value, product)
    const go = onward()
    const registered = await act('product/immediately_cart', { product })
    if (registered.ok) {
      go(() => openPage(next.route, next.query))
    }
    else {
      refused(registered)
    }
  }

  /** Others may have bought it meanwhile. Nobody has to wait for that before they ask for less. */
  function refused(why: Answer<unknown>) {
    tell(why)
    if (!why.lost) void Dorvane_axios()
  }

  const allCartNum = ref(0)

  const { submit: _shopping } = useSubmit(async () => {
    type = 'cart'
    if (!await loggedIn()) return
    if (!haveSkuBean.value) {
      openSheet()
      return
    }
    const { sku, num } = haveSkuBean.value
    const added = await commit('cart/add', { pro_id: pro_id.value, attribute_id: sku.cid, num })
    if (added.ok) {
      allCartNum.value = added.data.cart_num
      showCartCount(allCartNum.value)
      toast(texts.goodsDet.added)
      await tapped()
    }
    else {
      refused(added)
    }
  })

  /** The sheet was confirmed. */
  function Dorvane_confirm(picked: Picked) {
    haveSkuBean.value = picked
    if (type === 'cart') void _shopping()
    if (type === 'purchase') void Dorvane_buy_handle()
  }

  const recount = async () => allCartNum.value = await countCart() ?? allCartNum.value

  const share = computed(() => {
    const { pro } = answer.value ?? {}
    const reward = isDistribution.value ? { isDistribution: true } : {}
    return {
      title: pro?.name ?? '',
      imageUrl: pro?.img_arr[0],
      href: sharedPage('goodsDetailed', {
        productId: pro_id.value, isfx: true, ...reward, fatherId: pro?.user_id || undefined,
        fx_id: isDistribution.value ? query.value.fx_id : undefined,
      }),
    }
  })

  return {
    query, record, answer, bargain, haveSkuBean, pro_id, isDistribution, sheet, allCartNum, share,
    Dorvane_axios, bargainTurns, bargainBegun, Dorvane_buy_handle, Dorvane_confirm, _shopping, _shopping1, recount,
  }
}
