import { busy, toast } from '@/common/feedback'
import { onward } from '@/common/onward'
import { useSubmit } from '@/common/submits'
import { useGoodsDetail } from './goodsDetail'

/** Puts goods of a list into the cart, through the same sheet as on their own page. */
export function useCartSheet(openSheet: (cid?: number) => void) {
  const { query, answer, record, haveSkuBean, sheet, Dorvane_axios, Dorvane_confirm, _shopping } = useGoodsDetail(openSheet)

  const { submit: shopping_j } = useSubmit(async (id: number) => {
    const go = onward()
    query.value = { pro_id: String(id) }
    answer.value = undefined
    haveSkuBean.value = undefined
    await busy('', Dorvane_axios)
    if (answer.value) go(_shopping)
    else toast(record.problem.value)
  })

  return { sheet, shopping_j, _confirm: Dorvane_confirm }
}
