import type { ShopsActions } from '../../contract/shops'
import { money } from '../../src/rules/money'
import { num, open, pageOf, refuse, type Answers } from '../answers'
import type { Session } from '../session'
import { cheapest, couponRow, couponsOf, stockOf } from './goods'
import { hasGrade, nearestFirst, TABS } from './home'
import { onSale } from './search'

const [, ...CLASSES] = TABS

const find = ({ world }: Session, shop_id: unknown) => world.merchants.find(({ id }) => id === num(shop_id)) ?? refuse('店铺不存在')

export const shops: Answers<ShopsActions> = {
  'store/index': open(({ shop_id, longitude, latitude }, session) => {
    const { world } = session
    const shop = find(session, shop_id)
    const followed = !session.visitor && world.followed.some(({ user_id, mch_id }) => user_id === session.person.id && mch_id === shop.id)
    return {
      shop_logo: session.picture(`images/people/${shop.id + 40}.svg`),
      shop_name: shop.name,
      is_open: shop.mch_status === 1 ? 1 : 2,
      collection_status: followed ? 1 : 0,
      quantity_on_sale: onSale(world).filter(({ mch_id }) => mch_id === shop.id).length,
      shop_list: nearestFirst(world.branches.filter(({ mch_id }) => mch_id === shop.id), longitude, latitude)
        .map(({ branch: { sheng, shi, xian, address }, distance }) => ({ address: sheng + shi + xian + address, distance })),
      coupon_list: couponsOf(session, { mch_id: shop.id }).map(coupon => couponRow(session, coupon)),
      banner: onSale(world).filter(({ mch_id, rx }) => mch_id === shop.id && rx).slice(0, 3)
        .map(({ id }, at) => ({ image: session.picture(`images/banner/${shop.id + at * 2}.svg`), url: `/pages/goods/goodsDetailed?pro_id=${id}` })),
    }
  }),

  'store/goods': open(({ shop_id, type, page }, session) => {
    const goods = session.world.goods.filter(({ mch_id, recycle, tj }) => mch_id === num(shop_id) && !recycle && (num(type) === 2 || tj))
    return {
      list: pageOf(goods, page, 20).map(one => ({
        id: one.id,
        imgurl: session.picture(one.img_arr[0]),
        product_title: one.name,
        status: one.status,
        num: stockOf(one),
        grade: hasGrade(session) ? 1 : 0,
        vip_price: money(cheapest(one).vip_price),
        vip_yprice: money(cheapest(one).price),
      })),
    }
  }),

  'store/classes': open(({ shop_id }, { world }) => ({
    list: CLASSES
      .filter(({ of }) => onSale(world).some(goods => goods.mch_id === num(shop_id) && of(goods)))
      .map(({ id, pname }) => ({ pname, cid: id })),
  })),

  'store/collection': ({ shop_id, on }, session) => {
    const { world, person } = session
    const { id } = find(session, shop_id)
    world.followed = world.followed.filter(({ user_id, mch_id }) => !(user_id === person.id && mch_id === id))
    if (num(on)) world.followed.push({ user_id: person.id, mch_id: id })
    return {}
  },
}
