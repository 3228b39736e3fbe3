import type { GoodsActions, GoodsCoupon, Product } from '../../contract/goods'
import { dayText } from '../../src/rules/dates'
import { money, sum, times } from '../../src/rules/money'
import { num, open, refuse, type Answers } from '../answers'
import { isOpen, linesOf } from '../rules/checkout'
import { codePath } from '../pictures/codePicture'
import { covers, isExpired, isOffered, limitOf, mayReceive } from '../rules/coupons'
import { classNameOf, detailOf, onSale, shelfOf } from '../rules/catalogue'
import { isMember, memberPrice, priceFor } from '../rules/membership'
import { bargainGoods } from '../rules/bargains'
import { flashOffer, flashSale } from '../rules/flashSales'
import type { Session } from '../session'
import { visited } from '../rules/shopVisits'
import { nextId } from '../world'
import type { Coupon, Goods, GoodsComment, Sku } from '../world/goods'

/** The code that says so: the coupon stays in the list, and looks like it. */
const NONE_LEFT = 110

export function attributesOf({ groups, skus }: Goods, priceOf = (sku: Sku) => sku.price, most = Infinity) {
  return {
    attrList: groups.map(({ attrName, values }) => ({ attrName, attr: values.map(attributeValue => ({ attributeValue })) })),
    attribute_list: skus.map(sku => ({ cid: sku.id, path: sku.path.join(','), price: money(priceOf(sku)), Stock: Math.min(sku.stock, most), img: sku.img })),
  }
}

export const stockOf = ({ skus }: Goods) => sum(skus.map(({ stock }) => stock))

export const cheapest = ({ skus }: Goods) => skus.reduce((low, sku) => sku.price < low.price ? sku : low)

/** What the cheapest choice costs everybody, and members: some goods have no other price for them. */
export function listPrices(session: Session, goods: Goods) {
  const { price } = cheapest(goods)
  return { vip_price: money(memberPrice(session, goods, price)), vip_yprice: money(price) }
}

function find({ world }: Session, id: unknown) {
  return world.goods.find(goods => goods.id === num(id)) ?? refuse('商品不存在或已删除')
}

export function couponsOf({ world }: Session, goods: Pick<Goods, 'mch_id'>) {
  return world.coupons.filter(coupon => (coupon.mch_id === 0 || coupon.mch_id === goods.mch_id) && isOffered(coupon))
}

const couponsFor = (session: Session, goods: Goods) => couponsOf(session, goods).filter(coupon => covers(coupon, goods))

export function couponRow(session: Session, coupon: Coupon): GoodsCoupon {
  const received = !session.visitor && mayReceive(session.world, coupon, session.person.id) <= 0
  return {
    id: coupon.id,
    name: coupon.name,
    activity_type: coupon.activity_type,
    money: coupon.money,
    discount: times(coupon.discount, 10),
    limit: limitOf(coupon),
    point: received ? '可用商品' : coupon.left ? '立即领取' : '已抢光',
  }
}

function commentRow(session: Session, { id, user_id, anonymous, sku_id, content, created }: GoodsComment, { skus }: Goods) {
  const buyer = session.world.people.find(person => person.id === user_id)
  const named = buyer && !anonymous
  return {
    id,
    user_name: named ? buyer.nickname : '',
    headimgurl: session.picture(named ? buyer.headimgurl : 'images/icon1/noLogin.png'),
    add_time: dayText(created),
    attribute_str: skus.find(sku => sku.id === sku_id)?.path.join(' ') ?? '',
    content,
  }
}

/** What buyers say, the newest first. */
export const commentsOf = (session: Session, goods: Goods) => session.world.goodsComments
  .filter(({ goods_id }) => goods_id === goods.id)
  .sort((one, other) => other.created.getTime() - one.created.getTime())
  .map(comment => commentRow(session, comment, goods))

