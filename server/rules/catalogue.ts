import { money, sum } from '../../src/rules/money'
import { refuse } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import type { Goods, Sku } from '../world/goods'
import { SHOP, type Merchant } from '../world/people'

/** Where goods stand in the shop. */
export const SHELF = { new: 1, on: 2, off: 3 }

/** What the platform says of them. */
export const AUDIT = { review: 1, approved: 2, refused: 3, open: 4 }

/** Whether shoppers can buy them, as far as the goods themselves go. */
export const isOnSale = ({ status, mch_status, recycle }: Goods) => status === SHELF.on && mch_status === AUDIT.approved && !recycle

/** The merchants that have a shop in the mall. */
export const shopsIn = ({ merchants }: World) => new Set(merchants.filter(({ shop }) => shop === SHOP.open).map(({ id }) => id))

export function onSale(world: World) {
  const shops = shopsIn(world)
  return world.goods.filter(goods => shops.has(goods.mch_id) && isOnSale(goods))
}

/** Goods of which one size alone takes part in something, and no more than so many pieces; when it is gone they are off the shelf. */
export function inSize(goods: Goods, sku_id?: number, most = Infinity): Goods {
  if (!sku_id) return goods
  const sku = goods.skus.find(({ id }) => id === sku_id)
  if (!sku) return { ...goods, status: SHELF.off }
  return { ...goods, groups: goods.groups.map(({ attrName }, at) => ({ attrName, values: [sku.path[at]] })), skus: [{ ...sku, stock: Math.max(0, Math.min(sku.stock, most)) }] }
}

/** A size by its id; one that the goods come in no more is sold out for good. */
export function sizeOf({ skus, former = [] }: Goods, sku_id: number): Sku | undefined {
  const gone = former.find(({ id }) => id === sku_id)
  return skus.find(({ id }) => id === sku_id) ?? (gone && { ...gone, stock: 0 })
}

/** What a shopper is told of the shelf: whatever is not for sale is off it. */
export const shelfOf = (goods: Goods) => isOnSale(goods) ? SHELF.on : SHELF.off

interface GoodsClass {
  cid: number
  /** The class above it; 0 at the top. */
  sid: number
  pname: string
  /** Of those at the top. */
  english_name?: string
}

/** The platform's classes of goods. */
export const CLASSES: GoodsClass[] = [
  { cid: 2, sid: 0, pname: '护肤', english_name: 'SKIN' },
  { cid: 21, sid: 2, pname: '精华' },
  { cid: 22, sid: 2, pname: '面膜' },
  { cid: 23, sid: 2, pname: '洁面' },
  { cid: 24, sid: 2, pname: '眼部' },
  { cid: 25, sid: 2, pname: '防晒' },
  { cid: 3, sid: 0, pname: '彩妆', english_name: 'MAKE-UP' },
  { cid: 31, sid: 3, pname: '唇妆' },
  { cid: 32, sid: 3, pname: '底妆' },
  { cid: 33, sid: 3, pname: '眼妆' },
  { cid: 4, sid: 0, pname: '身体', english_name: 'BODY' },
  { cid: 41, sid: 4, pname: '护发' },
  { cid: 42, sid: 4, pname: '内调' },
  { cid: 43, sid: 4, pname: '身体护理' },
]

/** The classes that goods of a class belong to, the one at the top first. */
export function classChain(cid: number): GoodsClass[] {
  const found = CLASSES.find(one => one.cid === cid)
  return found ? [...classChain(found.sid), found] : []
}

export const classNameOf = ({ cid }: Goods) => CLASSES.find(one => one.cid === cid)?.pname ?? ''

/** Whether goods are found under a class; under one that there is not everything is. */
export function isOfClass(cid: number) {
  const known = CLASSES.some(one => one.cid === cid)
  return (goods: Goods) => !known || classChain(goods.cid).some(one => one.cid === cid)
}

/** The detail, with the addresses of its pictures whole. */
export const detailOf = (session: Session, { content }: Goods) => content.replace(/src="\/operator\//g, `src="${session.picture('')}`)
/** Whether a merchant sells at present. */
const isOpen = (merchant?: Merchant) => merchant?.mch_status === 1 && merchant.shop === SHOP.open && !merchant.closed
/** Why goods are not sold now, however many there are. */
export function notSold({ merchants }: World, goods: Goods, aside = false) {
  if (!isOpen(merchants.find(({ id }) => id === goods.mch_id))) return '店铺已打烊，暂时不能购买'
  return aside || isOnSale(goods) ? '' : '已下架'
}

export function attributesOf({ groups, skus }: Goods, priceOf = (sku: Sku) => sku.price, most = Infinity) {
  return {
    attrList: groups.map(({ attrName, values }) => ({ attrName, attr: values.map(attributeValue => ({ attributeValue })) })),
    attribute_list: skus.map(sku => ({ cid: sku.id, path: sku.path.join(','), price: money(priceOf(sku)), Stock: Math.min(sku.stock, most), img: sku.img })),
  }
}

export const stockOf = ({ skus }: Goods) => sum(skus.map(({ stock }) => stock))
export const cheapest = ({ skus }: Goods) => skus.reduce((low, sku) => sku.price < low.price ? sku : low)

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
    collection_num: world.followed.filter(one => one.mch_id === id).length,
    is_open: isOpen(merchant) ? 1 : 2,
  }
}
