/*
 * Texts for signing in, points and coupons. `pack` treats a list like a table, entry by entry, so
 * it stays a real array that can be looped over. An entry is known by its position alone: add new
 * ones at the end, because moving one changes what its readers show.
 */
import type { CouponKind } from '@contract/coupons'
import { COUPONS } from '@/rules/coupons'
import { pack, t } from './pack'

/**
 * `week` begins with Sunday, the order of `Date.getDay()`, where 0 is Sunday and 6 is Saturday.
 * `Section` and `Tips[3]` enclose a number: 2 reads "第2次签到，获得" or "The 2. time today: ".
 */
export const sign = pack({
  title: t('签到', 'Sign in'),
  Current: t('当前积分', 'Points'),
  ruel: t('签到规则', 'Rules'),
  todaySigning: t('今日已签到', 'Signed in today'),
  signIn: t('签到', 'Sign in'),
  Tips: [t('已连续签到', 'Days in a row: '), t('本月签到', 'This month: '), t('签到成功', 'Signed in'), t('次签到，获得', '. time today: '), t('今天还可以签到', 'Left today: '), t('今天的签到次数已用完', 'That was all for today'), t('距下次', 'next in ')],
  day: t('天', ''),
  second: t('次', ''),
  Section: t('第', 'The '),
  get: t('获得', 'You have earned '),
  integral: t('积分', ' points'),
  week: [t('日', 'S'), t('一', 'M'), t('二', 'T'), t('三', 'W'), t('四', 'T'), t('五', 'F'), t('六', 'S')],
  today: t('今', 'Today'),
  got: t('我知道了', 'Got it'),
})

export const myScore = pack({
  title: t('我的积分', 'My points'),
  availableIntegral: t('可用积分', 'Points'),
  signIn: t('签到赚积分', 'Sign in'),
  instructions: t('积分说明', 'Rules'),
  tabs: [t('全部明细', 'All'), t('获得明细', 'Gained'), t('使用明细', 'Used')],
  none: t('暂无记录', 'Nothing yet'),
})

/**
 * `activity_type` is keyed by the values of `COUPONS`, so the kind of a coupon leads straight to
 * its name. `satisfies` makes the type check fail when a kind has no name, yet leaves the inferred
 * type alone. A plain annotation would turn the names into `unknown`, and `Packed` could no longer
 * make strings of them.
 */
export const mycoupon = pack({
  title: t('我的优惠券', 'My coupons'),
  tabBar: [t('未使用', 'Usable'), t('已使用', 'Used'), t('已过期', 'Expired')],
  activity_type: {
    [COUPONS.freight]: t('免邮券', 'Free freight'),
    [COUPONS.money]: t('满减券', 'Money off'),
    [COUPONS.discount]: t('折扣券', 'Discount'),
    [COUPONS.members]: t('会员券', 'Members'),
    [COUPONS.gift]: t('会员礼品', 'Gift'),
  } satisfies Record<CouponKind, unknown>,
  endTime: t('到期', 'last day'),
  coupon_mail: t('免邮', 'Free'),
  coupon_discount: t('折', '/10'),
  instructions: t('使用说明', 'How to use it'),
  instructionsText: [t('每次开通或续费会员，可以领取一次。', 'Every purchase or renewal of a membership brings one.'), t('可以领取到 ', 'Ask for it by '), t('。', '.')],
  toUse: t('去使用', 'Use it'),
  beUse: t('已使用', 'Used'),
  expired: t('已过期', 'Expired'),
  noCoupon: t('暂无优惠券', 'No coupons here'),
  bottomBtn: t('去领券中心', 'Get more coupons'),
  unLogin: t('登录后查看您的优惠券', 'Log in to see your coupons'),
  login: t('去登录', 'Log in'),
})

/**
 * `fold` follows a number of tenths: 8.5 reads "8.5折" or "8.5/10", and both mean that 85% of the
 * price is paid.
 */
export const coupon = pack({
  title: t('领券中心', 'Coupons'),
  coupon: [t('平台优惠券', 'Mall'), t('店铺优惠券', 'Shops'), t('我的优惠券', 'My coupons'), t('暂无优惠券', 'No coupons here')],
  points: [t('立即领取', 'Get it'), t('已抢光', 'All gone'), t('去使用', 'Use it')],
  fold: t('折', '/10'),
  received: t('已领取', 'Received'),
})

export const coupon_detail = pack({
  title: t('领取会员礼品', 'Your gift'),
  Balance: [t('钱包余额', 'Wallet'), t('可用', 'you have '), t('使用余额', 'From the wallet')],
  placeholder: t('请输入使用金额', 'How much of it'),
  need_pay: t('还需支付 ', 'Left to pay: '),
  start_payment: [t('立即支付', 'Pay now'), t('立即领取', 'Get it')],
})
