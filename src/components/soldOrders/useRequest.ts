import type { Id } from '@contract/envelope'
import { onLoad } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { busy, confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { onShown } from '@/common/onReturn'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import { useSubmit } from '@/common/submits'
import type Answers from './answers.vue'

/** A request that a shop looks at and answers; `next` follows an answer. For pages, which show it in a `requestPage`. */
export function useRequest(next: () => void) {
  let order_details_id: Id = 0
  onLoad(query => void (order_details_id = Number(query?.order_details_id)))

  const boxes = ref<InstanceType<typeof Answers>>()
  const record = useLoad(() => act('mch/return_info', { order_details_id }))
  const { data: request, load } = record
  onShown(load)

  const { submit: agree, pending } = useSubmit(async (question: string) => {
    const go = onward()
    if (!await confirmed(question)) return
    const answer = await busy('', () => commit('mch/return_agree', { order_details_id }))
    if (!answer.ok) tell(answer)
    await load()
    if (answer.ok) go(next)
  })

  const shown = () => request.value?.return_info

  return {
    boxes, record, request, agree, pending,
    refuse: () => boxes.value?.open({ what: 'refuse', order_details_id, type: shown()?.type ?? '' }, shown),
    pay: () => boxes.value?.open({ what: 'refund', order_details_id, most: shown()?.refundNum ?? 0, points: request.value?.goods_list.integral }, shown),
    give: () => boxes.value?.open({ what: 'give', order_details_id }, shown),
    async answered(ok: boolean) {
      const go = onward()
      await load()
      if (ok) go(next)
    },
  }
}
