import type { StockCell } from '@contract/merchandise'
import { computed, ref } from 'vue'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLayer } from '@/common/layers'
import { useLoad } from '@/common/loads'
import { ownShop } from '@/common/login'
import { onward, ownSteps } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import { mayBeSaved, outcomeShown } from '@/common/req/attempts'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { givenUp } from '@/common/unsaved'
import { addStock as texts, productModal } from '@/language/merchandise'

/** One choice of a product with its stock, and what is added to that. */
export interface StockRow {
  values: string[]
  stock: number
  stockWarn: number
  addStockNum: string
}

function rowOf(given: StockCell | StockCell[]): StockRow {
  const cells = Array.isArray(given) ? given : [given]
  const [{ stock = 0, stockWarn = 0 }] = cells
  return { values: cells.map(({ value }) => value), stock, stockWarn, addStockNum: '' }
}

const sameAs = (row: StockRow) => ({ values }: StockRow) => values.join() === row.values.join()

/**
 * Adds to the stock of a product, or takes from it, in one go. What is typed stays when the stock is read anew, unless it has
 * arrived there without an answer: whoever saves again then adds nothing twice, and the same amount typed again is more.
 */
export function useStock(p_id: () => string) {
  const attrList = ref<StockRow[]>([])
  /** What was sent without an answer, beside the stock that it was added to. */
  let lost: StockRow[] = []
  const own = ownSteps()

  function renewed(rows: StockRow[]) {
    if (lost.length && lost.every(row => rows.find(sameAs(row))?.stock === row.stock + Number(row.addStockNum))) {
      own(outcomeShown)
      for (const row of attrList.value) if (lost.find(sameAs(row))?.addStockNum === row.addStockNum) row.addStockNum = ''
      lost = []
    }
    return rows.map(row => ({ ...row, addStockNum: attrList.value.find(sameAs(row))?.addStockNum ?? '' }))
  }

  const record = useLoad(() => act('mch/up_stock_page', { shop_id: ownShop(), p_id: p_id() }), ({ attrList: rows }) => {
    attrList.value = renewed(rows.map(rowOf))
  }, true)

  /** At least one piece stays. */
  const isTooMuch = ({ stock, addStockNum }: StockRow) => Number(addStockNum) < 0 && -Number(addStockNum) >= stock

  function checkNum(row: StockRow) {
    if (!isTooMuch(row)) return
    toast(texts.tips[0])
    // the field shows 0 by itself, and a new amount can follow at once
    row.addStockNum = ''
  }

  const { submit: _sub, pending, done } = useSubmit(async () => {
    const amounts = attrList.value.map(({ addStockNum }) => Number(addStockNum) || 0)
    if (!amounts.length) return false
    if (!amounts.every(Number.isInteger)) {
      toast(texts.whole)
      return false
    }
    const choices = attrList.value.map(({ values }) => values.join())
    const sent = attrList.value.filter(({ addStockNum }) => Number(addStockNum)).map(row => ({ ...row }))
    const answer = await busy('', () => commit('mch/up_stock', { shop_id: ownShop(), p_id: p_id(), number: amounts.join(), choices }))
    if (answer.ok) toast(texts.tips[1])
    else if (answer.lost) toast(texts.unknown, 4000)
    else tell(answer)
    if (answer.lost) lost = sent
    return answer.ok
  }, goBack, 1500)

  const changed = computed(() => !done.value && attrList.value.some(({ addStockNum }) => Number(addStockNum)))
  useLayer(() => changed.value, async (leave = goBack) => {
    const go = onward()
    if (mayBeSaved()) {
      if (await givenUp()) go(leave)
    }
    else if (await confirmed(productModal.submit, { yes: productModal.save, no: productModal.cancel })) await _sub()
    else go(leave)
  }, true)

  return { attr: computed(() => record.data.value?.attr.map(({ attrName: [name] }) => name) ?? []), attrList, record, checkNum, _sub, pending }
}
