import { monthText } from '../src/rules/dates'
import type { World } from '../server/world'
import { pastOrder } from '../server/world/orders'

const HOUR = 3_600_000

const many = <Row>(count: number, row: (at: number) => Row) => Array.from({ length: count }, (_, at) => row(at))
const pick = <Row>(rows: Row[], at: number) => rows[at % rows.length]

/**
 * The first merchant after five years: 50 stores, 200 staff, 5,000 customers and 20,000 orders. What one person or one
 * customer has comes to hundreds, for the boss as a shopper, too.
 */
export function growLarge(world: World) {
  const { people: [boss, manager], branches: [branch], customers: [customer], goods: [product] } = world
  const ago = (hours: number) => new Date(Date.now() - hours * HOUR)
  const month = monthText(new Date())

  world.branches.push(...many(47, at => ({ ...branch, id: 1000 + at, name: `${at + 4}号店`, is_default: 0 })))
  const stores = world.branches.filter(({ mch_id }) => mch_id === 1)
  const staff = many(190, at => ({ ...manager, id: 2000 + at, mobile: `1990000${2000 + at}`, nickname: `员工${at + 1}`, mch_store_id: pick(stores, at).id }))
  world.people.push(...staff)
  const customers = many(4980, at => ({ ...pick(world.customers, at), id: 10_000 + at, user_name: `客户${at + 1}`, store_id: pick(stores, at).id, beautician: [pick(staff, at).id] }))
  world.customers.push(...customers)

  world.goods.push(...many(1100, at => ({ ...product, id: 10_000 + at, name: `${product.name}${at + 1}`, skus: product.skus.map((sku, of) => ({ ...sku, id: 1_000_000 + at * 10 + of })) })))
  const goods = world.goods.filter(({ id }) => id >= 10_000)
  world.orders.push(...many(20_000, at => pastOrder(100_000 + at, at % 20 ? pick(staff, at) : boss, pick(goods, at), ago(at * 2))))
  world.favourites.push(...goods.slice(0, 600).map(({ id: goods_id }) => ({ user_id: boss.id, goods_id })))
  world.cart.push(...goods.slice(0, 300).map(({ id, skus }) => ({ id, user_id: boss.id, goods_id: id, sku_id: skus[0].id, num: 1 })))
  world.received.push(...many(600, at => ({ id: 10_000 + at, coupon_id: world.coupons[0].id, user_id: boss.id, used: '' })))
  world.shopperMessages.push(...many(1000, at => ({ ...pick(world.shopperMessages, at), id: 10_000 + at, user_id: boss.id, created: ago(at) })))

  world.messages.push(...many(1000, at => ({ ...pick(world.messages, at), id: 10_000 + at, user_id: boss.id, mch_id: 1, created: ago(at) })))
  world.cardReviews.push(...many(1000, at => ({ ...pick(world.cardReviews, at), id: 10_000 + at, user_id: manager.id, created: ago(at) })))
  world.records.push(...many(1000, at => ({ ...pick(world.records, at), id: 100_000 + at, customer: customer.id, created: ago(at) })))
  const reported = world.reports.find(({ store_id, files }) => store_id === branch.id && files.length) ?? world.reports[0]
  world.reports.push(...many(1000, at => ({ ...reported, id: 100_000 + at, created: ago(at) })))
  world.planRows.push(...customers.slice(0, 4000).map(({ id, beautician: [user_id] }, at) => ({ ...world.planRows[0], id: 10_000 + at, user_id, month, customer: id })))
}
