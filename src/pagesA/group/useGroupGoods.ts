import type { GroupPurchase } from '@contract/groups'
import type { SkuPickerData } from '@contract/goods'
import { computed, nextTick, ref } from 'vue'
import { useGoodsDetail } from '@/subjects/goodsDetail'
import { useRemarks } from '@/subjects/promotedGoods'
import { busy, toast } from '@/common/feedback'
import { loggedIn } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { act } from '@/common/req/action'
import { openPage } from '@/common/routes'
import { sharedPage } from '@/common/sharedPages'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'
import { priceIn, sizesOf } from '@/rules/groups'
import type { Picked } from '@/rules/skus'

export interface GroupQuery {
  pro_id?: string
  activity_no?: string
  platform_activities_id?: string
  /** "1": the platform's. */
  a_type?: string
  /** Who sent the shopper here; handed on with the order. */
  user_en?: string
  mch_id?: string
}

const GROUP_BUY = 1

/** Goods that a group buys for less: alone at the single price, or with others. Each way has its own sheet. */
export function useGroupGoods(openAlone: (cid?: number) => void, openGroup: (cid?: number) => void) {
  const query = ref<GroupQuery>({})
  const area = computed(() => query.value.a_type === '1' ? 'pthd_groupbuy' as const : 'groupbuy' as const)

  const record = useLoad(() => act(`${area.value}/detail`, {
    pro_id: Number(query.value.pro_id), activity_no: Number(query.value.activity_no), platform_activities_id: Number(query.value.platform_activities_id ?? 0),
  }), () => setTimeout(remarks.opened))
  const { data: product, load } = record

  const remarks = useRemarks(() => product.value && {
    activity_type: GROUP_BUY, activity_id: product.value.activity_id, product_id: product.value.product_id, sku_id: 0,
  })

  const sizes = computed(() => sizesOf(product.value?.group_level ?? {}))
  /** The size of the group that is being opened. */
  const num_peo = ref<number>()
  const priceOf = (sku?: Picked['sku']) => product.value && num_peo.value ? priceIn(product.value.group_level, num_peo.value, sku?.cid) : undefined

  const sheet = computed<SkuPickerData>(() => ({
    name: product.value?.pro_name ?? '',
    imgurl: product.value?.images[0] ?? '',
    price: product.value?.can_min_price ?? '',
    attrList: product.value?.attrList ?? [],
    skuBeanList: product.value?.attribute_list ?? [],
  }))

  const { submit: _buy } = useSubmit(async (size: number) => {
    if (!await loggedIn()) return
    if (product.value?.refused) return toast(product.value.refused)
    num_peo.value = size
    openGroup()
  })

  /** The confirmation reads the purchase from its address. */
  function _confirm({ sku, num }: Picked) {
    // a shared link does not name the platform's activity
    const { product_id, platform_activities_id } = product.value!
    const purchase: GroupPurchase = {
      pid: product_id, cid: sku.cid, num, price: priceOf(sku) ?? '', groupnum: num_peo.value!,
      activity_no: Number(query.value.activity_no), platform_activities_id, frompage: 'kaituan',
    }
    openPage('/pagesA/group/payfor', { product: JSON.stringify(purchase), a_type: query.value.a_type, user_en: query.value.user_en })
  }

  /** Bought alone they are goods like others. */
  const alone = useGoodsDetail(openAlone)
  const { submit: _shopping } = useSubmit(async () => {
    const go = onward()
    alone.query.value = { pro_id: query.value.pro_id }
    const loaded = await busy('', alone.Dorvane_axios)
    if (loaded === undefined) return toast(alone.record.problem.value)
    // the page does not show what was chosen before: it is asked for anew
    const [only, ...others] = alone.answer.value?.attribute_list ?? []
    alone.haveSkuBean.value = only?.Stock && !others.length ? { sku: only, num: 1 } : undefined
    await nextTick()
    go(alone.Dorvane_buy_handle)
  })

  const share = computed(() => ({
    title: product.value?.pro_name ?? '',
    imageUrl: product.value?.images[0],
    href: sharedPage('groupDetailed', {
      isfx: true, pro_id: query.value.pro_id, activity_no: query.value.activity_no, fatherId: stored.get('user_id') || product.value?.user_id || '', a_type: query.value.a_type,
    }),
  }))

  return { query, record, product, load, remarks, sizes, num_peo, priceOf, sheet, alone, share, _buy, _confirm, _shopping }
}
