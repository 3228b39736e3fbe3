/*
 * The shop's lists are answered here: cities, goods, nearby stores, a reduction's goods, and what
 * a shopper has kept. Most calls pick rows from the world, cut out a page and turn each row into
 * the few fields its list shows, with prices and pictures taken from the shared rules. Lists for
 * browsing are open to visitors, while those of the collection itself need a person, because they
 * are filtered by who asks.
 */
import type { ListsActions } from '../../contract/lists'
import { timeText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { num, open, pageOf, refuse, type Answers } from '../answers'
import { nearestFirst } from '../rules/branches'
import { cheapest, onSale, shopOf, shopsIn } from '../rules/catalogue'
import { goodsTile } from '../rules/goodsTiles'
import { isMember } from '../rules/membership'
import type { Session } from '../session'
import { citiesByLetter, districtsOf } from '../world/areas'
import type { Goods } from '../world/goods'

const PREFERRED = 20

/**
 * The goods tile holds more than these lists show, so four fields are picked and the name of the
 * shop is added.
 */
function offer(session: Session, goods: Goods) {
  const { imgurl, product_title, vip_price, vip_yprice } = goodsTile(session, goods)
  return { imgurl, product_title, vip_price, vip_yprice, mch_name: shopOf(session, goods.mch_id).shop_name }
}

export const lists: Answers<ListsActions> = {
  'index/city_list': open(() => ({ city_list: citiesByLetter() })),

  'index/area_list': open(({ GroupID }) => ({ area_list: GroupID ? districtsOf(String(GroupID)) : [] })),

  'index/pro_list': open(({ type, page }, session) => {
    // Type 2 keeps goods marked tj, type 1 those marked xp, and any other value lets everything on
    // sale through.
    const goods = onSale(session.world).filter(({ tj, xp }) => num(type) === 2 ? tj : num(type) === 1 ? xp : true)
    return { list: pageOf(goods, page, 20).map(one => goodsTile(session, one)) }
  }),

  'index/recommend_stores': open(({ longitude, latitude, page }, session) => {
    const open = shopsIn(session.world)
    // A set keeps the first place of each value, so a merchant with several branches stands where
    // its nearest one does. Branches of merchants 2, 1, 2 give the order 2, 1.
    const shops = new Set(nearestFirst(session.world.branches, longitude, latitude).map(({ branch }) => branch.mch_id).filter(id => open.has(id)))
    return pageOf([...shops], page, PREFERRED).map((id) => {
      const { shop_logo, shop_name, ...counters } = shopOf(session, id)
      return { id, logo: shop_logo, name: shop_name, ...counters }
    })
  }),

  'subtraction/index': open(({ id, page, pagesize }, session) => {
    const { goods_ids, begins, ends } = session.world.reductions.find(one => one.id === num(id)) ?? refuse('活动已结束')
    // The order is that of the goods on sale, not that of goods_ids, and goods no longer on sale
    // drop out.
    const goods = onSale(session.world).filter(one => goods_ids.includes(one.id))
    return {
      starttime: timeText(begins),
      endtime: timeText(ends),
      list: pageOf(goods, page, pagesize).map(one => ({ id: one.id, imgurl: session.picture(one.cover), product_title: one.name, price: money(cheapest(one).price) })),
    }
  }),

  'collection/index': (_, session) => {
    const { world, person } = session
    const own = ({ user_id }: { user_id: number }) => user_id === person.id
    // This looks in all goods, not just those on sale, so a recycled one stays in the list with
    // its mark. An id without goods simply yields nothing.
    const kept = world.favourites.filter(own).flatMap(({ goods_id }) => world.goods.filter(({ id }) => id === goods_id))
    return {
      list: kept.reverse().map(goods => ({ ...offer(session, goods), p_id: goods.id, recycle: goods.recycle ? 1 : 0 })),
      mch_list: world.followed.filter(own).reverse().map(({ mch_id }) => {
        const { shop_logo, shop_name, collection_num } = shopOf(session, mch_id)
        return { mch_id, img: shop_logo, mch_name: shop_name, collection_num }
      }),
      mch_status: 1,
      is_grade: isMember(session),
    }
  },

  'collection/cancel': ({ type, ids }, { world, person }) => {
    const gone = String(ids ?? '').split(',').map(Number)
    // A row stays if it is somebody else's or was not named. With ids "3,5" only this person's
    // rows 3 and 5 go.
    const others = (id: number, user_id: number) => user_id !== person.id || !gone.includes(id)
    if (num(type) === 2) world.followed = world.followed.filter(({ mch_id, user_id }) => others(mch_id, user_id))
    else world.favourites = world.favourites.filter(({ goods_id, user_id }) => others(goods_id, user_id))
    return {}
  },

  'collection/similar': open(({ pro_id, page }, session) => {
    const { world } = session
    const product = world.goods.find(({ id, recycle }) => id === num(pro_id) && !recycle)
    // Without a product its cid is undefined and matches no goods that have one, so the second
    // test is not reached and the list is empty.
    const alike = onSale(world).filter(({ id, cid }) => cid === product?.cid && id !== product.id)
    return {
      product: product && { imgurl: session.picture(product.cover), product_title: product.name, price: money(cheapest(product).price) },
      list: pageOf(alike, page, 20).map(goods => ({ ...offer(session, goods), id: goods.id })),
      is_grade: isMember(session),
    }
  }),
}
