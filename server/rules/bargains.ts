import { randomInt } from 'node:crypto'
import type { BargainProgress, BargainRecord } from '../../contract/bargains'
import type { Bargain as BargainState, BargainPrices } from '../../contract/goods'
import { BARGAIN_STATES } from '../../src/rules/goods'
import { cutMoney, decimal, money, sum } from '../../src/rules/money'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Bargain, Bargaining } from '../world/bargains'
import { PAY_WITHIN } from '../world/orders'
import { isRefunded } from './afterSales'
import { notSold, sizeOf } from './catalogue'
import type { Offer } from './checkout'
import type { OrderKind } from './orderSteps'

const NOT_STARTED = 0
const UNDER_WAY = 1
const LOWEST = 2
const PAID = 3
const FAILED = -1
const OVER = -2

const RULES = '<p>1. 选择商品发起砍价，自己先砍第一刀。</p><p>2. 把砍价分享给好友，每位好友可以帮忙砍一次。</p><p>3. 在规定时间内砍到底价，即可按底价下单；超时未砍到底价或未下单，砍价失效。</p><p>4. 商品数量有限，以下单为准。</p>'

/** So long something that is over stays in the list. */
const SHOWN_AFTER = 3 * 24 * 3_600_000

/** An order that nobody pays gives the lowest price back to the shopper; one that the shop pays back does not. */
export const bargainOrders: OrderKind = {
  freed({ id, paid }, { bargainings }) {
    if (paid) return
    for (const one of bargainings) if (one.order_id === id) one.order_id = 0
  },
}

/** A shopper's bargain in an activity: there is never more than one. */
export function bargainingOf({ bargainings }: World, user_id: number, bargain_id: number) {
  return bargainings.find(one => one.user_id === user_id && one.bargain_id === bargain_id)
}

const own = (session: Session, { id }: Bargain) => session.visitor ? undefined : bargainingOf(session.world, session.person.id, id)

const findActivity = ({ bargains }: World, id: unknown) => bargains.find(one => one.id === num(id)) ?? refuse('砍价活动不存在')

const find = ({ bargainings }: World, order_no: unknown) => bargainings.find(one => one.order_no === order_no) ?? refuse('砍价不存在')

const orderOf = ({ orders }: World, { order_id }: Bargaining) => orders.find(({ id }) => id === order_id)

const leftToCut = ({ price, min_price, cuts }: Bargaining) => sum([price, -min_price, ...cuts.map(cut => -cut.money)])

/** Until when friends can cut, the lowest price can be ordered for, or the order can be paid. Who reaches it in the last minute has time to order. */
function deadline(world: World, one: Bargaining) {
  const order = orderOf(world, one)
  if (order && !order.paid) return order.created.getTime() + PAY_WITHIN
  const ends = findActivity(world, one.bargain_id).ends.getTime()
  return one.reached ? Math.max(ends, one.reached.getTime() + PAY_WITHIN) : ends
}

function statusOf(world: World, one: Bargaining) {
  const order = orderOf(world, one)
  if (order) return order.paid ? PAID : LOWEST
  if (deadline(world, one) <= Date.now()) return FAILED
  return one.reached ? LOWEST : UNDER_WAY
}

/** It is not over, or somebody in it can still order. */
export function isBargained(world: World, { id, ends }: Bargain) {
  return ends.getTime() > Date.now() || world.bargainings.some(one => one.bargain_id === id && [UNDER_WAY, LOWEST].includes(statusOf(world, one)))
}

/** Whole seconds, and never 0: until a moment, or since. */
function secondsTo(time: number) {
  const seconds = (time - Date.now()) / 1000
  return seconds > 0 ? Math.ceil(seconds) : Math.min(-1, Math.floor(seconds))
}

function goodsOf({ goods }: World, { goods_id, sku_id }: Bargain) {
  const found = goods.find(({ id }) => id === goods_id) ?? refuse('商品不存在')
  return { goods: found, sku: sizeOf(found, sku_id) ?? refuse('商品规格不存在') }
}

/** Nobody pays more for a bargain than the shop asks from everybody. */
const lowestPrice = (world: World, activity: Bargain, { min_price }: Pick<Bargaining, 'min_price'> = { min_price: activity.price }) => Math.min(min_price, goodsOf(world, activity).sku.price)

