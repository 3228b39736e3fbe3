/*
 * Carries a seller's goods between the store's data and the edit form. On the way out,
 * `ownProduct` finds a product among the seller's own goods and `productOf` turns it into the text
 * fields and chips of the form. On the way back, `writeProduct` checks every field, lets `skusOf`
 * match the sent sizes to the stored ones, and only then alters the goods and their sharing
 * reward, so a refusal leaves both as they were. Review is a separate step: `submitProduct` starts
 * the wait and `reviewGoods` ends it.
 */
import type { ChoiceChip, MerchantGoods, MerchantProduct } from '../../contract/merchandise'
import { decimal, money } from '../../src/rules/money'
import { fullWidth, MOST_SIZES, sizeSign } from '../../src/rules/sizes'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Goods, Sku } from '../world/goods'
import { SHOP } from '../world/people'
import { AUDIT, cheapest, classChain, CLASSES, detailOf, SHELF, stockOf } from './catalogue'
import { templatesOf } from './freight'
import { isPromised } from './promises'

export const UNITS = ['件', '瓶', '盒', '套', '支', '袋', '次']
/**
 * The values are names of fields on the goods: `productOf` reads the flags through them, while
 * `writeProduct` sets the same three fields one by one. A new badge needs both places.
 */
const BADGES = { 热销: 'rx', 推荐: 'tj', 新品: 'xp' } as const
/** Ways of selling, by the goods' `active`. */
const ACTIVE = { 会员优惠: 1, 立即购买: 6 }
/**
 * 0 stands for no reward. Goods that already carry another amount may keep it, as `writeProduct`
 * adds that one to the list.
 */
const REWARDS = [0, 5, 10, 20]

const chips = (names: object, chosen: (name: string) => boolean): ChoiceChip[] => Object.keys(names).map(name => ({ name, status: chosen(name) }))
/**
 * The form sends back only this name, and `writeProduct` finds the amount by comparing names. A
 * form opened before a change of wording would match nothing and so save a reward of 0.
 */
const rewardChoice = (reward: number) => ({ name: reward ? `分享奖励 ￥${reward}` : '不参与分销' })
const rewardOf = ({ sharedGoods }: World, goods: Goods) => sharedGoods.find(({ goods_id }) => goods_id === goods.id)?.reward ?? 0

/** The merchant whose goods somebody looks after. */
export function sellerOf({ merchant, person }: Session) {
  // A boss needs no right, and for others one of the two is enough.
  if (!person.is_boss && !person.rights.some(right => ['itemHall', 'mallManagement'].includes(right))) refuse('没有管理商品的权限')
  return merchant
}

/** Only an open shop sells something, of its own or of the platform's. */
export function refuseShopless({ merchant }: Session) {
  if (merchant.shop !== SHOP.open) refuse('您还没有店铺，请先到“商城”的“我的”里打开“我的店铺”申请开店')
}

/**
 * Goods in the recycle bin are left out, so `ownProduct` answers for them, and for those of
 * another merchant, as if they did not exist.
 */
export function ownGoods(session: Session) {
  const { id } = sellerOf(session)
  return session.world.goods.filter(({ mch_id, recycle }) => mch_id === id && !recycle)
}

export const ownProduct = (session: Session, p_id: unknown) => ownGoods(session).find(({ id }) => id === num(p_id)) ?? refuse('商品不存在或已删除')

/** Whoever saves what was read before somebody else's save would take that one back. `edited` names the save that is known. */
export function refuseOlder({ attempt = '' }: { attempt?: string }, edited: unknown) {
  // A missing value counts as the empty string on both sides: goods that carry no mark accept a
  // form without one, but once `edited` is set, a form without `attempt` is refused.
  if (attempt !== String(edited ?? '')) refuse('内容已被别人修改，请重新打开后再编辑')
}

