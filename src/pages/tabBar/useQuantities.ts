import type { CartItem } from '@contract/cart'
import { tell } from '@/common/gate'
import { commit } from '@/common/req/action'

/** How many pieces of the cart's rows: a number counts at once, and the server is told one after the other, only the newest. */
export function useQuantities() {
  /** What the server has yet to hear of; `before` is what it knows. */
  const wanted = new Map<CartItem, { num: number, before: number }>()
  let saving: Promise<void> | undefined
  let changes = 0

  function changeNumb(row: CartItem, num: number) {
    changes++
    wanted.set(row, { num, before: wanted.get(row)?.before ?? row.num })
    row.num = num
    saving ??= saveNumbers().finally(() => saving = undefined)
  }

  async function saveNumbers() {
    for (const [row, { num, before }] of wanted) {
      wanted.delete(row)
      const answer = await commit('cart/num', { cart_id: row.id, num })
      if (answer.ok) continue
      tell(answer)
      wanted.delete(row)
      row.num = before
    }
  }

  /** A cart that was asked for before the newest change is out of date when it arrives: it is asked for again. */
  async function unchanged<Result>(ask: () => Promise<Result>): Promise<Result> {
    await saving
    const before = changes
    const answer = await ask()
    return before === changes ? answer : unchanged(ask)
  }

  return { changeNumb, unchanged, saved: async () => saving }
}
