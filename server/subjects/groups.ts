/*
 * Answers the shopper's requests around group buying: the list of activities, the page of one
 * activity, the checkout, the order itself and the page of a single group. The rules modules
 * decide about prices, places and states; the code here gathers their results into the fields of
 * the contract. Checkout and ordering build their choices and their offer from the same helpers,
 * so both work from the same inputs. The page of a group is found by an order number and hands out
 * the group's code, which a friend's checkout sends back as ptcode to join it.
 */
import type { GroupsActions, RunningGroup } from '../../contract/groups'
import { money } from '../../src/rules/money'
import { num, open, pageOf, refuse, type Answerer, type Answers } from '../answers'
import { attributesOf, cheapest, detailOf, shopOf, stockOf } from '../rules/catalogue'
import { best, groupRows, secondsTo, TODAY } from '../rules/groupRows'
import { activityOf, closedTo, goodsOf, groupOffer, groupPrice, hasRoom, membersOf, placesOf, stateOf, unsold } from '../rules/groups'
import { place, settlement } from '../rules/ordering'
import type { Session } from '../session'
import type { World } from '../world'
import type { Group, GroupActivity } from '../world/groups'

const SIZE = 10
const RULE = `<p>1. 选择人数开团并付款，您就是团长；把链接发给好友，好友付款即参团。</p>
  <p>2. 在规定时间内人数凑齐，拼团成功，商家为每个人发货。</p>
  <p>3. 时间到了人数还不够，拼团失败，所有人的付款原路退回。</p>`

/** The groups of an activity that somebody can join. */
function running(session: Session, activity: GroupActivity, but?: Group): RunningGroup[] {
  // Without the third argument, but is undefined and no group is left out; the page of a group
  // passes its own group so that it doesn't list itself.
  const { world } = session
  if (unsold(world, activity)) return []
  return world.groups.filter(group => group !== but && group.activity_id === activity.id && hasRoom(world, group)).flatMap((group) => {
    const members = membersOf(world, group)
    // The first member counts as the captain. A group without members gives an undefined id here,
    // finds nobody and is dropped by the empty array below instead of failing on members[0].
    const captain = world.people.find(({ id }) => id === members[0]?.user_id)
    return captain ? [{ sNo: members[0].sNo, headimgurl: session.picture(captain.headimgurl), user_name: captain.nickname, groupman: group.man, ptnumber: members.length, leftTime: secondsTo(group.ends) }] : []
  })
}

/**
 * The flag is bound when the table at the end is built, so one body serves both list routes. Rows
 * are computed in full first and cut to a page of SIZE afterwards.
 */
function list(platform: boolean): Answerer<GroupsActions['groupbuy/grouphome']> {
  return open(({ page, navType }, session: Session) => ({ list: pageOf(groupRows(session, platform, num(navType, TODAY)), page, SIZE) }))
}

/**
 * Nothing is ordered here: the prices shown are worked out from the activity's levels and the
 * sizes of the goods. The sizes are copied before sorting because sort works in place and would
 * reorder the goods held in the world. Levels become keys by their number of people, so two levels
 * with the same number would leave just the later one.
 */
