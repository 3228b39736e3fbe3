/*
 * Answers a seller's requests about the goods of the shop: listing, loading into the form, saving,
 * auditing, shelving, deleting and restocking. Goods carry two separate states, `mch_status` for
 * the audit and `status` for the shelf, and most actions check one or both before they change the
 * record in place. A save puts the audit state back to open, a submission moves it on, and only
 * approved goods can go on the shelf. Loading hands out the mark of the last save, which the next
 * save must bring back.
 */
import { randomUUID } from 'node:crypto'
import type { MerchandiseActions } from '../../contract/merchandise'
import { SCOPES } from '../../src/rules/staff'
import { num, pageOf, refuse, Reply, type Answers, type Sent } from '../answers'
import { once } from '../once'
import { AUDIT, CLASSES, SHELF } from '../rules/catalogue'
import { parsed } from '../rules/checkout'
import { choicesOf, ownGoods, ownProduct, productOf, productRow, refuseOlder, refuseShopless, sellerOf, submitProduct, writeProduct, type SavedProduct } from '../rules/merchandise'
import type { Session } from '../session'

const APPROVED = 1

/** Names that any shop may need; those of its own goods come with them. */
const ATTRIBUTES: Record<string, string[]> = { 颜色: ['白色', '粉色', '红色'], 规格: ['30ml', '50ml', '100ml'], 数量: ['单支', '两支装', '礼盒'], 香型: ['玫瑰', '茉莉', '无香'] }

/**
 * Type 1 keeps only approved goods; with another type all the shop's own goods are listed, ten to
 * a page.
 */
function rows(session: Session, { type, page }: Sent<{ type: number, page: number }>) {
  const own = ownGoods(session).filter(({ mch_status }) => num(type) !== APPROVED || mch_status === AUDIT.approved)
  return { list: pageOf(own, page, 10).map(goods => productRow(session, goods)) }
}