/** Why its goods cannot be bought now. */
function gone(world: World, activity: Bargain) {
  const { goods, sku } = goodsOf(world, activity)
  return notSold(world, goods) || (sku.stock ? '' : '已售罄')
}

function checkSold(world: World, activity: Bargain) {
  const why = gone(world, activity)
  if (why) refuse(`${goodsOf(world, activity).goods.name} ${why}`)
}

/** An activity with one shopper's bargain in it, or without one. */
function bargainRecord(session: Session, activity: Bargain, one?: Bargaining): BargainRecord {
  const { world } = session
  const { goods, sku } = goodsOf(world, activity)
  const begun = activity.begins.getTime() <= Date.now()
  const over = activity.ends.getTime() <= Date.now()
  const status = one ? statusOf(world, one) : over ? OVER : NOT_STARTED
  const order = one && orderOf(world, one)
  const left = one ? leftToCut(one) : 0
  const done = one ? sum(one.cuts.map(cut => cut.money)) : 0
  return {
    goods_id: goods.id,
    attr_id: sku.id,
    bargain_id: activity.id,
    order_no: one?.order_no ?? '',
    sNo_id: order?.id ?? 0,
    status,
    isbegin: begun ? 1 : 0,
    leftTime: secondsTo(one ? deadline(world, one) : (begun ? activity.ends : activity.begins).getTime()),
    hasorder: order ? 1 : 0,
    gopay: order && !order.paid ? 1 : 0,
    img: session.picture(goods.cover),
    title: goods.name,
    price: money(one?.price ?? sku.price),
    min_price: money(lowestPrice(world, activity, one)),
    priceDown: money(status === UNDER_WAY ? done : 0),
    priceleft: money(status === UNDER_WAY ? left : 0),
    success_money: money(done),
    original_price: money(left),
  }
}

/** What is offered as a bargain, with the shopper's own: first what is under way, then what is to come, then what is just over. */
export function offeredBargains(session: Session) {
  const now = Date.now()
  const rank = ({ begins, ends }: Bargain) => ends.getTime() <= now ? 2 : begins.getTime() > now ? 1 : 0
  return session.world.bargains
    .filter(activity => activity.ends.getTime() > now - SHOWN_AFTER && (own(session, activity) || !gone(session.world, activity)))
    .sort((one, other) => rank(one) - rank(other) || one.ends.getTime() - other.ends.getTime())
    .map(activity => listed(session, activity, own(session, activity)))
}

/** In the lists it is ended, too, where its goods are gone before they were ordered, or their money is back. */
function listed(session: Session, activity: Bargain, one?: Bargaining): BargainRecord {
  const { world } = session
  const record = bargainRecord(session, activity, one)
  const order = one && orderOf(world, one)
  const ended = order ? order.lines.every(line => isRefunded(world, line)) : record.status === LOWEST && !!gone(world, activity)
  return ended ? { ...record, status: OVER } : record
}

/** The shopper's own, the newest first. */
export function ownBargains(session: Session) {
  const { world, person } = session
  return world.bargainings
    .filter(({ user_id }) => user_id === person.id)
    .sort((one, other) => other.created.getTime() - one.created.getTime())
    .map(one => listed(session, findActivity(world, one.bargain_id), one))
}

/** What is different when goods are opened as a bargain. */
export function bargainGoods(session: Session, bargain_id: unknown): BargainPrices & { bargain: BargainState } {
  const activity = findActivity(session.world, bargain_id)
  const { min_price, price, leftTime, status, isbegin } = bargainRecord(session, activity, own(session, activity))
  return {
    cs_num: session.world.bargainings.filter(one => one.bargain_id === activity.id && one.reached).length,
    cs_price: String(min_price),
    cs_yprice: String(price),
    bargain: { leftTime, isbegin, brStatus: BARGAIN_STATES[status], content: RULES },
  }
}

/** One person cuts: about as much as everybody else, and the last one whatever is left. */
function cut(one: Bargaining, { people }: Bargain, user_id: number) {
  const left = leftToCut(one)
  const others = people - one.cuts.length - 1
  const part = others > 0 ? Number(cutMoney(decimal(left).div(others + 1).times(randomInt(60, 141)).div(100).toString())) : left
  const amount = Math.min(left, Math.max(part, 0.01))
  one.cuts.push({ user_id, money: amount })
  if (amount === left) one.reached = new Date()
  return money(amount)
}

