import type { ShippingAddress } from '@contract/addresses'
import type { CheckoutAnswer, CheckoutChoices, OrderToPay, PaymentWays, PlacedBefore, PlacedOrder } from '@contract/checkout'
import type { Id } from '@contract/envelope'
import { computed, reactive, ref, watch } from 'vue'
import { busy, toast, unnoticed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { isFinal, useFilter, useLoad } from '@/common/loads'
import { comebacks } from '@/common/onReturn'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { CART, openPage } from '@/common/routes'
import { store } from '@/common/store'
import { useUnsaved } from '@/common/unsaved'
import { chooseAddress, order_pay, pay as pack } from '@/language/checkout'
import { begunHere } from '@/platform/history'
import { isPhone, sentTo } from '@/rules/addresses'
import { isFree } from '@/rules/checkout'
import { money } from '@/rules/money'
import { chosenFor } from './orderChoices'
import { useOrderPay, type PaySteps } from './orderPay'
import { order_details } from './orderStanding'

const texts = pack.orderDetailsr

/** Where pages that sell in their own way differ: what their order comes to, how it is placed, and where its payment leads. */
export interface Selling extends Pick<PaySteps, '_ways' | '_part' | '_wallet_pay' | '_listed' | '_paid'> {
  settle?: (choices: CheckoutChoices) => Promise<Answer<CheckoutAnswer>>
  place?: (order: PlacedOrder, pay_type: keyof PaymentWays) => Promise<Answer<OrderToPay>>
}

/** An order before it is placed: what the shopper chooses, and what the server makes of it. */
export function useConfirmation({ settle: ask = choices => act('order/settlement', choices), place = order => commit('order/place', order), ...steps }: Selling = {}) {
  const { begun, keep } = begunHere('order', { choices: { self_lifting: 0, opened: Date.now() } as CheckoutChoices, collector: { name: '', tel: '' } })
  const { choices, follow } = useFilter(begun.choices)
  /** What is said to each shop. */
  const remarks = ref<Record<Id, string>>({})
  const collector = reactive(begun.collector)
  watch([choices, collector], () => keep({ choices: choices.value, collector }), { deep: true })

  const pay = useOrderPay({ ...steps, _free: () => isFree(pay.order.total), _settled, _getPayOrderInfo, _closed, _changed, _moved })
  /** From then on only its payment is open. */
  const placed = computed(() => !!pay.order.sNo)
  const is_express = computed(() => choices.value.self_lifting === 0)

  /** Why the server does not sell these goods like this, though they may still stand on the page. */
  const refused = ref('')
  /** The cart shows what is left of them. */
  const unsold = computed(() => !!choices.value.cart_id && !!refused.value)

  /** The choices that the page shows: where others are refused they go back, and nothing is wrong with the goods. */
  let taken = ''

  /** Nobody has told yet what became of an order that was placed before a browser loaded the page anew. */
  let anew = true

  const { data: answer, problem, load } = useLoad(async () => {
    const wanted = JSON.stringify(choices.value)
    const settled = await ask(choices.value)
    if (settled.ok) {
      taken = wanted
      refused.value = ''
    }
    else if (isFinal(settled) && (!answer.value || wanted === taken)) {
      refused.value = settled.message
    }
    return settled
  }, (settled) => {
    const { name = '', tel = '' } = settled.address ?? {}
    Object.assign(collector, { name: collector.name || name, tel: collector.tel || tel })
    pay.order.total = settled.total
    pay.show_pay_way(settled)
    if (settled.placed) goOnWith(settled.placed, settled)
    else if (settled.closed && anew) toast(texts.closedBefore)
    anew = false
  })

  /** As the answer lists the shops. */
  const said = () => answer.value?.pro.map(({ shop_id }) => remarks.value[shop_id] ?? '') ?? []
  useUnsaved(() => said().filter(Boolean), () => placed.value)

  /** The order is there, though nobody heard of it: it stays as it was sent, whatever was changed since. */
  function goOnWith({ mch_coupons, coupon_id, remarks: notes, consignee, paid, ...order }: PlacedBefore, { pro }: CheckoutAnswer) {
    const known = placed.value
    choices.value = { ...choices.value, self_lifting: order.self_lifting, mch_coupons, coupon_id }
    remarks.value = Object.fromEntries(pro.map(({ shop_id }, at) => [shop_id, notes[at] ?? '']))
    Object.assign(collector, consignee)
    pay.keepOrder(order)
    // its shopper was away, and has paid it there
    if (paid && !pay.fastTap.value) void pay.order_pay(true)
    else if (!known) toast(texts.placedBefore)
  }

  const settle = follow(load)
  let settling: Promise<unknown> = Promise.resolve()
  const choose = (changed: Partial<CheckoutChoices>) => settling = settle(changed)

  /** Who was in another app meanwhile may find the goods there again. */
  watch(comebacks, async () => {
    if (!refused.value || placed.value) return
    const settled = await unnoticed(() => ask(choices.value))
    if (settled.ok) void choose({})
  })

  const open = (purchase: Pick<CheckoutChoices, 'product' | 'cart_id' | 'type'>) => void Object.assign(choices.value, purchase)

  /** What the pages that it has opened have chosen meanwhile, or done for the payment. */
  function show() {
    const chosen = chosenFor(choices.value.opened)
    if (placed.value) {
      settling = renewWays()
    }
    else if (answer.value) {
      void choose(chosen)
    }
    else {
      Object.assign(choices.value, chosen)
      settling = load()
    }
  }

  async function renewWays() {
    const order = await order_details(pay.order.order_id, pay.order.ordertype)
    if (order.ok && (order.data.closed || order.data.refused)) _closed()
    else if (order.ok) {
      pay.show_pay_way(order.data)
      _moved(order.data.address_xq)
    }
  }

  /** Its shop can send it elsewhere as long as it isn't paid. */
  function _moved(address_xq?: string) {
    const shown = answer.value?.address
    if (!address_xq || !shown || !is_express.value || shown.address_xq === address_xq) return false
    shown.address_xq = address_xq
    return true
  }

  /** In a store somebody collects the order; the address book stays as it is. */
  const address = computed<ShippingAddress | undefined>({
    get: () => is_express.value ? answer.value?.address : { id: 0, addr_id: 0, address_xq: '', is_default: 0, ...collector },
    set: changed => Object.assign(collector, { name: changed?.name, tel: changed?.tel }),
  })

  const sChange = (express: boolean) => choose({ self_lifting: express ? 0 : 1 })

  function chooseShopCoupon(shop_id: Id, id: Id | undefined) {
    const mch_coupons = { ...choices.value.mch_coupons }
    if (id) mch_coupons[shop_id] = id
    else delete mch_coupons[shop_id]
    void choose({ mch_coupons })
  }

  /** What was not taken has been said, and is not ordered in another form. */
  async function _settled() {
    const wanted = JSON.stringify(choices.value)
    const known = placed.value
    await settling
    // an order that stands is read anew with its own choices
    return known && placed.value || JSON.stringify(choices.value) === wanted
  }

  /** The chosen coupons as the page shows them: one that has run out since is offered no more. */
  function coupons({ coupon_list, pro }: CheckoutAnswer) {
    const offered = [...coupon_list, ...pro.flatMap(shop => shop.coupon_list)].map(({ id }) => id)
    const { coupon_id, mch_coupons = {} } = choices.value
    return {
      coupon_id: offered.find(id => id === coupon_id),
      mch_coupons: Object.fromEntries(Object.entries(mch_coupons).filter(([, id]) => offered.includes(id))),
    }
  }

  function missing({ address, shop_list, pro }: CheckoutAnswer) {
    if (is_express.value) {
      if (!address) return texts.noAddress
      const never = pro.flatMap(({ list }) => list.filter(({ undelivered }) => undelivered))
      return never.length ? never.map(({ product_title }) => product_title).join('、') + texts.notDelivered : ''
    }
    if (!shop_list.id) return chooseAddress.selectStore
    return collector.name.trim() && isPhone(collector.tel) ? '' : texts.noCollector
  }

  async function _getPayOrderInfo(pay_type: keyof PaymentWays) {
    if (!answer.value) return undefined
    const fault = missing(answer.value)
    if (fault) {
      toast(fault)
      return undefined
    }
    const self_lifting = choices.value.self_lifting
    const { address, total } = answer.value
    const go = onward()
    store.cart_ordered = choices.value.cart_id ?? ''
    const order = await busy(order_pay.Tips[0], () => place({
      ...choices.value,
      ...coupons(answer.value!),
      address_id: address?.id,
      consignee: self_lifting ? collector : undefined,
      sent_to: !self_lifting && address ? sentTo(address) : undefined,
      remarks: said(),
      total,
    }, pay_type), false)
    if (order.ok && !order.data.changed) {
      pay.order.self_lifting = self_lifting
      if (money(order.data.total) === money(total)) return order.data
      // it is there, and the next tap pays it
      pay.keepOrder(order.data)
      toast(order_pay.newPrice + money(order.data.total))
      return undefined
    }
    // price or stock have changed, or it was placed before
    if (!order.ok && !order.lost) store.cart_ordered = ''
    if (!order.lost) await choose({})
    // said last: the button takes the next tap by then
    if (!order.ok) pay.announce(() => order.lost === 'connection' ? toast(texts.unknown) : tell(order))
    if (unsold.value) go(toCart, 1500)
    return undefined
  }

  /** One of several shops may have closed its order: it is named, and its goods go. The others still wait for their payment. */
  async function renewOrder() {
    const before = answer.value?.pro ?? []
    await load()
    const gone = placed.value ? before.filter(({ shop_id }) => !answer.value?.pro.some(group => group.shop_id === shop_id)) : []
    if (gone.length) toast(gone.map(({ shop_name }) => shop_name).join('、') + texts.shopClosed, 3000)
  }

  function _changed() {
    if (placed.value && (answer.value?.pro.length ?? 0) > 1) settling = renewOrder()
  }

  /** The same again is another order, if it can still be had. */
  function _closed() {
    pay.forget()
    settling = renewOrder()
    answer.value = undefined
  }

  const toCart = () => openPage(CART)

  return { answer, problem, unsold, refused, choices, remarks, address, is_express, placed, pay, open, show, choose, sChange, chooseShopCoupon, toCart }
}
