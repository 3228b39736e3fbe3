import { busy, toast } from './feedback'
import { useGoodsDetail } from './goodsDetail'

/** Puts goods of a list into the cart, through the same sheet as on their own page. */
export function useCartSheet(openSheet: (cid?: number) => void) {
  const { query, answer, problem, haveSkuBean, sheet, Dorvane_axios, Dorvane_confirm, _shopping } = useGoodsDetail(openSheet)

  async function shopping_j(id: number) {
    query.value = { pro_id: String(id) }
    answer.value = undefined
    haveSkuBean.value = undefined
    await busy('', Dorvane_axios)
    if (answer.value) void _shopping()
    else toast(problem.value)
  }

  return { sheet, shopping_j, _confirm: Dorvane_confirm }
}
