import type { MallOrder } from '@contract/orders'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { commit } from '@/common/req/action'
import { openPage } from '@/common/routes'
import { store } from '@/common/store'
import { useSubmit } from '@/common/submits'
import { order as texts } from '@/language/orders'
import type { OrderButton } from '@/rules/orders'

type Change = 'cancel' | 'remind' | 'receive' | 'delete'

export type ActedOrder = Pick<MallOrder, 'id' | 'sNo' | 'otype'>

interface After {
  /** The order changed. */
  refresh: () => void
  /** It was deleted. */
  gone: () => void
  /** The pickup code is asked for. */
  receipt: () => void
}

/** What a shopper can do with one order. */
export function useOrderActions(order: () => ActedOrder, { refresh, gone, receipt }: After) {
  /** Ready for the next tap at once: the order itself says what can be done with it. */
  const { submit: change, pending } = useSubmit(async (button: Change) => {
    const { id } = order()
    const go = onward()
    if (button !== 'remind' && !await confirmed(texts.ask[button], { yes: texts.button[button], no: texts.keep })) return
    const answer = await busy('', () => commit(`order/${button}`, { order_id: id }))
    // nothing that left the cart waits for its payment any more
    if (answer.ok && button === 'cancel') store.cart_ordered = ''
    if (answer.ok) toast(texts.done[button])
    else tell(answer)
    if (answer.ok && button === 'delete') go(gone)
    else refresh()
  })

  function press(button: OrderButton) {
    const { id, sNo, otype } = order()
    if (button === 'pay') openPage('/pages/order/order_payment', { order_id: id, showPay: true, ordertype: otype })
    else if (button === 'logistics') openPage('/pagesB/expressage/expressage', { sNo })
    else if (button === 'code') receipt()
    else void change(button)
  }

  return { press, pending }
}
