import type { ProductAnswer, ProductFields, SkuPickerData } from '@contract/goods'
import { computed, ref } from 'vue'
import type { Picked } from '@/components/skus/skus.vue'
import { toast, tell } from '@/common/feedback'
import { loggedIn } from '@/common/gate'
import { latest } from '@/common/lists'
import { act } from '@/common/req/action'
import { address, openPage } from '@/common/routes'
import { settings } from '@/common/settings'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { useSubmit } from '@/common/submits'
import { goods as texts } from '@/language/goods'

/** What a goods page was opened with: ordinary goods, a bargain, a flash sale, or goods shared for a reward. */
export interface GoodsQuery {
  pro_id?: string
  productId?: string
  id?: string
  bargain_id?: string
  attr_id?: string
  isDistribution?: string
  fx_id?: string
  navType?: string
  b_type?: string
}

function kindOf(query: GoodsQuery): Omit<ProductFields, 'pro_id'> {
  if (query.bargain_id) return { type: 'KJ', attr_id: query.attr_id, bargain_id: query.bargain_id }
  if (query.navType) return { type: query.b_type === '1' ? 'PM' : 'MS', navType: query.navType, id: query.id }
  if (query.isDistribution === 'true') return { type: 'FX', id: query.fx_id }
  return {}
}

/** One product: its load, the chosen SKU, and the ways into the cart and to the order. */
export function useGoodsDetail(openSheet: (cid?: number) => void) {
  const query = ref<GoodsQuery>({})
  const answer = ref<ProductAnswer>()
  const problem = ref('')
  const haveSkuBean = ref<Picked>()
  /** What the open sheet is for: 2 the cart, 3 buying at once. */
  let type: 2 | 3 = 3

  const pro_id = computed(() => Number(query.value.pro_id ?? query.value.productId))
  const isDistribution = computed(() => query.value.isDistribution === 'true')

  const ask = latest(() => act('product/index', { pro_id: pro_id.value, ...kindOf(query.value) }))

  async function Dorvane_axios() {
    const loaded = await ask()
    if (!loaded) return
    problem.value = loaded.code === 200 ? '' : loaded.message
    if (loaded.code !== 200) {
      if (answer.value) tell(loaded)
      return
    }
    answer.value = loaded.data
    if (loaded.data.access_id) {
      store.access_id = loaded.data.access_id
      stored.set('access_id', loaded.data.access_id)
    }
    const chosen = loaded.data.attribute_list.find(({ cid, Stock }) => cid === haveSkuBean.value?.sku.cid && Stock > 0)
    if (!chosen) haveSkuBean.value = undefined
  }

  const sheet = computed<SkuPickerData>(() => ({
    name: answer.value?.pro.name ?? '',
    imgurl: answer.value?.pro.img_arr[0] ?? '',
    price: answer.value?.qj_price ?? '',
    attrList: answer.value?.attrList ?? [],
    skuBeanList: answer.value?.attribute_list ?? [],
  }))

  const { submit: Dorvane_buy_handle } = useSubmit(async () => {
    type = 3
    if (!await loggedIn()) return false
    if (haveSkuBean.value) await register(haveSkuBean.value)
    else openSheet()
    return false
  })

  async function register({ sku, num }: Picked) {
    const sec_id = query.value.id
    const product = JSON.stringify([{ pid: pro_id.value }, { cid: sku.cid }, { num }, sec_id ? { sec_id } : {}])
    const registered = await act('product/immediately_cart', { product })
    if (registered.code !== 200) {
      tell(registered)
      await Dorvane_axios()
      return
    }
    haveSkuBean.value = undefined
    openPage('/pages/pay/orderDetailsr', { product, isDistribution: isDistribution.value, canshu: true, returnR: 0 })
  }

  const { submit: _shopping } = useSubmit(async () => {
    type = 2
    if (!await loggedIn()) return false
    if (!haveSkuBean.value) {
      openSheet()
      return false
    }
    const { sku, num } = haveSkuBean.value
    const added = await act('cart/add', { pro_id: pro_id.value, attribute_id: sku.cid, num })
    haveSkuBean.value = undefined
    if (added.code === 200) {
      allCartNum.value = added.data.cart_num
      toast(texts.goodsDet.added)
    }
    else {
      tell(added)
    }
    return false
  })

  /** The sheet was confirmed. */
  function Dorvane_confirm(picked: Picked) {
    haveSkuBean.value = picked
    void (type === 2 ? _shopping() : Dorvane_buy_handle())
  }

  const allCartNum = ref(0)

  async function countCart() {
    if (!stored.get('access_id')) return
    const { code, data } = await act('cart/index', { cart_id: '', page: 1 })
    if (code === 200) allCartNum.value = data.data.reduce((sum, { num }) => sum + Number(num), 0)
  }

  const share = computed(() => {
    const { pro } = answer.value ?? {}
    const fx = isDistribution.value ? { isDistribution: true } : {}
    return {
      title: pro?.name ?? '',
      imageUrl: pro?.img_arr[0],
      href: address(`${stored.get('h5_url') || settings.browserApp}pages/index/share`, {
        pages: 'goodsDetailed', productId: pro_id.value, isfx: true, ...fx, fatherId: pro?.user_id || undefined, fx_id: query.value.fx_id,
      }),
    }
  })

  const ewmImg = ref('')

  /** The QR code of the shared link. */
  async function DorvaneShowSaveEWM() {
    if (!await loggedIn()) return
    const code = await act('getcode/share', { proId: pro_id.value, href: share.value.href })
    if (code.code === 200) ewmImg.value = (stored.get('endurl') || settings.pictures) + code.data.imgUrl
    else tell(code)
  }

  return {
    query, answer, problem, pro_id, isDistribution, sheet, allCartNum, share, ewmImg,
    Dorvane_axios, Dorvane_buy_handle, Dorvane_confirm, DorvaneShowSaveEWM, _shopping, countCart,
  }
}