const detail: Answerer<GroupsActions['groupbuy/detail']> = open(({ activity_no }, session: Session) => {
  const { world } = session
  const activity = activityOf(world, activity_no)
  const goods = goodsOf(world, activity)
  const sku = cheapest(goods)
  const { man } = best(activity)
  // State 1 is reported as 2 when the goods have no stock left, although the activity itself still
  // runs. State 4 is the one that counts down to the beginning; the other states count down to the
  // end.
  const state = stateOf(activity)
  // Any paid order with these goods makes a buyer, also one placed outside a group. Filtering
  // people rather than orders shows somebody with three such orders once.
  const buyers = world.people.filter(({ id }) => world.orders.some(order => order.user_id === id && order.paid && order.lines.some(line => line.goods_id === goods.id)))
  // One id for each group that has a member, repeats kept on purpose: the ranking counts them.
  // Captains 7, 9, 7 give two rows through the Set, 7 with 2 groups opened and 9 with 1.
  const captains = world.groups.filter(({ activity_id }) => activity_id === activity.id).flatMap(group => membersOf(world, group).slice(0, 1)).map(({ user_id }) => user_id)
  const { shop_id, shop_logo, shop_name } = shopOf(session, goods.mch_id)
  return {
    ...attributesOf(goods),
    pro_name: goods.name,
    subtitle: activity.subtitle,
    market_price: money(sku.price),
    avatar_list: buyers.map(({ headimgurl }) => session.picture(headimgurl)),
    sales_room: goods.volume,
    content: detailOf(session, goods),
    images: goods.img_arr.map(path => session.picture(path)),
    can_min_price: money(groupPrice(activity, man, sku)),
    can_min_man: man,
    group_level: Object.fromEntries(activity.levels.map(level => [level.man, [...goods.skus].sort((one, other) => one.price - other.price)
      .map(one => ({ attr_id: one.id, start_price: money(groupPrice(activity, level.man, one)) }))])),
    pro_status: state === 1 && !stockOf(goods) ? 2 : state,
    isshow: !unsold(world, activity),
    refused: closedTo(session, activity),
    leftTime: secondsTo(state === 4 ? activity.begins : activity.ends),
    shop_list: { shop_id, shop_logo, shop_name },
    rankList: [...new Set(captains)].flatMap(user_id => world.people.filter(({ id }) => id === user_id).map(({ headimgurl, nickname }) => ({
      wx_headimgurl: session.picture(headimgurl), wx_nickname: nickname, award: `开团 ${captains.filter(id => id === user_id).length} 次`,
    }))),
    rule: RULE,
    user_id: session.visitor ? '' : session.person.id,
    background_music: activity.music && session.picture(activity.music),
    activity_id: activity.id,
    product_id: goods.id,
    platform_activities_id: activity.platform,
  }
})

/** One purchase as the checkout knows it. */
const choicesOf = (pid: unknown, cid: unknown, pieces: unknown, address_id: unknown, opened: unknown) => ({
  product: JSON.stringify([{ pid }, { cid }, { num: pieces }]), self_lifting: 0, address_id: num(address_id) || '' as const, opened: num(opened),
})

/**
 * Just this exact word means joining an existing group; whatever else arrives, or nothing, counts
 * as opening one.
 */
const joins = (frompage: unknown) => frompage === 'cantuan'

/**
 * Shows what the purchase would cost and places no order. The offer goes to settlement as a
 * function, so settlement decides when it is worked out.
 */
const payfor: Answerer<GroupsActions['groupbuy/payfor']> = ({ pid, cid, num: pieces, groupnum, activity_no, frompage, ptcode, address_id, opened }, session) => {
  const offer = () => groupOffer(session, { activity_no, sizeid: cid, man: groupnum, joins: joins(frompage), ptcode })
  // choicesOf puts a single product into the choices, which is why the first shop and its first
  // item are enough here.
  const { address, pro: [{ shop_id, shop_name, delivery, list: [item] }], grade_rate, freightt, payment, user_money, password_status, placed, closed } = settlement(session, choicesOf(pid, cid, pieces, address_id, opened), offer)
  // A ptcode is ignored unless frompage says that the shopper joins, so a leftover code cannot
  // turn an opening into a joining.
  const joined = session.world.groups.find(({ code }) => joins(frompage) && code === ptcode)
  // The size of a joined group wins over the groupnum in the request. The item's price covers all
  // its pieces and is divided back to one: 59.70 for 3 pieces shows 19.90. Once the order is
  // placed, have is 0.
  return {
    payment, password_status, grade_rate,
    is_add: address ? 1 : 0,
    buymsg: address,
    groupres: { groupnum: joined?.man ?? num(groupnum) },
    mch_data: { id: shop_id, name: shop_name },
    proattr: { image: item.img, pro_name: item.product_title, size: item.name, have: joined && !placed ? placesOf(session.world, joined).length : 0, price: money(Number(item.price) / item.num) },
    money: user_money,
    user_name: session.person.nickname,
    yunfei: freightt,
    delivery,
    placed,
    closed,
  }
}

/**
 * Takes the same purchase as payfor under other field names: pro_id for pid, sizeid for cid,
 * man_num for groupnum. A change to the choices or the offer has to be made in both, or the
 * checkout shows one thing and the order does another.
 */
