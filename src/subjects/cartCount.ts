import { act } from '@/common/req/action'
import { stored } from '@/common/storage'

/** The cart's place in the tab bar. */
const CART = 1

/** Shows on the cart's tab how many pieces lie in it. */
export function showCartCount(count: number) {
  if (count) uni.setTabBarBadge({ index: CART, text: String(count), fail() {} })
  else uni.removeTabBarBadge({ index: CART, fail() {} })
}

export const piecesOf = (rows: { num: number | string }[]) => rows.reduce((sum, { num }) => sum + Number(num), 0)

/** Counts the cart anew; nothing is answered, and the tab stays as it is, when that fails. */
export async function countCart() {
  if (!stored.get('access_id')) {
    showCartCount(0)
    return undefined
  }
  const { ok, data } = await act('cart/index', { cart_id: '', page: 1 })
  if (!ok) return undefined
  const count = piecesOf(data.data)
  showCartCount(count)
  return count
}
