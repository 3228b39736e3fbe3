/*
 * Serves a shop's public pages: its front page with branches, coupons and banners, its goods, and
 * the top classes in which it has something on sale. Opening the front page also records a visit.
 * Following a shop is the one action here that is not open to visitors, and the front page reads
 * back what it stored.
 */
import type { ShopsActions } from '../../contract/shops'
import { num, open, pageOf, type Answers } from '../answers'
import { nearestFirst } from '../rules/branches'
import { CLASSES, isOfClass, onSale, shopOf } from '../rules/catalogue'
import { couponRow, couponsOf } from '../rules/coupons'
import { goodsTile } from '../rules/goodsTiles'
import { visited } from '../rules/shopVisits'

export const shops: Answers<ShopsActions> = {
  'store/index': open(({ shop_id, longitude, latitude }, session) => {
    const { world } = session
    const id = num(shop_id)
    const { shop_logo, shop_name, is_open, quantity_on_sale } = shopOf(session, id)
    visited(session, id, '浏览了店铺')
    // A visitor is shown as not following, without a look at the stored entries.
    const followed = !session.visitor && world.followed.some(({ user_id, mch_id }) => user_id === session.person.id && mch_id === id)
    // At most three goods on sale with rx set become banners. The picture number is the shop id
    // plus twice the position, so shop 1 uses pictures 1, 3 and 5.
    return {
      shop_logo, shop_name, is_open, quantity_on_sale,
      collection_status: followed ? 1 : 0,
      shop_list: nearestFirst(world.branches.filter(({ mch_id }) => mch_id === id), longitude, latitude)
        .map(({ branch: { sheng, shi, xian, address }, distance }) => ({ address: sheng + shi + xian + address, distance })),
      coupon_list: couponsOf(session, { mch_id: id }).map(coupon => couponRow(session, coupon)),
      banner: onSale(world).filter(({ mch_id, rx }) => mch_id === id && rx).slice(0, 3)
        .map((goods, at) => ({ image: session.picture(`images/banner/${id + at * 2}.svg`), url: `/pages/goods/goodsDetailed?pro_id=${goods.id}` })),
    }
  }),

  'store/goods': open(({ shop_id, type, page }, session) => {
    // Type 2 lists everything the shop has on sale; any other type lists only goods with tj set.
    const goods = onSale(session.world).filter(({ mch_id, tj }) => mch_id === num(shop_id) && (num(type) === 2 || tj))
    return {
      list: pageOf(goods, page, 20).map(one => goodsTile(session, one)),
    }
  }),

  'store/classes': open(({ shop_id }, { world }) => ({
    list: CLASSES
      .filter(({ cid, sid }) => !sid && onSale(world).filter(isOfClass(cid)).some(({ mch_id }) => mch_id === num(shop_id)))
      .map(({ pname, cid }) => ({ pname, cid })),
  })),

  'store/collection': ({ shop_id, on }, session) => {
    const { world, person } = session
    const { shop_id: id } = shopOf(session, num(shop_id))
    // The old entry is removed whatever was asked, and a new one is added only if on is not 0.
    // Following twice therefore leaves one entry, and unfollowing a shop that was not followed
    // changes nothing.
    world.followed = world.followed.filter(({ user_id, mch_id }) => !(user_id === person.id && mch_id === id))
    if (num(on)) world.followed.push({ user_id: person.id, mch_id: id })
    return {}
  },
}
