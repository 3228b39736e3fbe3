/*
 * Keeps a person's shopping cart. Rows of all people lie together in world.cart, and the handlers
 * reach them through own or one, so nobody touches another's row. A row holds just ids and a
 * count; goods, sku, price and stock are looked up afresh each time, which is why a row can stop
 * being buyable after it was added. Changes to a count are made on the row itself, while removals
 * replace world.cart.
 */
import type { CartActions, CartItem } from '../../contract/cart'
import { money, sum } from '../../src/rules/money'
import { MOST } from '../../src/rules/skus'
import { num, refuse, type Answers } from '../answers'
import { made, once } from '../once'
import { attributesOf, notSold } from '../rules/catalogue'
import { isMember, priceFor } from '../rules/membership'
import type { Session } from '../session'
import { nextId } from '../world'
import type { CartRow } from '../world/goods'

/**
 * The array is new but its rows are the stored ones: changing a row changes the cart, while adding
 * to or sorting this array does not.
 */
const own = ({ world, person }: Session) => world.cart.filter(({ user_id }) => user_id === person.id)

const one = (session: Session, id: unknown) => own(session).find(row => row.id === num(id)) ?? refuse('商品已不在购物车中')

function goodsOf({ world }: Session, { goods_id }: CartRow) {
  return world.goods.find(({ id }) => id === goods_id) ?? refuse('商品不存在')
}

/**
 * Gives undefined when the goods no longer have that sku. buyable is then false, and item shows
 * stock 0 and no attributes.
 */
function skuOf(session: Session, row: CartRow) {
  return goodsOf(session, row).skus.find(({ id }) => id === row.sku_id)
}

function buyable(session: Session, row: CartRow) {
  return !notSold(session.world, goodsOf(session, row)) && !!skuOf(session, row)
}

function item(session: Session, row: CartRow): CartItem {
  const goods = goodsOf(session, row)
  const sku = skuOf(session, row)
  return {
    id: row.id,
    pid: goods.id,
    mch_id: goods.mch_id,
    pro_name: goods.name,
    imgurl: session.picture(goods.cover),
    price: money(sku && priceFor(session, goods, sku.price)),
    num: row.num,
    stock: sku?.stock ?? 0,
    attribute_id: row.sku_id,
    skuBeanList: (sku?.path ?? []).map(name => ({ name })),
  }
}

/**
 * The count must be a whole number from 1 up to the smaller of stock and MOST. With 3 in stock and
 * a higher MOST, asking for 4 is refused with the limit 3 in the text; with none in stock the text
 * says sold out.
 */
function pieces(value: unknown, stock: number) {
  const count = num(value)
  if (!Number.isInteger(count) || count < 1) refuse('购买数量有误')
  if (count > Math.min(stock, MOST)) refuse(stock ? `最多可购买 ${Math.min(stock, MOST)} 件` : '该规格已售罄')
  return count
}

export const cart: Answers<CartActions> = {
  'cart/index': (_, session) => {
    const rows = own(session)
    for (const row of rows) {
      // others have bought meanwhile
      const stock = skuOf(session, row)?.stock
      // A count of 8 with 5 left becomes 5, and stays so. With no stock the count is left alone,
      // since a row of 0 pieces would break the minimum that pieces sets.
      if (stock) row.num = Math.min(row.num, stock)
    }
    // Just the merchants of these items reach mch_list; rows that cannot be bought go to list.
    const items = rows.filter(row => buyable(session, row)).map(row => item(session, row))
    return {
      data: items,
      list: rows.filter(row => !buyable(session, row)).map(row => item(session, row)),
      mch_list: session.world.merchants.filter(({ id }) => items.some(({ mch_id }) => mch_id === id)).map(({ id, name }) => ({ id, name })),
      login_status: 1,
      grade: isMember(session) ? 1 : 0,
    }
  },

  'cart/add': once(({ pro_id, attribute_id, num: count }, session) => {
    const { world, person } = session
    const goods = world.goods.find(({ id }) => id === num(pro_id)) ?? refuse('商品不存在')
    if (goods.active === 6) refuse('该商品只能直接购买')
    const why = notSold(world, goods)
    if (why) refuse(why)
    const sku = goods.skus.find(({ id }) => id === num(attribute_id)) ?? refuse('请选择商品规格')
    const before = own(session).find(({ sku_id }) => sku_id === sku.id)
    // A row that made reports for this request counts as 0, so the count is set and not added
    // again. Otherwise 2 in the cart plus 3 asked gives 5, and pieces checks that whole sum.
    const there = before === made(session, world.cart) ? 0 : before?.num ?? 0
    const total = pieces(num(count) + there, sku.stock)
    if (before) before.num = total
    else world.cart.push({ id: nextId(world.cart), user_id: person.id, goods_id: goods.id, sku_id: sku.id, num: total })
    return { cart_num: sum(own(session).map(row => row.num)) }
  }),

  'cart/num': ({ cart_id, num: count }, session) => {
    const row = one(session, cart_id)
    row.num = pieces(count, skuOf(session, row)?.stock ?? 0)
    return {}
  },

  'cart/attribute': ({ cart_id }, session) => {
    const goods = goodsOf(session, one(session, cart_id))
    return attributesOf(goods, sku => priceFor(session, goods, sku.price))
  },

  'cart/change': ({ cart_id, attribute_id }, session) => {
    const row = one(session, cart_id)
    const sku = goodsOf(session, row).skus.find(({ id }) => id === num(attribute_id)) ?? refuse('请选择商品规格')
    // Another row may already hold the chosen sku. The two are merged, as cart/add also keeps one
    // row per sku.
    const same = own(session).find(other => other !== row && other.sku_id === sku.id)
    // Here the count is cut down where pieces would refuse: 2 and 3 merged with 4 in stock give 4,
    // if MOST allows it. Zero means no stock, and is refused before the row is changed.
    const count = Math.min(row.num + (same?.num ?? 0), sku.stock, MOST)
    if (!count) refuse('该规格暂时缺货')
    Object.assign(row, { sku_id: sku.id, num: count })
    // Without a second row same is undefined, which equals no row, so nothing is removed.
    session.world.cart = session.world.cart.filter(other => other !== same)
    return {}
  },

  'cart/del': ({ cart_id }, session) => {
    // Several ids may come as one text: "3,5" gives 3 and 5.
    const gone = String(cart_id).split(',').map(Number)
    const mine = own(session)
    // Ids of somebody else's rows are passed over without an error.
    session.world.cart = session.world.cart.filter(row => !(mine.includes(row) && gone.includes(row.id)))
    return {}
  },

  'cart/clear': (_, session) => {
    // The same test that fills list in cart/index decides here, so what is cleared is what was
    // shown as not buyable.
    const gone = own(session).filter(row => !buyable(session, row))
    session.world.cart = session.world.cart.filter(row => !gone.includes(row))
    return {}
  },
}