export function productRow(session: Session, goods: Goods): MerchantGoods {
  const { id, cover, name, volume, stockWarn, status, mch_status, refuse_reasons = '' } = goods
  return { id, imgurl: session.picture(cover), product_title: name, price: money(cheapest(goods).price), num: stockOf(goods), stockWarn, volume, status, mch_status, refuse_reasons }
}

/** What a form begins with. */
export function choicesOf(session: Session) {
  return {
    freight_list: templatesOf(session.world, sellerOf(session).id).map(({ id, name, is_default }) => ({ id, name, is_default })),
    distributors: REWARDS.map(rewardChoice),
    unit: UNITS,
    s_type: chips(BADGES, () => false),
    plugin_list: { active: chips(ACTIVE, name => name === '会员优惠') },
  }
}

export function productOf(session: Session, goods: Goods): MerchantProduct {
  const { world } = session
  // There is a first size to read because `skusOf` refuses a product without any.
  const { skus: [first] } = goods
  const template = world.freightTemplates.find(({ id }) => id === goods.freight_id)
  // The single price and stock fields show the first size only; `attr_arr` has them for each size.
  // There `had` repeats the stock at the time of opening, and must come back unchanged, as
  // `skusOf` needs it to tell the seller's correction from sales made meanwhile.
  return {
    proName: goods.name,
    vstName: goods.subtitle,
    keyWord: goods.keyword,
    proCode: goods.code,
    chooseClass: classChain(goods.cid).map(({ cid, pname }) => ({ cid, pname })),
    proBrand: { brand_name: goods.brand_name },
    cover_map: session.picture(goods.cover),
    showImg: goods.img_arr.map(path => session.picture(path)),
    costM: String(first.cost),
    oldM: String(first.yprice),
    sellM: String(first.price),
    stock: String(first.stock),
    stockWarn: String(goods.stockWarn),
    unit: goods.unit,
    attr_group: goods.groups.map(({ attrName, values }) => ({ attr_group_name: attrName, attr_list: values.map(attr_name => ({ attr_name })) })),
    attr_arr: goods.skus.map(({ id, path, cost, yprice, price, stock, img = '' }) => ({
      id, attr_list: path.map(attr_name => ({ attr_name })), cbj: String(cost), yj: String(yprice), sj: String(price), kucun: String(stock), had: String(stock), img,
    })),
    freightSet: { id: template?.id ?? 0, name: template?.name ?? '' },
    s_type: chips(BADGES, name => goods[BADGES[name as keyof typeof BADGES]]),
    plugin_list: { active: chips(ACTIVE, name => ACTIVE[name as keyof typeof ACTIVE] === goods.active) },
    distributorsSet: rewardChoice(rewardOf(world, goods)),
    content: detailOf(session, goods),
  }
}

/**
 * A form may leave out `content`; `writeProduct` then keeps the text that is stored.
 */
export type SavedProduct = Omit<MerchantProduct, 'content'> & { content?: string }

const isChosen = (list: ChoiceChip[] | undefined, wanted: string) => !!list?.some(({ name, status }) => name === wanted && status)

function amount(text: unknown, what: string) {
  const value = decimal(String(text ?? ''))
  // `Number('')` is 0, so a blank field has to be caught by itself or it would pass as a price of
  // 0. A typed 0 is accepted.
  if (String(text ?? '').trim() === '' || Number.isNaN(Number(text)) || value.lt(0)) refuse(`请填写正确的${what}`)
  return Number(money(value.toString()))
}

function pieces(text: unknown, what: string) {
  const value = Number(text)
  if (String(text ?? '').trim() === '' || !Number.isInteger(value) || value < 0) refuse(`请填写正确的${what}`)
  return value
}

