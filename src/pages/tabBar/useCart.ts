/*
 * Loads the cart and derives from it the goods, the sold-out rows, the ticks and the total. New
 * quantities are written to the rows first and sent afterwards, so the loader reads through
 * unchanged and the checkout waits for saved. Changing, clearing and deleting rows end in
 * showChanged, which reads the cart anew. What _delete does depends on the mode: it removes the
 * ticked rows while editing and otherwise takes them to the order page.
 */
import type { ActionApi } from '@contract/action'
import type { CartItem, CartShop } from '@contract/cart'
import { computed, ref, watch } from 'vue'
import { piecesOf, showCartCount } from '@/subjects/cartCount'
import { busy, confirmed, deleting as asDeletion, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { useRowSubmit, useSubmit } from '@/common/submits'
import { useTicks } from '@/common/ticks'
import { shoppingCart as texts } from '@/language/checkout'
import { money, sum, times } from '@/rules/money'
import { useQuantities } from './useQuantities'

type Cart = ActionApi['cart/index']['data']

const NOTHING: Cart = { data: [], list: [], mch_list: [], login_status: 0, grade: 0 }

/** The shopper's cart: its rows, what is ticked, and what can be done with it. */
export function useCart() {
  const visitor = ref(false)
  /** Rows are ticked to be deleted, not to be bought: each way has ticks of its own. */
  const editing = ref(false)
  const { changeNumb, saved, unchanged } = useQuantities()

  const record = useLoad(async (): Promise<Answer<Cart>> => {
    // Without an access_id the server is not asked. That case and a 404 both make a visitor, who
    // gets an empty cart as a success instead of an error.
    const answer = stored.get('access_id') ? await unchanged(() => act('cart/index', { cart_id: '', page: 1 })) : undefined
    visitor.value = !answer || answer.code === 404
    return answer && !visitor.value ? answer : { code: 200, ok: true, message: '', data: NOTHING }
  })
  const { data: cart, load: _axios } = record

  const mch_list = computed(() => cart.value?.mch_list ?? [])
  const goods = computed(() => cart.value?.data ?? [])
  const noStockList = computed(() => cart.value?.list ?? [])
  watch(cart, () => {
    const ordered = store.cart_ordered.split(',')
    // With "12,15" ordered, the notice waits until neither id is left among the goods or the
    // sold-out rows. A visitor's cart is empty anyway and proves nothing.
    if (!store.cart_ordered || visitor.value || [...goods.value, ...noStockList.value].some(({ id }) => ordered.includes(String(id)))) return
    store.cart_ordered = ''
    toast(texts.ordered, 3000)
  })
  // Deep, because changeNumb alters num inside a row and leaves the list itself the same. A cart
  // that has run empty also ends editing.
  watch(goods, (rows) => {
    showCartCount(piecesOf(rows))
    editing.value &&= rows.length > 0
  }, { deep: true })

  /** What is sold out cannot be bought, but it can be deleted. */
  const tickable = computed(() => goods.value.filter(({ stock }) => editing.value || stock > 0))
  const idsOf = (shop: CartShop) => tickable.value.filter(({ mch_id }) => mch_id === shop.id).map(({ id }) => id)
  const offered = () => tickable.value.map(({ id }) => id)
  const buying = useTicks(offered)
  const deleting = useTicks(offered)
  // Ticks for deletion are dropped at each switch of mode; those for buying are left alone.
  watch(editing, deleting.untick)
  const ticks = computed(() => editing.value ? deleting : buying)
  const ticked = computed(() => ticks.value.ticked.value)
  // Two pieces at 10 and one at 5 come to 25 when both rows are ticked.
  const total = computed(() => money(sum(goods.value.filter(({ id }) => ticked.value.includes(id)).map(({ price, num }) => times(price, num)))))

  async function showChanged(answer: Answer<unknown>) {
    // what has left the cart here was not ordered
    if (answer.ok) store.cart_ordered = ''
    else tell(answer)
    // Read again after a refusal too, so that the rows show what the server holds.
    await _axios()
  }

  const { submit: change } = useRowSubmit(({ id }: CartItem) => id, async (row, attribute_id: number) => {
    await showChanged(await busy('', () => commit('cart/change', { cart_id: row.id, attribute_id })))
  })

  const { submit: clearNoStock } = useSubmit(async () => {
    await showChanged(await commit('cart/clear', {}))
  })

  const { submit: _delete, pending } = useSubmit(async () => {
    // The ids are noted before any waiting, so the rows deleted are those that were ticked at the
    // tap.
    const cart_id = ticked.value.join(',')
    if (!cart_id) toast(texts.pick)
    else if (editing.value) await remove(cart_id)
    else await settle(cart_id)
  })

  async function remove(cart_id: string) {
    if (!await confirmed(texts.delDisc, asDeletion)) return
    await showChanged(await busy('', () => commit('cart/del', { cart_id })))
  }

  async function settle(cart_id: string) {
    const go = onward()
    // The order page is given ids and no quantities, so the server has to know the numbers first.
    await saved()
    // goods that were ordered may have left the cart since it was read
    if (store.cart_ordered) await busy('', _axios)
    // If "3,5" has become "3" during the waits, nothing opens: the shopper would be ordering
    // something other than what was ticked.
    if (ticked.value.join(',') !== cart_id) return
    go(() => openPage('/pages/pay/orderDetailsr', { cart_id, canshu: true, returnR: 0 }))
  }

  return {
    record, mch_list, goods, noStockList, visitor, editing, ticks, ticked, idsOf, total, pending,
    _axios, changeNumb, change, clearNoStock, _delete,
  }
}
