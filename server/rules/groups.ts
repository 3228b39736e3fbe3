import { cutMoney, sum, times } from '../../src/rules/money'
import { ORDERS } from '../../src/rules/orders'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Goods, Sku } from '../world/goods'
import type { Group, GroupActivity } from '../world/groups'
import { CLOSED, type Order } from '../world/orders'
import { inSize, notSold } from './catalogue'
import type { Offer } from './checkout'
import { payBack, putBackLine, release, type OrderKind } from './orderSteps'

const HOUR = 3_600_000
const FAILED = 11

/** The places of a group that are taken, whoever opened it first. What is paid back once it is complete had its part in it. */
export const placesOf = ({ orders }: World, group: Group) => orders.filter(order => order.group === group.id && (order.status !== CLOSED || order.paid))
  .sort((one, other) => one.created.getTime() - other.created.getTime() || one.id - other.id)

export const membersOf = (world: World, group: Group) => placesOf(world, group).filter(({ paid }) => paid)

/** 1 under way, 3 over, 4 not begun. */
export function stateOf({ begins, ends }: GroupActivity) {
  const now = Date.now()
  return now < begins.getTime() ? 4 : now < ends.getTime() ? 1 : 3
}

/** Where the shop itself sells for less than an activity's own price, that is the price. */
export function groupPrice({ levels }: Pick<GroupActivity, 'levels'>, man: number, sku: Sku) {
  const level = levels.find(one => one.man === man)
  return Math.min(sku.price, level?.price ?? Number(cutMoney(times(sku.price, level?.factor ?? 1))))
}

export function activityOf({ groupActivities }: World, id: unknown) {
  return groupActivities.find(activity => activity.id === num(id)) ?? refuse('拼团活动不存在')
}

/** What of an activity's stock is left. */
export function leftOf({ groups, orders }: World, { id, size }: GroupActivity) {
  if (!size) return Infinity
  const own = groups.filter(({ activity_id }) => activity_id === id).map(group => group.id)
  return size.num - sum(orders.filter(({ group, status }) => group && own.includes(group) && ![CLOSED, FAILED].includes(status)).flatMap(({ lines }) => lines.map(({ num: pieces }) => pieces)))
}

/** Whoever joins a group finds a piece: else it would never be full. */
const JOINING = 1

/** The goods of an activity, as far as they take part. */
export function goodsOf(world: World, activity: GroupActivity, joins = false): Goods {
  const goods = world.goods.find(({ id }) => id === activity.goods_id) ?? refuse('商品不存在或已删除')
  return inSize(goods, activity.size?.sku_id, Math.max(leftOf(world, activity), joins ? JOINING : 0))
}

/** Whether somebody can still join: whoever opened it has paid, and a place is free. */
export const hasRoom = (world: World, group: Group) => group.state === 'open' && !!group.ends && placesOf(world, group).length < group.man

/** So many groups of a platform's activity one customer can open, and join. */
export const TURNS = 5

/** Why the person cannot open a group of an activity now, or join one: the pages say the same as the checkout. */
export function closedTo(session: Session, activity: GroupActivity, joined?: Group) {
  const { world } = session
  const state = stateOf(activity)
  if (state !== 1) return state === 4 ? '拼团还没有开始' : '拼团活动已结束'
  const viewer = session.visitor ? 0 : session.person.id
  const placeIn = (group: Group) => placesOf(world, group).findIndex(({ user_id }) => user_id === viewer)
  const own = joined && placesOf(world, joined)[placeIn(joined)]
  if (own) return own.paid ? '您已经在这个团里了' : '您在这个团里的订单还没有付款，请到“我的拼团”付款'
  if (joined && !hasRoom(world, joined)) return joined.state === 'open' ? '这个团暂时满员，有人没有付款时会空出位置，请稍后再试' : '这个团已经满员或结束了，去看看其他团吧'
  const turns = world.groups.filter(group => group.activity_id === activity.id && (joined ? placeIn(group) > 0 : placeIn(group) === 0))
  return activity.platform && turns.length >= TURNS ? `每人最多${joined ? '参团' : '开团'} ${TURNS} 次` : ''
}

/** What a purchase in a group costs, and the place that goes with it. */
export function groupOffer(session: Session, asked: { activity_no: unknown, sizeid: unknown, man: unknown, joins: boolean, ptcode: unknown }): Offer {
  const { world } = session
  const activity = activityOf(world, asked.activity_no)
  const joined = asked.joins ? world.groups.find(({ code, activity_id }) => code === asked.ptcode && activity_id === activity.id) ?? refuse('拼团不存在') : undefined
  const why = closedTo(session, activity, joined)
  if (why) refuse(why)
  const man = joined?.man ?? num(asked.man)
  if (!activity.levels.some(level => level.man === man)) refuse('请选择拼团人数')
  const sku = goodsOf(world, activity).skus.find(({ id }) => id === num(asked.sizeid)) ?? refuse('请选择商品规格')
  return {
    otype: activity.platform ? 'PP' : 'pt',
    price: groupPrice(activity, man, sku),
    notSold(pieces) {
      const left = Math.max(leftOf(world, activity), joined ? JOINING : 0)
      if (pieces <= left) return ''
      return left > 0 ? `拼团商品仅剩 ${left} 件` : '拼团商品已抢光'
    },
    taken: (order) => {
      const group = joined ?? open(world, activity, man)
      order.group = group.id
    },
  }
}

function open(world: World, { id: activity_id }: GroupActivity, man: number): Group {
  const id = nextId(world.groups)
  const group: Group = { id, code: `T${id}${Math.random().toString(36).slice(2, 8)}`, activity_id, man, state: 'open' }
  world.groups.push(group)
  return group
}

/** Why nobody can join or open a group of an activity now, as far as its goods and their shop go. */
export function unsold(world: World, activity: GroupActivity) {
  const goods = goodsOf(world, activity, true)
  const why = notSold(world, goods)
  return why && `${goods.name} ${why}`
}

const groupOf = ({ groups }: World, { group }: Order) => groups.find(({ id }) => id === group)

/** A paid place waits for the others; the last one completes the group, and everything leaves. */
export const groupKind: OrderKind = {
  /** Money for a group that will not be full only comes back. */
  refuses(order, world) {
    const group = groupOf(world, order)
    return group && placesOf(world, group).length < group.man ? unsold(world, activityOf(world, group.activity_id)) : ''
  },
  paid(order, world) {
    const group = groupOf(world, order)
    if (!group) return release(order, world)
    order.status = ORDERS.grouping
    const activity = activityOf(world, group.activity_id)
    group.ends ??= new Date(Math.min(Date.now() + activity.hours * HOUR, activity.ends.getTime()))
    const members = membersOf(world, group)
    if (members.length < group.man) return
    group.state = 'full'
    for (const member of members) release(member, world)
  },
}

/** A group whose time is over pays everybody back; who has not paid yet is free of it. Before it has begun, its time is the activity's. */
export function failLapsed(world: World) {
  const now = Date.now()
  for (const group of world.groups) {
    if (group.state !== 'open' || (group.ends ?? activityOf(world, group.activity_id).ends).getTime() > now) continue
    group.state = 'failed'
    for (const order of placesOf(world, group)) {
      for (const line of order.lines) putBackLine(world, line)
      if (order.paid) {
        payBack(world, order, order.z_price)
        Object.assign(order, { status: FAILED, refund: true })
      }
      else {
        order.status = CLOSED
      }
    }
  }
}
