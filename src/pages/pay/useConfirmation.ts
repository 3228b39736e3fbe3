import type { ShippingAddress } from '@contract/addresses'
import type { CheckoutAnswer, CheckoutChoices } from '@contract/checkout'
import type { Id } from '@contract/envelope'
import { computed, reactive, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { latest } from '@/common/loads'
import { useOrderPay } from '@/common/orderPay'
import { act } from '@/common/req/action'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { chooseAddress, order_pay, pay as pack } from '@/language/checkout'
import { isPhone } from '@/rules/addresses'

const texts = pack.orderDetailsr

/** An order before it is placed: what the shopper chooses, and what the server makes of it. */
export function useConfirmation() {
  const answer = ref<CheckoutAnswer>()
  const problem = ref('')
  const choices = ref<CheckoutChoices>({ self_lifting: 0 })
  const remarks = ref<string[]>([])
  const collector = reactive({ name: '', tel: '' })
  const opened = Date.now()

  const pay = useOrderPay({ _getPayOrderInfo })
  /** From then on only its payment is open. */
  const placed = computed(() => !!pay.order.sNo)
  const is_express = computed(() => choices.value.self_lifting === 0)

  const settle = latest(() => act('order/settlement', choices.value))
  let settling: Promise<void> = Promise.resolve()
  /** The choices that `answer` is about. */
  let settledChoices = choices.value

  /** Choices count at once; they go back when the server does not take them. */
  function choose(changed: Partial<CheckoutChoices> = {}) {
    choices.value = { ...choices.value, ...changed }
    settling = settle().then((settled) => {
      if (!settled) return
      if (settled.code === 200) return take(settled.data)
      choices.value = settledChoices
      if (answer.value || settled.code === 404) tell(settled)
      if (!answer.value) problem.value = settled.message
    })
  }

  function take(settled: CheckoutAnswer) {
    if (!answer.value && settled.address) {
      const { name, tel } = settled.address
      Object.assign(collector, { name, tel })
    }
    answer.value = settled
    settledChoices = choices.value
    problem.value = ''
    pay.order.total = settled.total
    pay.show_pay_way(settled)
  }

  function open(purchase: Pick<CheckoutChoices, 'product' | 'cart_id'>) {
    Object.assign(choices.value, purchase)
    // choices for an earlier order
    store.address_id = ''
    stored.remove('shop_address_id')
  }

  /** What other pages have chosen meanwhile. */
  function show() {
    if (placed.value) return
    problem.value = ''
    choose({ address_id: store.address_id, shop_address_id: stored.get('shop_address_id') })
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
    choose({ mch_coupons })
  }

  function missing({ address, shop_list }: CheckoutAnswer) {
    if (is_express.value) return address ? '' : texts.noAddress
    if (!shop_list.id) return chooseAddress.selectStore
    return collector.name.trim() && isPhone(collector.tel) ? '' : texts.noCollector
  }

  async function _getPayOrderInfo() {
    const wanted = choices.value
    await settling
    // what was not taken has been said, and is not ordered in another form
    if (!answer.value || choices.value !== wanted) return undefined
    const fault = missing(answer.value)
    if (fault) {
      toast(fault)
      return undefined
    }
    const self_lifting = choices.value.self_lifting
    const { address, total } = answer.value
    const order = await busy(order_pay.Tips[0], () => act('order/place', {
      ...choices.value,
      address_id: address?.id,
      consignee: self_lifting ? collector : undefined,
      remarks: remarks.value,
      total,
      opened,
    }))
    if (order.code === 200) {
      pay.order.self_lifting = self_lifting
      return order.data
    }
    tell(order)
    // price or stock have changed
    if (!order.lost) choose()
    return undefined
  }

  return { answer, problem, choices, remarks, address, is_express, placed, pay, open, show, choose, sChange, chooseShopCoupon }
}