const createOrder: Answerer<GroupsActions['groupbuy/createOrder']> = (fields, session) => {
  const { pro_id, sizeid, num: pieces, man_num, activity_no, frompage, ptcode, address_id, sent_to, opened } = fields
  const offer = () => groupOffer(session, { activity_no, sizeid, man: man_num, joins: joins(frompage), ptcode })
  const { sNo, order_id, total: due, changed } = place(session, { ...choicesOf(pro_id, sizeid, pieces, address_id, opened), sent_to, remarks: [] }, offer)
  return { order: sNo, order_id, total: due, changed }
}

/** The group that an order has a place in; a friend asks by the order of whoever invites. */
function groupBehind(world: World, sNo: unknown) {
  // An ordinary order without a group is refused with the same words as an unknown number.
  const order = world.orders.find(one => one.sNo === String(sNo) && one.group) ?? refuse('拼团不存在')
  return world.groups.find(({ id }) => id === order.group) ?? refuse('拼团不存在')
}

const state: Answerer<GroupsActions['groupbuy/group']> = open(({ sNo }, session: Session) => {
  const { world, visitor } = session
  const group = groupBehind(world, sNo)
  const activity = activityOf(world, group.activity_id)
  const goods = goodsOf(world, activity, true)
  const members = membersOf(world, group)
  // A visitor has no orders of their own, so session.person is not consulted for one.
  const own = visitor ? [] : world.orders.filter(order => order.group === group.id && order.user_id === session.person.id)
  // An order can belong to the group without being among its places, so having ordered is not
  // enough to be in it.
  const place = own.find(order => placesOf(world, group).includes(order))
  // Whoever holds a place is not too late, even when their own place was the last one.
  const tooLate = !place && !hasRoom(world, group)
  // everybody reads the price of their own size; who is not in it, that of the captain's
  const [line] = (place ?? members[0])?.lines ?? []
  // If there is no line, or its size is no longer among the goods, the cheapest size stands in, so
  // a price can still be shown.
  const sku = goods.skus.find(({ id }) => id === line?.sku_id) ?? cheapest(goods)
  // Somebody with a place reads the price stored in their order; others get it computed for the
  // group's size. A place that is not paid yet gives isSelf false and its order id in unpaid, so
  // that the payment can be taken up again.
  return {
    ...attributesOf(goods, one => groupPrice(activity, group.man, one)),
    groupmsg: {
      // whoever comes too late finds other groups
      ptstatus: tooLate ? 3 : { open: 1, full: 2, failed: 11 }[group.state],
      isSelf: tooLate || !!place?.paid,
      leftTime: group.state === 'open' ? secondsTo(group.ends) : 0,
      groupman: group.man,
      groupmember: members.map(({ user_id }) => ({ headimgurl: session.picture(world.people.find(({ id }) => id === user_id)?.headimgurl ?? '') })),
      ptgoods_id: goods.id,
      activity_no: activity.id,
      platform_activities_id: activity.platform,
      img: session.picture(goods.cover),
      p_name: goods.name,
      sum: goods.volume,
      price: money(sku.price),
    },
    price: money(place ? line.price : groupPrice(activity, group.man, sku)),
    ptcode: group.code,
    groupList: running(session, activity, group).filter(({ sNo: other }) => !own.some(order => order.sNo === other)),
    is_end: stateOf(activity) === 3,
    // what is complete is sent all the same
    isshow: group.state !== 'open' || !unsold(world, activity),
    unpaid: place && !place.paid ? place.id : undefined,
    refused: place ? '' : closedTo(session, activity, group),
    rule: RULE,
    user_id: visitor ? '' : session.person.id,
  }
})

/**
 * Both families of routes share their handlers; just the list tells them apart, by its flag.
 */
export const groups: Answers<GroupsActions> = {
  'groupbuy/grouphome': list(false),
  'pthd_groupbuy/grouphome': list(true),
  'groupbuy/detail': detail,
  'pthd_groupbuy/detail': detail,
  'groupbuy/payfor': payfor,
  'pthd_groupbuy/payfor': payfor,
  'groupbuy/createOrder': createOrder,
  'pthd_groupbuy/createOrder': createOrder,
  'groupbuy/group': state,
  'pthd_groupbuy/group': state,
}
