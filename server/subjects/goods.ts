/*
 * Answers what is asked about one product: its page, buying it at once, marking it as a favourite,
 * its coupons and a code picture for sharing. The page starts from the goods found by id and
 * gathers price, stock, comments and shop around them, and a flash sale or bargain lays its own
 * values over the ordinary ones. Favourites and received coupons are written to the session's
 * world, where the next page reads them.
 */
import type { GoodsActions, Product } from '../../contract/goods'
import { money } from '../../src/rules/money'
import { num, open, refuse, type Answers } from '../answers'
import { codePath } from '../pictures/codePicture'
import { once } from '../once'
import { bargainGoods } from '../rules/bargains'
import { attributesOf, cheapest, classNameOf, detailOf, shelfOf, shopOf, stockOf } from '../rules/catalogue'
import { linesOf } from '../rules/checkout'
import { couponRow, couponsOf, covers, isExpired, mayReceive } from '../rules/coupons'
import { flashOffer, flashSale } from '../rules/flashSales'
import { commentsOf } from '../rules/goodsComments'
import { isMember, listPrices, priceFor } from '../rules/membership'
import { visited } from '../rules/shopVisits'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Goods, Sku } from '../world/goods'

/** The code that says so: the coupon stays in the list, and looks like it. */
const NONE_LEFT = 110

function find({ world }: Session, id: unknown) {
  return world.goods.find(goods => goods.id === num(id)) ?? refuse('商品不存在或已删除')
}

/**
 * Shared by the page and the coupon list, so both offer the same coupons.
 */
const couponsFor = (session: Session, goods: Goods) => couponsOf(session, goods).filter(coupon => covers(coupon, goods))

export const goods: Answers<GoodsActions> = {
  'product/index': open(({ pro_id, type, id, bargain_id }, session) => {
    const found = find(session, pro_id)
    const { world } = session
    visited(session, found.mch_id, `浏览了商品 ${found.name}`)
    // For other types flash stays undefined, and each later use of it falls back to the ordinary
    // value.
    const flash = ['MS', 'PM'].includes(String(type)) ? flashSale(session, found, id, type) : undefined
    // A sale may bring goods of its own in place of the ones found, so what follows reads goods
    // and not found.
    const { goods = found } = flash ?? {}
    // The id must belong to a sharing record of these very goods; an id from another product does
    // not count.
    const shared = type === 'FX' && world.sharedGoods.some(one => one.id === num(id) && one.goods_id === goods.id)
    // The sale's price comes first; without one it is the price for this person, which depends on
    // membership.
    const priceOf = (one: Sku) => flash?.priceOf(one) ?? priceFor(session, goods, one.price)
    const sku = cheapest(goods)
    const comments = commentsOf(session, goods)
    // The order of the spreads matters: flash?.pro replaces the fields above it, while the sharing
    // marks and user_id below it stand whatever a sale brings.
    const pro: Product = {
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
    // The bargain's fields are spread last and so replace the ones above, including the undefined
    // bargain.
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
      bargain: undefined,
      ...type === 'KJ' ? bargainGoods(session, bargain_id) : {},
    }
  }),

  'product/immediately_cart': ({ product }, session) => {
    // The lines themselves are thrown away: this runs so that linesOf can refuse before the
    // shopper goes on to checkout.
    linesOf(session, { product }, flashOffer(session, product))
    return {}
  },

  'product/collection': ({ pro_id, on }, session) => {
    const { world, person } = session
    const { id } = find(session, pro_id)
    // Removing first makes repeats harmless: switching on twice leaves one entry, and switching
    // off twice leaves none.
    world.favourites = world.favourites.filter(({ user_id, goods_id }) => !(user_id === person.id && goods_id === id))
    if (num(on)) world.favourites.push({ user_id: person.id, goods_id: id })
    return {}
  },

  'coupon/goods': open(({ pro_id }, session) => ({
    list: couponsFor(session, find(session, pro_id)).map(coupon => couponRow(session, coupon)),
  })),

  'coupon/receive': once(({ id }, { world, person }) => {
    const coupon = world.coupons.find(one => one.id === num(id)) ?? refuse('优惠券不存在')
    // the answer may have been lost
    if (mayReceive(world, coupon, person.id) <= 0) return {}
    if (coupon.gone) refuse('优惠券已下架', NONE_LEFT)
    if (isExpired(coupon)) refuse('优惠券已过期')
    if (!coupon.left) refuse('优惠券已抢光', NONE_LEFT)
    // Count and record change together, after every refusal, so a refused call takes nothing.
    coupon.left--
    world.received.push({ id: nextId(world.received), coupon_id: coupon.id, user_id: person.id, used: '', at: new Date() })
    return {}
  }),

  'getcode/share': ({ href }) => ({ imgUrl: codePath(String(href ?? '')) }),
}
