import type { AuctionAnswer } from '@contract/auctions'
import { computed, ref, watch } from 'vue'
import { useOrderPay } from '@/subjects/orderPay'
import { busy, toast } from '@/common/feedback'
import { loggedIn, tell } from '@/common/gate'
import { act, commit } from '@/common/req/action'
import { useSubmit } from '@/common/submits'
import { bidding_detailed as texts, bidding_my } from '@/language/auctions'
import { order_pay } from '@/language/checkout'
import { lowestBid } from '@/rules/auctions'
import { decimal } from '@/rules/money'

/** The deposit of an auction, and then bids. `changed` reads the auction anew. */
export function useBidding(auction: () => AuctionAnswer, changed: () => void) {
  const bid_pup = ref(false)
  const bid_value = ref('')
  const id = () => auction().order.id
  const money_s = computed(() => lowestBid(auction().order.current_price, auction().order.add_price))

  // the open form takes bids as soon as the deposit is paid
  const pay = useOrderPay({ _getPayOrderInfo, _brought, _listed: () => bidding_my.title, _paid: changed, _pay_fail: () => toast(texts.unpaid) })

  /** The answer to a bid was lost: what the auction says next tells whether it has arrived. */
  let unknown = false

  watch(auction, ({ order, pay: ways }) => {
    pay.order.total = order.promise
    if (ways) pay.show_pay_way(ways)
    if (unknown && leads()) arrived()
  }, { immediate: true })

  async function _getPayOrderInfo() {
    const deposit = await busy(order_pay.Tips[0], () => commit('auction/promise', { id: id() }), false)
    if (deposit.ok) return deposit.data
    tell(deposit)
    if (!deposit.lost) changed()
    return undefined
  }

  async function _brought() {
    const now = await act('auction/detail', { id: id() })
    return now.ok ? now.data.is_promise === 1 : undefined
  }

  /** What is typed is the newest bid, and the shopper's own. */
  const leads = () => auction().formMy_old === 1 && decimal(bid_value.value).eq(auction().order.current_price)

  function arrived() {
    unknown = false
    bid_pup.value = false
    bid_value.value = ''
    toast(texts.done)
  }

  const { submit: bid, pending } = useSubmit(async () => {
    if (leads()) return arrived()
    if (decimal(bid_value.value).lt(money_s.value)) {
      return toast(`${texts.lowestBid} ${money_s.value}${texts.yuan}`)
    }
    const answer = await busy(texts.bidding, () => commit('auction/bid', { id: id(), price: bid_value.value }))
    unknown = !!answer.lost
    if (answer.ok) arrived()
    else tell(answer)
    if (!answer.lost) changed()
  })

  async function _state() {
    if (await loggedIn()) bid_pup.value = true
  }

  function _cancel() {
    bid_pup.value = false
    pay.cancel()
  }

  const _click = () => auction().form_type === 1 ? pay.order_pay() : bid()

  return { bid_pup, bid_value, money_s, pay, pending, _state, _cancel, _click }
}
