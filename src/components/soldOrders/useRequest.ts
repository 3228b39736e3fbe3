import type { Id } from '@contract/envelope'
import type { ReturnRequest } from '@contract/soldOrders'
import { onLoad } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { asShown } from '@/common/asShown'
import { busy, confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { onShown } from '@/common/onReturn'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { useSubmit } from '@/common/submits'
import type Answers from './answers.vue'

/** What tells a request from another one for the same goods, which its shopper may have put in its place. */
const askedFor = ({ return_info: { re_time, re_type, re_apply_money, content } }: ReturnRequest) => [re_time, re_type, re_apply_money, content]

/** A request that a shop looks at and answers; `next` follows an answer. For pages, which show it in a `requestPage`. */
export function useRequest(next: () => void) {
  let order_details_id: Id = 0
  onLoad(query => void (order_details_id = Number(query?.order_details_id)))

  const boxes = ref<InstanceType<typeof Answers>>()
  const record = useLoad(() => act('mch/return_info', { order_details_id }))
  const { data: request, load } = record
  onShown(load)

  /** Answers the request that is shown, no other one. */
  const seen = <Sent extends Answer<unknown>>(send: () => Promise<Sent>, shown = request.value!) => asShown(shown, askedFor, () => act('mch/return_info', { order_details_id }), send)

  const { submit: agree, pending } = useSubmit(async (question: string) => {
    const go = onward()
    const { value: shown } = request
    if (!await confirmed(question)) return
    const answer = await busy('', () => seen(() => commit('mch/return_agree', { order_details_id }), shown))
    if (!answer.ok) tell(answer)
    await load()
    if (answer.ok) go(next)
  })

  const shown = () => request.value?.return_info

  return {
    boxes, record, request, agree, pending,
    refuse: () => boxes.value?.open({ what: 'refuse', order_details_id, type: shown()?.type ?? '' }, shown, seen),
    pay: () => boxes.value?.open({ what: 'refund', order_details_id, most: shown()?.refundNum ?? 0, points: request.value?.goods_list.integral }, shown, seen),
    give: () => boxes.value?.open({ what: 'give', order_details_id }, shown, seen),
    async answered(ok: boolean) {
      const go = onward()
      await load()
      if (ok) go(next)
    },
  }
}
