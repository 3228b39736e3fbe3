import type { Bargain, ProductAnswer, ProductFields } from '@contract/goods'
import type { GoodsCard } from '@contract/home'
import type { Code } from '@contract/envelope'
import { codeOf } from './codes'
import { decimal } from './money'

/** What a goods page was opened with: ordinary goods, a bargain, a flash sale, or goods shared for a reward. */
export interface GoodsQuery {
  pro_id?: string
  /** The product in a shared link. */
  productId?: string
  bargain_id?: string
  attr_id?: string
  /** How the bargain stood on the page that led here. */
  status?: string
  leftTime?: string
  isbegin?: string
  /** The flash sale, its kind, and whether the platform holds it. */
  id?: string
  navType?: string
  b_type?: string
  isDistribution?: string
  fx_id?: string
}

/** What the load of a product names beside its id. */
export function kindOf({ bargain_id, attr_id, id, navType, b_type, isDistribution, fx_id }: GoodsQuery): Omit<ProductFields, 'pro_id'> {
  if (bargain_id) return { type: 'KJ', attr_id, bargain_id }
  if (navType) return { type: b_type === '1' ? 'PM' : 'MS', navType, id }
  if (isDistribution === 'true') return { type: 'FX', id: fx_id }
  return {}
}

/** One piece list, as the server registers it and the confirmation takes it over. */
export function purchase(pid: number, cid: number, num: number, { id, isDistribution, fx_id }: GoodsQuery) {
  return JSON.stringify([{ pid }, { cid }, { num }, { sec_id: id || (isDistribution === 'true' ? fx_id : undefined) }])
}

/** Where a registered purchase is confirmed and paid. */
export function confirmation({ navType, b_type, isDistribution }: GoodsQuery, product: string) {
  const query = { product, isDistribution: isDistribution === 'true', canshu: true, returnR: 0 }
  if (!navType) return { route: '/pages/pay/orderDetailsr', query }
  return { route: '/pagesB/seckill/seckillDetailsr', query: b_type === '1' ? { ...query, b_type } : query }
}

/** Goods that are not on the shelf yet, or no longer. */
export const isOffShelf = ({ status }: { status: Code }) => [1, 3].includes(Number(status))

export type Unavailable = 'close' | 'commodity_delete' | 'shelf' | 'soldOut'

/** Why a product cannot be bought; a closed shop comes first. */
export function unavailable({ pro, shop_list }: ProductAnswer): Unavailable | undefined {
  if (Number(shop_list.is_open) === 2) return 'close'
  if (Number(pro.recycle) === 1) return 'commodity_delete'
  if (isOffShelf(pro)) return 'shelf'
  return codeOf(pro.num) === 0 ? 'soldOut' : undefined
}

export interface GoodsButton {
  name: 'share_make' | 'add_cart' | 'Buy_now'
  live: boolean
}

/** The buttons at the foot of a product. */
export function goodsButtons(answer: ProductAnswer): GoodsButton[] {
  const shared = Number(answer.pro.is_distribution) === 1
  const buyOnly = Number(answer.active) === 6
  const live = !unavailable(answer)
  if (live && shared) return [{ name: 'share_make', live }, { name: 'Buy_now', live }]
  if (shared || buyOnly) return [{ name: 'Buy_now', live }]
  return [{ name: 'add_cart', live }, { name: 'Buy_now', live }]
}

export interface GoodsPrice {
  /** Before the price: a member's. */
  member?: boolean
  price: string
  /** Struck through. */
  reference?: string
}

export function goodsPrice({ pro, active, is_grade }: ProductAnswer, isDistribution: boolean): GoodsPrice {
  if (Number(active) !== 1 || isDistribution) return { price: pro.price, reference: pro.yprice }
  if (Number(is_grade) === 1) return { member: true, price: pro.vip_price, reference: pro.vip_yprice }
  return { price: pro.vip_yprice }
}

export interface ListPrices {
  /** The ordinary price. */
  vip_yprice: string
  /** A member's; no lower where members pay the same. */
  vip_price: string
}

/** What goods of a list cost whom: some have no price of their own for members. */
export function listPrice({ vip_price, vip_yprice }: ListPrices, isGrade: boolean): { price: string, before?: string, member?: string } {
  const forMembers = decimal(vip_price).gt(0) && decimal(vip_price).lt(decimal(vip_yprice))
  if (!forMembers) return { price: vip_yprice }
  return isGrade ? { price: vip_price, before: vip_yprice } : { price: vip_yprice, member: vip_price }
}

/** About how high goods stand in a column, in rpx: with its badges before it, a longer name takes a second line. */
export function cardHeight({ product_title, name = '', rx, tj, xp }: GoodsCard) {
  const badges = Number(rx) + Number(tj) + Number(xp)
  return (product_title || name).length + 2.5 * badges > 11 ? 600 : 556
}

/** What a shopper's bargain, by its state in lists, is for its goods: 4 to begin, 0 under way, 3 paid, -1 over. */
export const BARGAIN_STATES: Record<number, number> = { 0: 4, 1: 0, 2: 0, 3: 3, [-1]: -1, [-2]: -1 }

/** A bargain as the page that led to its goods knew it; where that is not known it can be begun. */
export function bargainFrom({ bargain_id, status, leftTime, isbegin }: GoodsQuery): Bargain | undefined {
  if (!bargain_id) return undefined
  return { brStatus: BARGAIN_STATES[Number(status ?? 0)], isbegin: isbegin === '0' ? 0 : 1, leftTime: leftTime ? Number(leftTime) : undefined, content: '' }
}

export type BargainButton = { name: 'Bargain_now' | 'Continue_bargain' | 'Not_started', live: boolean }

/** The second button of a bargain, by its state and the seconds left; none begins with goods that cannot be bought. */
export function bargainButton({ leftTime = 1, brStatus, isbegin }: Omit<Bargain, 'content'>, missing?: Unavailable): BargainButton | undefined {
  if (leftTime <= 0 || brStatus === -1) return { name: 'Bargain_now', live: false }
  if (isbegin !== 1) return { name: 'Not_started', live: false }
  if (brStatus === 4) return { name: 'Bargain_now', live: !missing }
  if (brStatus === 0) return { name: 'Continue_bargain', live: true }
  return [1, 2, 3].includes(brStatus) ? { name: 'Bargain_now', live: false } : undefined
}

/** Height in px of the pictures of goods on offer, by the size of one and the width of the screen. */
export function galleryHeight(width: number, height: number, screen: number) {
  return width < screen ? height * width / screen : height * screen / width
}