export function startBargain(session: Session, bargain_id: unknown) {
  const { world, person } = session
  const activity = findActivity(world, bargain_id)
  const known = own(session, activity)
  if (known) return { order_no: known.order_no, bargain_money: 0 }
  if (activity.begins.getTime() > Date.now()) refuse('砍价还没有开始')
  if (activity.ends.getTime() <= Date.now()) refuse('砍价活动已结束')
  checkSold(world, activity)
  const started: Bargaining = {
    id: nextId(world.bargainings),
    order_no: `KJ${Date.now()}${randomInt(1000, 10_000)}`,
    bargain_id: activity.id,
    user_id: person.id,
    price: goodsOf(world, activity).sku.price,
    min_price: lowestPrice(world, activity),
    cuts: [],
    order_id: 0,
    created: new Date(),
  }
  world.bargainings.push(started)
  return { order_no: started.order_no, bargain_money: cut(started, activity, person.id) }
}

export function helpBargain({ world, person }: Session, order_no: unknown) {
  const one = find(world, order_no)
  const activity = findActivity(world, one.bargain_id)
  if (one.user_id === person.id) refuse('这是您自己的砍价，分享给好友帮忙吧')
  if (one.cuts.some(({ user_id }) => user_id === person.id)) refuse('您已经帮忙砍过了')
  if (one.reached) refuse('已经砍到底价了')
  if (deadline(world, one) <= Date.now()) refuse('砍价已结束')
  checkSold(world, activity)
  return { bargain_money: cut(one, activity, person.id) }
}

export function bargainProgress(session: Session, order_no: unknown): BargainProgress {
  const { world } = session
  const one = find(world, order_no)
  const activity = findActivity(world, one.bargain_id)
  const viewer = session.visitor ? 0 : session.person.id
  const viewers = own(session, activity)
  const record = bargainRecord(session, activity, one)
  const person = (user_id: number) => {
    const found = world.people.find(({ id }) => id === user_id)
    return { headimgurl: session.picture(found?.headimgurl ?? 'images/icon1/noLogin.png'), user_name: found?.nickname ?? '' }
  }
  const help_list = one.cuts.filter(({ user_id }) => user_id !== one.user_id).map(({ user_id, money: amount }) => ({ ...person(user_id), bargain_money: money(amount) }))
  return {
    list: {
      ...record,
      status: Math.min(record.status, LOWEST),
      selforder_no: viewers?.order_no ?? '',
      selfhasorder: viewers?.order_id ? 1 : 0,
      selfstatus: viewers ? statusOf(world, viewers) : NOT_STARTED,
      stock_num: goodsOf(world, activity).sku.stock,
    },
    help_list,
    help_num: help_list.length,
    islogin: !session.visitor,
    friend: one.user_id !== viewer,
    friendOver: one.user_id !== viewer && one.cuts.some(({ user_id }) => user_id === viewer),
    ...person(one.user_id),
    // the order is the owner's alone
    order_id: one.user_id === viewer ? one.order_id : 0,
    details: RULES,
    loseEfficacy: !one.order_id && !!gone(world, activity),
  }
}

/** One piece at the lowest price, for the owner, once. */
export function bargainPurchase({ world, person }: Session, order_no: unknown): { product: string, offer: Offer } {
  const one = find(world, order_no)
  if (one.user_id !== person.id) refuse('砍价不存在')
  const activity = findActivity(world, one.bargain_id)
  const { goods_id, sku_id } = activity
  return {
    product: JSON.stringify([{ pid: goods_id }, { cid: sku_id }, { num: 1 }]),
    offer: {
      otype: 'KJ',
      price: lowestPrice(world, activity, one),
      notSold: () => {
        if (one.order_id) return '这个砍价已经下过单了，请在我的订单中查看'
        if (!one.reached) return '还没有砍到底价'
        return deadline(world, one) <= Date.now() ? '砍价已超时，不能再下单' : ''
      },
      taken: ({ id }) => one.order_id = id,
    },
  }
}