/** A picture that was sent here, by its place among those of the operator or as it is. */
function placeOf({ origin }: Session, address: unknown) {
  const text = String(address ?? '')
  // Uploads keep their whole address, while pictures of the operator are cut to what follows the
  // prefix: `/operator/a/b.png` on this origin becomes `a/b.png`.
  if (text.startsWith(`${origin}/uploads/`)) return text
  return text.startsWith(`${origin}/operator/`) ? text.slice(`${origin}/operator/`.length) : refuse('图片没有上传成功，请重新选择')
}

/** Carts, orders and promotions point to a size. It is known by its id, and one that a lost answer told nobody of by its values. */
function skusOf(session: Session, groups: Goods['groups'], { attr_arr = [] }: SavedProduct, before?: Goods, again = false): Sku[] {
  const { world } = session
  const { skus: present = [], former = [] } = before ?? {}
  const sent = new Set(attr_arr.map(({ id }) => num(id)))
  // `former` holds sizes dropped by earlier saves, so a row that names one of them gets it back
  // under its old id. Present sizes come last and win if an id is in both lists.
  const byId = new Map([...former, ...present].map(sku => [sku.id, sku]))
  // Only sizes whose id was not sent can be found by their values; otherwise one stored size could
  // be claimed by two rows.
  const bySign = new Map(present.filter(({ id }) => !sent.has(id)).map(sku => [sizeSign(before!.groups.map(({ attrName }) => attrName), sku.path), sku]))
  const paths = new Set<string>()
  const all = world.goods.flatMap(({ skus }) => skus)
  if (attr_arr.length > MOST_SIZES) refuse(`最多 ${MOST_SIZES} 个规格组合`)
  const skus = attr_arr.map((row): Sku => {
    const path = row.attr_list.map(({ attr_name }) => fullWidth(attr_name))
    const sign = sizeSign(groups.map(({ attrName }) => attrName), path)
    // A row needs one value for each group, in the order of the groups, each known to its group,
    // and no combination may come twice.
    if (path.length !== groups.length || path.some((value, at) => !groups[at].values.includes(value)) || paths.has(sign)) refuse('商品属性有误，请重新设置')
    paths.add(sign)
    const was = byId.get(num(row.id)) ?? bySign.get(sign)
    // Each stored size serves one row, so a second row with the same id cannot take it as well.
    if (was) byId.delete(was.id)
    const entered = pieces(row.kucun, '库存')
    // When the same form arrives again, the stock already includes the first save, so the count
    // entered then is the base and not the older one the form was opened with.
    const had = again ? was?.entered : row.had
    // Stock moves by the difference. Opened at 10, three sold since, 15 entered: 7 + 15 - 10 = 12.
    // Sent again, the base is 15, and 12 + 15 - 15 stays 12. A new size, or a row without a base,
    // takes the entered number as it is.
    return {
      id: was?.id ?? nextId(all), path,
      cost: amount(row.cbj, '成本价'), yprice: amount(row.yj, '原价'), price: amount(row.sj, '售价'),
      stock: was && had !== undefined ? Math.max(0, was.stock + entered - num(had)) : entered,
      entered,
      img: row.img ? session.picture(placeOf(session, row.img)) : '',
    }
  })
  if (!skus.length) refuse('请设置商品属性')
  // Compared by id, so a size that was merely renamed is not taken for a deleted one.
  const promised = present.find(({ id }) => !skus.some(sku => sku.id === id) && isPromised(world, id))
  if (promised) refuse(`规格“${promised.path.join(' ')}”正在参加活动，活动结束后才能删除`)
  return skus
}