export function shopOf(session: Session, mch_id: number) {
  const { world } = session
  const merchant = world.merchants.find(({ id }) => id === mch_id) ?? refuse('店铺不存在')
  const { id, name, logo } = merchant
  const sold = onSale(world).filter(one => one.mch_id === id)
  return {
    shop_id: id,
    shop_logo: session.picture(logo),
    shop_name: name,
    quantity_on_sale: sold.length,
    quantity_sold: sum(sold.map(({ volume }) => volume)),
    collection_num: id * 120 + world.followed.filter(one => one.mch_id === id).length,
    is_open: isOpen(merchant) ? 1 : 2,
  }
}

export const goods: Answers<GoodsActions> = {
  'product/index': open(({ pro_id, type, id, bargain_id }, session) => {
    const found = find(session, pro_id)
    const { world } = session
    visited(session, found.mch_id, `浏览了商品 ${found.name}`)
    const flash = ['MS', 'PM'].includes(String(type)) ? flashSale(session, found, id) : undefined
    const { goods = found } = flash ?? {}
    const shared = type === 'FX' && world.sharedGoods.some(one => one.id === num(id) && one.goods_id === goods.id)
    const priceOf = (one: Sku) => flash?.price ?? priceFor(session, goods, one.price)
    const sku = cheapest(goods)
    const comments = commentsOf(session, goods)
    const pro: Product = {
      id: goods.id,
      name: goods.name,
      subtitle: goods.subtitle,
      img_arr: goods.img_arr.map(path => session.picture(path)),
      price: money(priceOf(sku)),
      yprice: money(sku.yprice),
      ...listPrices(session, goods),
      volume: goods.volume,
      content: detailOf(session, goods),
      brand_name: goods.brand_name,
      cat_name: classNameOf(goods),
      status: shelfOf(goods),
      recycle: goods.recycle,
      num: stockOf(goods),
      ...flash?.pro,
      is_distribution: shared ? 1 : 0,
      canbuy: shared ? 1 : 0,
      user_id: session.visitor ? '' : session.person.id,
    }
    return {
      pro,
      qj_price: money(priceOf(sku)),
      ...attributesOf(goods, priceOf, flash?.pro.num),
      type: !session.visitor && world.favourites.some(({ user_id, goods_id }) => user_id === session.person.id && goods_id === goods.id),
      active: goods.active,
      is_grade: isMember(session) ? 1 : 0,
      shop_list: shopOf(session, goods.mch_id),
      coupon_str: couponsFor(session, goods).map(({ name }) => name),
      coupon_status: goods.active === 6 ? 0 : 1,
      comments: comments.slice(0, 2),
      commentsTotal: comments.length,
      access_id: '',
      navType: flash?.navType,
      bargain: type === 'KJ' ? bargainGoods(session, bargain_id) : undefined,
    }
  }),

  'product/immediately_cart': ({ product }, session) => {
    linesOf(session, { product }, flashOffer(session, product))
    return {}
  },

  'product/collection': ({ pro_id, on }, session) => {
    const { world, person } = session
    const { id } = find(session, pro_id)
    world.favourites = world.favourites.filter(({ user_id, goods_id }) => !(user_id === person.id && goods_id === id))
    if (num(on)) world.favourites.push({ user_id: person.id, goods_id: id })
    return {}
  },

  'coupon/goods': open(({ pro_id }, session) => ({
    list: couponsFor(session, find(session, pro_id)).map(coupon => couponRow(session, coupon)),
  })),

  'coupon/receive': ({ id }, { world, person }) => {
    const coupon = world.coupons.find(one => one.id === num(id)) ?? refuse('优惠券不存在')
    // the answer may have been lost
    if (mayReceive(world, coupon, person.id) <= 0) return {}
    if (coupon.gone) refuse('优惠券已下架', NONE_LEFT)
    if (isExpired(coupon)) refuse('优惠券已过期')
    if (!coupon.left) refuse('优惠券已抢光', NONE_LEFT)
    coupon.left--
    world.received.push({ id: nextId(world.received), coupon_id: coupon.id, user_id: person.id, used: '', at: new Date() })
    return {}
  },

  'getcode/share': ({ href }) => ({ imgUrl: codePath(String(href ?? '')) }),
}
