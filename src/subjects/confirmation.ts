import type { ShippingAddress } from '@contract/addresses'
import type { CheckoutAnswer, CheckoutChoices, OrderToPay, PaymentWays, PayState, PlacedOrder } from '@contract/checkout'
import type { Id } from '@contract/envelope'
import { computed, reactive, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useFilter, useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { CART, openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { useUnsaved } from '@/common/unsaved'
import { chooseAddress, order_pay, pay as pack } from '@/language/checkout'
import { isPhone } from '@/rules/addresses'
import { isFree, NOT_DELIVERED } from '@/rules/checkout'
import { useOrderPay, type PaySteps } from './orderPay'

const texts = pack.orderDetailsr

/** Where pages that sell in their own way differ: what their order comes to, how it is placed, and where its payment leads. */
export interface Selling extends Pick<PaySteps, '_part' | '_wallet_pay' | '_paid' | '_unpaid'> {
  settle?: (choices: CheckoutChoices) => Promise<Answer<CheckoutAnswer>>
  place?: (order: PlacedOrder, pay_type: keyof PaymentWays) => Promise<Answer<OrderToPay>>
  /** The ways to pay that this page offers, out of those that are open. */
  ways?: (open: PaymentWays) => PaymentWays
}

/** An order before it is placed: what the shopper chooses, and what the server makes of it. */
export function useConfirmation({ settle: ask = choices => act('order/settlement', choices), place = order => commit('order/place', order), ways = open => open, ...steps }: Selling = {}) {
  const { choices, follow } = useFilter<CheckoutChoices>({ self_lifting: 0 })
  const remarks = ref<string[]>([])
  const collector = reactive({ name: '', tel: '' })
  let opened = Date.now()

  const pay = useOrderPay({ ...steps, _free: () => isFree(pay.order.total), _settled, _getPayOrderInfo, _closed })
  /** From then on only its payment is open. */
  const placed = computed(() => !!pay.order.sNo)
  useUnsaved(() => remarks.value.filter(Boolean), () => placed.value || pay.fastTap.value)
  const is_express = computed(() => choices.value.self_lifting === 0)

  /** The server does not sell these goods like this: the cart shows what is left of them. */
  const unsold = ref(false)

  const { data: answer, problem, load } = useLoad(async () => {
    const settled = await ask(choices.value)
    unsold.value = !!choices.value.cart_id && !settled.ok && !settled.lost
    return settled
  }, (settled) => {
    if (!answer.value && settled.address) {
      const { name, tel } = settled.address
      Object.assign(collector, { name, tel })
    }
    pay.order.total = settled.total
    showWays(settled)
  })

  const settle = follow(load)
  let settling: Promise<unknown> = Promise.resolve()
  const choose = (changed: Partial<CheckoutChoices>) => settling = settle(changed)

  function open(purchase: Pick<CheckoutChoices, 'product' | 'cart_id'>) {
    Object.assign(choices.value, purchase)
    // choices for an earlier order
    store.address_id = ''
    stored.remove('shop_address_id')
  }

  /** What other pages have chosen meanwhile, or opened for the payment. */
  function show() {
    const chosen = { address_id: store.address_id, shop_address_id: stored.get('shop_address_id') }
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

  const showWays = (state: PayState) => pay.show_pay_way({ ...state, payment: ways(state.payment) })

  async function renewWays() {
    const order = await pay.order_details(pay.order.order_id)
    if (order.ok) showWays(order.data)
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
    const wanted = choices.value
    await settling
    return choices.value === wanted
  }

  function missing({ address, shop_list, pro }: CheckoutAnswer) {
    if (is_express.value) {
      if (!address) return texts.noAddress
      return pro.some(({ delivery }) => delivery === NOT_DELIVERED) ? texts.notDelivered : ''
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
    const order = await busy(order_pay.Tips[0], () => place({
      ...choices.value,
      address_id: address?.id,
      consignee: self_lifting ? collector : undefined,
      remarks: remarks.value,
      total,
      opened,
    }, pay_type))
    if (order.ok) {
      pay.order.self_lifting = self_lifting
      return order.data
    }
    tell(order)
    // price or stock have changed
    if (!order.lost) await choose({})
    if (unsold.value) go(toCart, 1500)
    return undefined
  }

  /** The same again is another order. */
  function _closed() {
    pay.forget()
    opened = Date.now()
    void choose({})
  }

  const toCart = () => openPage(CART)

  return { answer, problem, unsold, choices, remarks, address, is_express, placed, pay, showWays, open, show, choose, sChange, chooseShopCoupon, toCart }
}