export const merchandise: Answers<MerchandiseActions> = {
  'mch/upload_merchandise_page': (_, session) => choicesOf(session),

  'mch/merchandise_classes': (_, session) => {
    sellerOf(session)
    return {
      classes: CLASSES.map(({ cid, sid, pname }) => ({ cid, sid, pname })),
      brands: [...new Set(session.world.goods.map(({ brand_name }) => brand_name))],
    }
  },

  'mch/attributes': (_, session) => {
    // New sets are built on each call, so merging never alters the common lists. A shop with a 蓝色
    // of its own gets 白色, 粉色, 红色, 蓝色.
    const names = new Map(Object.entries(ATTRIBUTES).map(([name, values]) => [name, new Set(values)]))
    for (const { attrName, values } of ownGoods(session).flatMap(({ groups }) => groups)) {
      names.set(attrName, new Set([...names.get(attrName) ?? [], ...values]))
    }
    return { list: [...names].map(([text, values]) => ({ text, values: [...values] })) }
  },

  'mch/merchandise': ({ p_id }, session) => {
    sellerOf(session)
    // Goods without a `mch_id` can be opened by any seller; the rest have to pass `ownProduct`.
    const ofPlatform = session.world.goods.find(({ id, mch_id }) => id === num(p_id) && !mch_id)
    const goods = ofPlatform ?? ownProduct(session, p_id)
    return { ...productOf(session, goods), frames_status: goods.status, edited: goods.attempt ?? '' }
  },

  'mch/save_merchandise': ({ p_id, attempt = randomUUID(), edited, submit, product }, session) => {
    const { person } = session
    // A new product has no id yet, so a repeated creation is recognised by its attempt and finds
    // the goods made the first time instead of making them twice.
    const before = num(p_id) ? ownProduct(session, p_id) : ownGoods(session).find(one => one.attempt === attempt)
    if (!before && person.is_boss !== SCOPES.boss && !person.rights.includes('mallManagement')) refuse('老板未给你分配使用授权！')
    // the same form again: its last answer was lost
    const again = before?.attempt === attempt
    // A repeat skips these checks, because its first run may already have sent the goods to review
    // and replaced the mark, and it would be refused for its own result.
    if (before && !again) {
      if (before.mch_status === AUDIT.review) refuse('商品正在审核，撤回后才能编辑')
      if (before.mch_status === AUDIT.approved && before.status === SHELF.on) refuse('商品正在销售，下架后才能编辑')
      refuseOlder(before, edited)
    }
    const goods = writeProduct(session, parsed<SavedProduct>(product, {} as SavedProduct), before, again)
    // Replaced only after `refuseOlder` has seen the previous mark; forms loaded before this save
    // now carry an outdated one.
    goods.attempt = attempt
    goods.mch_status = AUDIT.open
    if (num(submit)) submitProduct(goods)
    return { p_id: goods.id }
  },

  'mch/my_merchandise': ({ type }, session) => rows(session, { type, page: 1 }),

  'mch/my_merchandise_load': (fields, session) => rows(session, fields),

  'mch/my_merchandise_status': ({ p_id, status }, session) => {
    const goods = ownProduct(session, p_id)
    // `status` is the shelf state the seller sees, not the one wanted: sending "on" takes the
    // goods off.
    const taken = num(status) === SHELF.on
    if (!taken && goods.mch_status !== AUDIT.approved) refuse('商品审核通过后才能上架')
    if (!taken) refuseShopless(session)
    goods.status = taken ? SHELF.off : SHELF.on
    return new Reply({}, { message: taken ? '下架成功' : '上架成功' })
  },

  'mch/submit_audit': ({ p_id, mch_status }, session) => {
    const goods = ownProduct(session, p_id)
    // The seller sends the state that was on the screen. Without this comparison a double tap
    // would submit the goods and at once withdraw them.
    if (goods.mch_status !== num(mch_status)) refuse('商品状态已更新，请确认后再操作')
    // One action works both ways: open goods are submitted, goods in review are withdrawn.
    if (goods.mch_status === AUDIT.open) submitProduct(goods)
    else if (goods.mch_status === AUDIT.review) goods.mch_status = AUDIT.open
    else refuse('商品已经审核')
    return {}
  },

  'mch/del_my_merchandise': ({ p_id }, session) => {
    const goods = ownProduct(session, p_id)
    if (goods.mch_status === AUDIT.review) refuse('商品正在审核，撤回后才能删除')
    if (goods.mch_status === AUDIT.approved && goods.status === SHELF.on) refuse('商品正在销售，下架后才能删除')
    // Only a flag is set; the record stays in the world, where orders and promotions can refer to
    // it.
    goods.recycle = 1
    return {}
  },

  'mch/up_stock_page': ({ p_id }, session) => {
    const { groups, skus, stockWarn } = ownProduct(session, p_id)
    const about = (stock: number) => ({ stock, stockWarn, addStockNum: 0 })
    // A size of one value is a plain object; with more values it is an array whose first entry
    // alone carries the stock, as in 红色 with stock, then 30ml without.
    return {
      attr: groups.map(({ attrName }) => ({ attrName: [attrName] })),
      attrList: skus.map(({ path: [value, ...others], stock }) => others.length ? [{ value, ...about(stock) }, ...others.map(one => ({ value: one }))] : { value, ...about(stock) }),
    }
  },

  'mch/up_stock': once(({ p_id, number, choices }, session) => {
    const { skus } = ownProduct(session, p_id)
    const amounts = String(number ?? '').split(',').map(Number)
    const known = parsed<string[]>(choices, [])
    // Amounts belong to sizes by position alone, so count, order and names must all agree with the
    // present sizes.
    if (amounts.length !== skus.length || skus.some(({ path }, at) => path.join() !== known[at]) || !amounts.every(Number.isInteger)) refuse('库存有误，请重新打开页面')
    // A reduction has to leave at least one piece: from a stock of 5, -4 passes and -5 is refused.
    if (skus.some(({ stock }, at) => amounts[at] < 0 && stock + amounts[at] < 1)) refuse('减少的数量要小于库存')
    // Runs after all sizes have passed, so a refusal leaves every stock as it was.
    skus.forEach((sku, at) => sku.stock += amounts[at])
    return new Reply({}, { message: '保存成功' })
  }),
}
