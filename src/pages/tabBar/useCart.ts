import type { CartItem, CartShop } from '@contract/cart'
import { computed, ref, watch } from 'vue'
import { piecesOf, showCartCount } from '@/common/cartCount'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { latest } from '@/common/loads'
import { act } from '@/common/req/action'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'
import { shoppingCart as texts } from '@/language/checkout'
import { money, sum, times } from '@/rules/money'

/** The shopper's cart: its rows, what is ticked, and what can be done with it. */
export function useCart() {
  const goods = ref<CartItem[]>([])
  const noStockList = ref<CartItem[]>([])
  const mch_list = ref<CartShop[]>([])
  const load = ref(false)
  const visitor = ref(false)
  const problem = ref('')
  /** Rows are ticked to be deleted, not to be bought. */
  const editing = ref(false)
  const ticks = ref<number[]>([])

  const ask = latest(() => act('cart/index', { cart_id: '', page: 1 }))

  async function _axios() {
    visitor.value = !stored.get('access_id')
    if (visitor.value) return
    await saving
    const before = changes
    const answer = await ask()
    if (!answer) return
    if (before !== changes) return _axios()
    visitor.value = answer.code === 404
    problem.value = answer.code === 200 ? '' : answer.message
    if (visitor.value) load.value = false
    else if (problem.value && load.value) tell(answer)
    if (answer.code !== 200) return
    goods.value = answer.data.data
    noStockList.value = answer.data.list
    mch_list.value = answer.data.mch_list
    load.value = true
  }

  watch(goods, rows => showCartCount(piecesOf(rows)), { deep: true })

  /** What is sold out cannot be bought, but it can be deleted. */
  const tickable = computed(() => goods.value.filter(({ stock }) => editing.value || stock > 0))
  const chosen = computed(() => tickable.value.filter(({ id }) => ticks.value.includes(id)))
  const total = computed(() => money(sum(chosen.value.map(({ price, num }) => times(price, num)))))

  const rowsOf = (shop?: CartShop) => tickable.value.filter(({ mch_id }) => !shop || mch_id === shop.id)

  /** Whether everything is ticked, of one shop or of the whole cart. */
  function allTicked(shop?: CartShop) {
    const rows = rowsOf(shop)
    return rows.length > 0 && rows.every(row => chosen.value.includes(row))
  }

  function tickAll(shop?: CartShop) {
    const ids = rowsOf(shop).map(({ id }) => id)
    const others = ticks.value.filter(id => !ids.includes(id))
    ticks.value = allTicked(shop) ? others : [...others, ...ids]
  }

  function _checkedOne(row: CartItem) {
    if (!tickable.value.includes(row)) return
    const { id } = row
    ticks.value = ticks.value.includes(id) ? ticks.value.filter(one => one !== id) : [...ticks.value, id]
  }

  /** The newest quantity of each row that the server has yet to hear of; `before` is what it knows. */
  const wanted = new Map<CartItem, { num: number, before: number }>()
  let saving: Promise<void> | undefined
  /** A cart that was asked for before the newest change is out of date when it arrives. */
  let changes = 0

  /** Counts at once. The server is told one number after the other, and only the newest. */
  function changeNumb(row: CartItem, num: number) {
    changes++
    wanted.set(row, { num, before: wanted.get(row)?.before ?? row.num })
    row.num = num
    saving ??= saveNumbers().finally(() => saving = undefined)
  }

  async function saveNumbers() {
    for (const [row, { num, before }] of wanted) {
      wanted.delete(row)
      const answer = await act('cart/num', { cart_id: row.id, num })
      if (answer.code === 200) continue
      tell(answer)
      wanted.delete(row)
      row.num = before
    }
  }

  const { submit: change } = useSubmit(async (row: CartItem, attribute_id: number) => {
    const answer = await busy('', () => act('cart/change', { cart_id: row.id, attribute_id }))
    if (answer.code !== 200) tell(answer)
    await _axios()
    return false
  })

  const { submit: clearNoStock } = useSubmit(async () => {
    const answer = await act('cart/clear', {})
    if (answer.code === 200) noStockList.value = []
    else tell(answer)
    return false
  })

  const { submit: _delete } = useSubmit(async () => {
    if (!chosen.value.length) toast(texts.pick)
    else if (editing.value) await remove()
    else await settle()
    return false
  })

  const ids = () => chosen.value.map(({ id }) => id).join(',')

  async function remove() {
    if (!await confirmed(texts.delDisc, { yes: texts.confirm, no: texts.cancel })) return
    const answer = await busy('', () => act('cart/del', { cart_id: ids() }))
    if (answer.code === 200) await _axios()
    else tell(answer)
  }

  async function settle() {
    await saving
    openPage('/pages/pay/orderDetailsr', { cart_id: ids(), canshu: true, returnR: 0 })
  }

  return {
    goods, noStockList, mch_list, load, visitor, problem, editing, chosen, total,
    _axios, allTicked, tickAll, _checkedOne, changeNumb, change, clearNoStock, _delete,
  }
}
