import type { CouponKind, CouponKinds, OwnCoupon } from '@contract/coupons'

export const COUPONS: CouponKinds = { freight: 1, money: 2, discount: 3, members: 4, gift: 5 }

/** What a shop calls them: in the list of those that it has issued the kind arrives as this text. */
export const COUPON_NAMES: Record<CouponKind, string> = {
  [COUPONS.freight]: '免邮券',
  [COUPONS.money]: '满减券',
  [COUPONS.discount]: '折扣券',
  [COUPONS.members]: '会员券',
  [COUPONS.gift]: '会员礼品',
}

type Worth = Pick<OwnCoupon, 'activity_type' | 'money' | 'discount'>

/** What a coupon takes off, in a page's words for tenths of the price and for free freight. One for members is worth an amount, or else a discount. */
export function worthOf({ activity_type, money, discount }: Worth, tenths: string, freight = ''): string {
  const [amount, rate] = [`￥${money}`, `${discount}${tenths}`]
  const worth: Record<CouponKind, string> = {
    [COUPONS.freight]: freight,
    [COUPONS.money]: amount,
    [COUPONS.discount]: rate,
    [COUPONS.members]: Number(money) ? amount : rate,
    [COUPONS.gift]: '',
  }
  return worth[activity_type] ?? ''
}

/** The same where coupons are offered: of one for members only its conditions are told there. */
export const offeredWorth = (coupon: Worth, tenths: string, freight = '') => coupon.activity_type === COUPONS.members ? '' : worthOf(coupon, tenths, freight)
