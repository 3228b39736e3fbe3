/*
 * Shows how one group purchase stands and leads the shopper into it, or into another group of the
 * same goods. `query` decides which group is asked for and through which endpoint, and `load` puts
 * the answer into `group`. Both ways in run through `join`, which asks the server again and either
 * leads to an unpaid order, tells why it cannot go on, or fills `joined` and opens the sheet. What
 * is picked there goes to `_confirm`, which reads `joined` and not `group`, so it needs a `join`
 * that came that far.
 */
import type { GroupPurchase, GroupState } from '@contract/groups'
import type { SkuPickerData } from '@contract/goods'
import { computed, nextTick, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { loggedIn, tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { act } from '@/common/req/action'
import { openPage } from '@/common/routes'
import { sharedPage } from '@/common/sharedPages'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'
import { group_end as texts } from '@/language/group'
import type { Picked } from '@/rules/skus'

export interface EndQuery { sNo?: string, activity_no?: string, a_type?: string, otype?: string, mch_id?: string }

/** One group: how it stands, and the ways into it, or into another one of the same goods. */
export function useGroupEnd(openSheet: () => void) {
  const query = ref<EndQuery>({})
  // Without an argument it asks for the page's own group. A number from the list replaces only
  // `sNo`: the activity and the endpoint stay those of the page.
  const ask = (sNo = query.value.sNo ?? '') => act(`${query.value.a_type === '1' ? 'pthd_groupbuy' : 'groupbuy'}/group` as const, { sNo, activity_no: Number(query.value.activity_no) })
  const record = useLoad(() => ask())
  const { data: group, load } = record

  /** The one that is being joined: its size and its price count, whichever is on the page. */
  const joined = ref<GroupState>()
  const sheet = computed<SkuPickerData>(() => ({
    name: joined.value?.groupmsg.p_name ?? '',
    imgurl: joined.value?.groupmsg.img ?? '',
    price: joined.value?.price ?? '',
    attrList: joined.value?.attrList ?? [],
    skuBeanList: joined.value?.attribute_list ?? [],
  }))

  /** The only size to choose: that of the group. */
  const man = computed(() => joined.value ? [{ value: joined.value.groupmsg.groupman, label: `${joined.value.groupmsg.groupman}${texts.peopleGroup}`, on: true }] : [])

  async function join(sNo?: string) {
    if (!await loggedIn()) return false
    // Taken before the request, so that the steps after it are bound to the page the shopper was
    // on when they asked.
    const go = onward()
    const answer = await busy('', () => ask(sNo))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    // Only the page's own group refreshes what is shown. One from the list goes into `joined`
    // alone, and the page keeps its group.
    if (!sNo) group.value = answer.data
    const { unpaid, groupmsg, isshow, refused } = answer.data
    // Comes before the check for a refusal: whoever still has an order to pay is led to it even if
    // the group takes nobody any more.
    if (unpaid) {
      go(() => openPage('/pages/order/order_payment', { order_id: unpaid, showPay: true, ordertype: groupmsg.platform_activities_id ? 'PP' : 'pt', is_pt: 1 }))
      return false
    }
    if (!isshow || refused) {
      toast(refused || texts.invalid)
      // the last place was taken a moment ago: the list knows others
      if (sNo) void load()
      return false
    }
    joined.value = answer.data
    // the sheet begins with what it has been given
    await nextTick()
    go(openSheet)
    return false
  }

  const { submit: _buy } = useSubmit(() => join())
  const { submit: _gocantuan } = useSubmit((sNo: string) => join(sNo))

  function _confirm({ sku, num }: Picked) {
    // The sheet opens only after `joined` was set, hence the assertion.
    const { groupmsg, ptcode } = joined.value!
    const { ptgoods_id, groupman, activity_no, platform_activities_id } = groupmsg
    // The size comes from the joined group, the price from the chosen sku. With
    // `platform_activities_id` 7 the next page gets `a_type` 1; with 0 it gets none.
    const purchase: GroupPurchase = { pid: ptgoods_id, cid: sku.cid, num, price: sku.price, groupnum: groupman, activity_no, platform_activities_id, frompage: 'cantuan', ptcode }
    openPage('/pagesA/group/payfor', { product: JSON.stringify(purchase), a_type: platform_activities_id ? 1 : undefined })
  }

  function _toDetail() {
    const { ptgoods_id, activity_no, platform_activities_id } = group.value!.groupmsg
    openPage('/pagesA/group/groupDetailed', { pro_id: ptgoods_id, activity_no, platform_activities_id, a_type: platform_activities_id ? 1 : undefined })
  }

  /** It leads to this very group. */
  const share = computed(() => ({
    title: texts.inviteText,
    summary: group.value?.groupmsg.p_name,
    imageUrl: group.value?.groupmsg.img,
    href: sharedPage('group_end', {
      isfx: true, sNo: query.value.sNo, activity_no: group.value?.groupmsg.activity_no, a_type: query.value.a_type,
      fatherId: stored.get('user_id') || group.value?.user_id || undefined,
    }),
  }))

  return { query, record, group, load, man, sheet, share, _buy, _gocantuan, _confirm, _toDetail }
}
