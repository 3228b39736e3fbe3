/*
 * Lists a merchant's products and runs the buttons on each row. press passes a button on to does,
 * which either opens a page for the row or hands it to submit, and submit picks the request from
 * change. After an answer the row is renewed; after a lost one, unsure makes the next submit
 * reload the list instead of acting. The row kept in opened links leaving for another page with
 * the renewal on return.
 */
import type { MerchantGoods } from '@contract/merchandise'
import { watch } from 'vue'
import { busy, confirmed, deleting, toast } from '@/common/feedback'
import { isLogin, tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { useFilter } from '@/common/loads'
import { ownShop } from '@/common/login'
import { onShown } from '@/common/onReturn'
import { act, commit } from '@/common/req/action'
import { openPage } from '@/common/routes'
import { useRowSubmit } from '@/common/submits'
import { myPro as texts, productModal } from '@/language/merchandise'
import type { ProductButton } from '@/rules/products'
import type { Side } from './sides'

export const SALE = 1
export const AUDIT = 2

/** A merchant's products, those on sale or all of them, and what can be done with each. */
export function useMyProducts(side: Side) {
  const { choices, follow } = useFilter({ type: SALE })
  const list = usePagedList<MerchantGoods>(async (page) => {
    const shop = { shop_id: ownShop(), type: choices.value.type }
    // The first page has a request of its own, without a page number and with the loading notice;
    // later pages come quietly through the other one.
    const answer = await (page === 1 ? busy(texts.loading, () => act('mch/my_merchandise', shop)) : act('mch/my_merchandise_load', { ...shop, page }))
    return answer.ok ? { rows: answer.data.list } : answer
  }, { id: ({ id }) => id })
  const changeTabBar = follow(() => list.reload({ keep: true }))

  /** Whose page was opened; only that one has changed when somebody is back. */
  let opened: MerchantGoods | undefined
  onShown(() => isLogin(() => {
    // With no opened row, as on the first showing, the whole list is loaded. opened is cleared
    // right after, so a later showing without a visit to a product's page reloads everything
    // again.
    void (opened ? list.renew(opened) : list.reload({ keep: true }))
    opened = undefined
  }))

  function open(row: MerchantGoods, page: string, pageStatus?: string) {
    opened = row
    openPage(`${side.folder}/${page}`, { pageStatus, p_id: row.id })
  }

  const _checkDetail = (row: MerchantGoods) => open(row, 'uploadPro', 'see')

  const change = {
    // The state that the row shows now is sent along, not the one wished for. One request thus
    // serves both upPro and downPro, and a row that is out of date would send the wrong state.
    upPro: ({ id: p_id, status }: MerchantGoods) => commit('mch/my_merchandise_status', { shop_id: ownShop(), p_id, status }),
    submitAudit: ({ id: p_id, mch_status }: MerchantGoods) => commit('mch/submit_audit', { shop_id: ownShop(), p_id, mch_status }),
    delPro: ({ id: p_id }: MerchantGoods) => commit('mch/del_my_merchandise', { shop_id: ownShop(), p_id }),
  }

  /** An answer was lost: the same button may mean the opposite by now, until the rows have come anew. */
  let unsure = false
  watch(list.rows, () => unsure = false)

  const { submit, pending } = useRowSubmit(({ id }: MerchantGoods) => id, async (row, what: keyof typeof change) => {
    if (unsure) {
      // This press only reads the list anew, whichever row it was on. If that fails, unsure stays
      // true and the next press tries again.
      unsure = !await list.reload({ keep: true })
      return toast(unsure ? texts.notLoaded : texts.changed)
    }
    const answer = await change[what](row)
    // Set before anything else is awaited, and an answer that did arrive clears it.
    unsure = !!answer.lost
    if (answer.ok) toast(what === 'delPro' ? texts.delSuccess : what === 'upPro' ? answer.message : texts.success)
    else tell(answer)
    // one that is refused may stand otherwise by now
    if (!answer.lost) await list.renew(row)
  })

  const turn = (row: MerchantGoods) => submit(row, 'upPro')
  const ask = (row: MerchantGoods) => submit(row, 'submitAudit')

  /** What each button does. */
  const does: Record<ProductButton, (row: MerchantGoods) => unknown> = {
    edit: row => open(row, 'uploadPro', 'editor'),
    stock: row => open(row, 'addStock'),
    upPro: turn,
    downPro: turn,
    submitAudit: ask,
    cancelAudit: ask,
    // Nothing is sent unless the question is confirmed.
    delPro: async row => await confirmed(productModal.delPro, deleting) && submit(row, 'delPro'),
  }

  // While a row's request runs, its buttons do nothing, and this holds for those that open a page
  // too.
  const press = (row: MerchantGoods, button: ProductButton) => pending(row) || does[button](row)

  return { list, choices, changeTabBar, _checkDetail, press, pending }
}
