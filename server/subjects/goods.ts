import type { GoodsActions, GoodsCoupon, Product } from '../../contract/goods'
import { money, sum, times } from '../../src/rules/money'
import { num, open, refuse, type Answers } from '../answers'
import { linesOf, priceFor, walletOf } from '../checkout'
import { codePath } from '../codePicture'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Coupon, Goods, Sku } from '../world/goods'

export function attributesOf({ groups, skus }: Goods, priceOf = (sku: Sku) => sku.price) {
  return {
    attrList: groups.map(({ attrName, values }) => ({ attrName, attr: values.map(attributeValue => ({ attributeValue })) })),
    attribute_list: skus.map(sku => ({ cid: sku.id, path: sku.path.join(','), price: money(priceOf(sku)), Stock: sku.stock })),
  }
}

export const stockOf = ({ skus }: Goods) => sum(skus.map(({ stock }) => stock))

export const cheapest = ({ skus }: Goods) => skus.reduce((low, sku) => sku.price < low.price ? sku : low)

function find({ world }: Session, id: unknown) {
  return world.goods.find(goods => goods.id === num(id)) ?? refuse('商品不存在或已删除')
}

function couponsOf({ world }: Session, goods: Goods) {
  return world.coupons.filter(({ mch_id }) => mch_id === 0 || mch_id === goods.mch_id)
}

function couponRow(session: Session, coupon: Coupon): GoodsCoupon {
  const received = !session.visitor && session.world.received.some(({ user_id, coupon_id }) => user_id === session.person.id && coupon_id === coupon.id)
  return {
    id: coupon.id,
    name: coupon.name,
    activity_type: coupon.activity_type,
    money: coupon.money,
    discount: times(coupon.discount, 10),
    limit: coupon.from ? `满 ${coupon.from} 元可用` : '无门槛',
    point: received ? '可用商品' : coupon.left ? '立即领取' : '已抢光',
  }
}

/** What is different when goods are opened as a bargain. */
function bargainOf(goods: Goods) {
  const { price } = cheapest(goods)
  return {
    cs_num: goods.volume,
    cs_price: money(price),
    cs_yprice: money(times(price, 0.5)),
    leftTime: 7200,
    brStatus: 4,
    isbegin: 1,
    content: '<p>邀请好友一起砍价，在规定时间内砍到底价即可购买。</p>',
  }
}

export const goods: Answers<GoodsActions> = {
  'product/index': open(({ pro_id, type, id }, session) => {
    const goods = find(session, pro_id)
    const { world } = session
    const shop = world.merchants.find(merchant => merchant.id === goods.mch_id) ?? refuse('店铺不存在')
    const others = world.goods.filter(({ mch_id, status }) => mch_id === shop.id && status === 2)
    const sale = ['MS', 'PM'].includes(String(type)) ? world.flashSales.find(one => one.id === num(id)) : undefined
    const priceOf = (one: Sku) => sale?.price ?? priceFor(session, goods, one)
    const sku = cheapest(goods)
    const member = !session.visitor && walletOf(session).grade_rate < 1
    const shared = type === 'FX'
    const pro: Product = {
      id: goods.id,
      name: goods.name,
      img_arr: goods.img_arr.map(path => session.picture(path)),
      price: money(sku.price),
      yprice: money(goods.yprice),
      vip_price: money(sku.vip_price),
      vip_yprice: money(sku.price),
      volume: goods.volume,
      content: goods.content.replaceAll('src="/operator/', `src="${session.picture('')}`),
      brand_name: goods.brand_name,
      cat_name: goods.cat_name,
      status: goods.status,
      recycle: goods.recycle,
      num: stockOf(goods),
      is_distribution: shared ? 1 : 0,
      canbuy: shared ? 1 : 0,
      user_id: session.visitor ? '' : session.person.id,
    }
    return {
      pro,
      qj_price: money(priceOf(sku)),
      ...attributesOf(goods, priceOf),
      type: !session.visitor && world.favourites.some(({ user_id, goods_id }) => user_id === session.person.id && goods_id === goods.id),
      active: goods.active,
      is_grade: member ? 1 : 0,
      shop_list: {
        shop_id: shop.id,
        shop_logo: session.picture(`images/people/${shop.id + 40}.svg`),
        shop_name: shop.name,
        quantity_on_sale: others.length,
        quantity_sold: sum(others.map(({ volume }) => volume)),
        collection_num: world.favourites.length + shop.id * 120,
        is_open: shop.mch_status === 1 ? 1 : 2,
      },
      coupon_str: couponsOf(session, goods).map(({ name }) => name),
      coupon_status: goods.active === 6 ? 0 : 1,
      access_id: '',
      bargain: type === 'KJ' ? bargainOf(goods) : undefined,
    }
  }),

  'product/immediately_cart': ({ product }, session) => {
    linesOf(session, { product })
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
    list: couponsOf(session, find(session, pro_id)).map(coupon => couponRow(session, coupon)),
  })),

  'coupon/receive': ({ id }, { world, person }) => {
    const coupon = world.coupons.find(one => one.id === num(id)) ?? refuse('优惠券不存在')
    if (world.received.some(({ user_id, coupon_id }) => user_id === person.id && coupon_id === coupon.id)) refuse('您已经领取过了')
    if (!coupon.left) refuse('优惠券已抢光')
    coupon.left--
    world.received.push({ id: nextId(world.received), coupon_id: coupon.id, user_id: person.id, used: '' })
    return {}
  },

  'getcode/share': ({ href }) => ({ imgUrl: codePath(String(href ?? '')) }),
}