/** Writes down a product; what it is about is checked first. `again`: it was written like this before. */
export function writeProduct(session: Session, product: SavedProduct, before?: Goods, again = false): Goods {
  const { world } = session
  const { id: mch_id } = sellerOf(session)
  const text = (value: unknown, most: number) => String(value ?? '').trim().slice(0, most)
  const name = text(product.proName, 20) || refuse('请填写商品名称')
  const keyword = text(product.keyWord, 14) || refuse('请填写关键词')
  const brand_name = text(product.proBrand?.brand_name, 40) || refuse('请选择商品品牌')
  const cid = num(product.chooseClass?.slice(-1)[0]?.cid)
  if (!CLASSES.some(one => one.cid === cid)) refuse('请选择商品分类')
  if (!product.showImg?.length || product.showImg.length > 5) refuse('请上传 1 到 5 张展示图')
  if (!UNITS.includes(product.unit)) refuse('请选择单位')
  const freight_id = templatesOf(world, mch_id).find(({ id }) => id === num(product.freightSet?.id))?.id ?? refuse('请选择运费模板')
  // If both ways are marked, the first in `ACTIVE` counts.
  const active = Object.entries(ACTIVE).find(([name]) => isChosen(product.plugin_list?.active, name))?.[1] ?? refuse('请选择支持的活动')
  // Groups without values go before the sizes are checked, as `skusOf` expects as many values in a
  // row as there are groups.
  const groups = (product.attr_group ?? []).filter(({ attr_list }) => attr_list.length)
    .map(({ attr_group_name, attr_list }) => ({ attrName: attr_group_name, values: attr_list.map(({ attr_name }) => fullWidth(attr_name)) }))
  const skus = skusOf(session, groups, product, before, again)
  const reward = [...REWARDS, before ? rewardOf(world, before) : 0].find(one => rewardChoice(one).name === product.distributorsSet?.name) ?? 0
  // Every size has to cost more than the reward: with a reward of 5, a size at 5 is refused.
  if (reward && skus.some(({ price }) => price <= reward)) refuse('分享奖励要低于售价')

  // Dropped sizes are kept with the goods and pile up over the saves; one that is back among
  // `skus` leaves this list.
  const former = [...before?.former ?? [], ...before?.skus ?? []].filter(({ id }) => !skus.some(sku => sku.id === id))

  const about = {
    name, keyword, brand_name, cid, freight_id, active, groups, skus, former,
    subtitle: text(product.vstName, 14),
    code: String(product.proCode ?? '').trim(),
    cover: placeOf(session, product.cover_map),
    img_arr: product.showImg.map(address => placeOf(session, address)),
    unit: product.unit,
    stockWarn: pieces(product.stockWarn, '库存预警'),
    rx: isChosen(product.s_type, '热销'),
    tj: isChosen(product.s_type, '推荐'),
    xp: isChosen(product.s_type, '新品'),
    content: product.content?.split(`src="${session.picture('')}`).join('src="/operator/') ?? before?.content ?? '',
  }
  // An existing product is changed in place, so its id, status, sales volume and creation date
  // stay, and whoever holds the object sees the new values.
  const goods = Object.assign(before ?? { id: nextId(world.goods), mch_id, status: SHELF.new, recycle: 0, volume: 0, created: new Date() }, about) as Goods
  if (!before) world.goods.unshift(goods)
  // A reward of 0 removes the row in `sharedGoods` instead of storing a zero, which `rewardOf`
  // reads as 0 again.
  if (reward !== rewardOf(world, goods)) {
    const known = world.sharedGoods.find(({ goods_id }) => goods_id === goods.id)
    if (!reward) world.sharedGoods = world.sharedGoods.filter(one => one !== known)
    else if (known) known.reward = reward
    else world.sharedGoods.push({ id: nextId(world.sharedGoods), goods_id: goods.id, reward, level: 1 })
  }
  return goods
}

export function submitProduct(goods: Goods) {
  goods.mch_status = AUDIT.review
  // `reviewGoods` counts from this moment, so submitting again starts the wait anew.
  goods.submitted = new Date()
}

/** So long the platform looks at a product. */
const REVIEW = 60_000

/** Decides about products: all are good enough. */
export function reviewGoods({ goods }: World) {
  for (const one of goods) {
    if (one.mch_status === AUDIT.review && one.submitted && one.submitted.getTime() + REVIEW < Date.now()) one.mch_status = AUDIT.approved
  }
}
