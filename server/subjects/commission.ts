/*
 * Answers for the distributor's side of the mall: commission totals and entries, the team,
 * promoted orders, withdrawals, goods to share, the ranking and the invitation. The figures are
 * worked out from the world on each request through the commission rules, and the helpers at the
 * top join them with names, faces and levels. An invitation link carries the person's id as
 * fatherId, the field that user/bindPID hands to refer; the referrals then feed the team and
 * invitation lists. Withdrawing itself is left to the funds built here.
 */
import type { CommissionActions, RankedDistributor } from '../../contract/commission'
import { dayText, timeText } from '../../src/rules/dates'
import { money, sum } from '../../src/rules/money'
import { num, open, pageOf, refuse, type Answers } from '../answers'
import { posterPath } from '../pictures/poster'
import { cheapest, CLASSES, isOfClass } from '../rules/catalogue'
import { commissionsOf, keptOf, levelOf, LEVELS, refer, referrerOf, totalsOf, withdrawnBy } from '../rules/commission'
import { fundsOf } from '../rules/funds'
import { gradeNameOf } from '../rules/membership'
import { sharedItem, sharedOnSale } from '../rules/sharedGoods'
import type { Session } from '../session'
import type { World } from '../world'
import type { Person } from '../world/people'

const TEAM = 15
/**
 * Withdrawals of this status stay in the list but are left out of its total.
 */
const REFUSED = 2

const RULES = `<h3>怎样成为分销员</h3><p>购买任意一件分销商品，或者好友经您邀请购买了分销商品，您就是分销员；购买礼包商品可以获得更高的等级。</p>
  <h3>怎样获得佣金</h3><p>把商品分享给好友。好友通过您的链接来到商城后，购买分销商品，您就能得到该商品标明的佣金。每位好友只归属于第一位推荐人。</p>
  <h3>佣金什么时候到账</h3><p>好友付款后计入预计佣金，确认收货后可以提现。好友退款时，对应的佣金会一并扣回。</p>`

/**
 * For person 7 the funds go by the key "commission 7", while cardsFrom names "shopper 7". The
 * object supplies the three withdrawal answers further down.
 */
const funds = fundsOf(({ person }) => `commission ${person.id}`, { cardsFrom: ({ person }) => `shopper ${person.id}`, least: 10, most: 5000, oneByOne: true })

const levelName = (world: World, person: number) => LEVELS.find(({ id }) => id === levelOf(world, person))?.levelname ?? ''
const personOf = ({ people }: World, person?: number) => people.find(({ id }) => id === person)
/**
 * Accepts a missing id, so the result of referrerOf can be passed straight in; nobody found gives
 * an empty name.
 */
const nameOf = (world: World, person?: number) => personOf(world, person)?.nickname ?? ''
const faceOf = (session: Session, { id, nickname, headimgurl }: Person) => ({ user_id: id, user_name: nickname, headimgurl: session.picture(headimgurl) })

/** Those who came by somebody, the newest first. */
function cameBy(world: World, person: number) {
  // filter makes a new array, so the sort does not reorder world.referrals. A referral whose
  // person is not among world.people drops out in the flatMap.
  return world.referrals.filter(({ by }) => by === person).sort((one, other) => other.created.getTime() - one.created.getTime())
    .flatMap(({ user_id, created }) => world.people.filter(({ id }) => id === user_id).map(who => ({ who, created })))
}

const withdrawalsOf = ({ world, person }: Session) => withdrawnBy(world, person.id).sort((one, other) => other.added.getTime() - one.added.getTime())

/** Orders of the people who came by somebody, as far as they stand. */
const promotedBy = (world: World, person: number) => world.orders.filter(order => order.referrer === person && order.user_id !== person && keptOf(world, order))
  .sort((one, other) => other.created.getTime() - one.created.getTime())

/**
 * People without a level are left out. Places are given after sorting and before any paging, so
 * the first row of page two is place 21 when twenty go on a page. Equal earnings still get
 * different places, in the order of world.people.
 */
function ranking(session: Session): RankedDistributor[] {
  const { world } = session
  return world.people.filter(({ id }) => levelOf(world, id)).map(person => ({ person, earned: totalsOf(world, person.id).earned }))
    .sort((one, other) => other.earned - one.earned)
    .map(({ person, earned }, at) => ({ ...faceOf(session, person), place: at + 1, levelname: levelName(world, person.id), money: money(earned) }))
}

/** Leads friends to the mall, and tells it by whom they come. */
const invitationOf = ({ origin, person }: Session) => `${origin}/#/pages/index/share?pages=home&isfx=true&fatherId=${person.id}`

/**
 * A blank search becomes an empty string, which every name includes, so it filters nothing. Upper
 * and lower case count as different.
 */
const holds = (name: string, search: unknown) => name.includes(String(search ?? '').trim())

export const commission: Answers<CommissionActions> = {
  'commcenter/index': (_, session) => {
    const { world, person } = session
    const { expected, earned, left } = totalsOf(world, person.id)
    return {
      ...faceOf(session, person),
      levelname: levelName(world, person.id),
      pidname: nameOf(world, referrerOf(world, person.id)),
      comm1: money(expected),
      comm2: money(earned),
      comm3: money(left),
      is_distribution: levelOf(world, person.id) ? 1 : 0,
      tixian_id: withdrawalsOf(session).find(({ status }) => status === 0)?.id ?? 0,
      content: RULES,
    }
  },

  'commcenter/comm_list': ({ page }, { world, person }) => ({
    list: pageOf(commissionsOf(world, person.id), num(page) + 1, 10).map(({ order, money: earned, ready }) => ({
      money: money(earned), status: ready ? 1 : 0, from_user: nameOf(world, order.user_id), z_price: money(keptOf(world, order)), sNo: order.sNo, add_date: timeText(order.created),
    })),
  }),

  'commcenter/mygroup': ({ page, uid }, session) => {
    const { world, person } = session
    // Another member's team opens just one step down: the uid asked for must have been referred by
    // this very person.
    if (uid && referrerOf(world, num(uid)) !== person.id) refuse('只能查看自己的团队')
    // Without a uid this is the person's own team, sent in pages counted from 0, hence the added 1
    // below. With a uid the whole list goes out at once.
    const members = cameBy(world, num(uid) || person.id)
    return {
      list: (uid ? members : pageOf(members, num(page) + 1, TEAM)).map(({ who }) => ({
        ...faceOf(session, who), levelname: levelName(world, who.id), soncount: cameBy(world, who.id).length,
      })),
    }
  },

  'commcenter/promote_order': ({ page, search }, session) => {
    const { world, person } = session
    // One match is enough: the order number, the buyer's name or the name of any line. The total
    // and allamount below cover everything found, not just the page shown.
    const found = promotedBy(world, person.id).filter(({ sNo, user_id, lines }) => [sNo, nameOf(world, user_id), ...lines.map(({ name }) => name)].some(text => holds(text, search)))
    return {
      list: pageOf(found, page, 10).map(order => ({
        user_name: nameOf(world, order.user_id),
        grade: gradeNameOf(world, order.user_id),
        img: session.picture(order.lines[0].img),
        p_name: order.lines.map(({ name }) => name).join('、'),
        num: sum(order.lines.map(line => line.num)),
        size: order.lines[0].size,
        z_price: money(keptOf(world, order)),
        sNo: order.sNo,
        add_time: timeText(order.created),
      })),
      total: found.length,
      allamount: money(sum(found.map(order => keptOf(world, order)))),
    }
  },

  'commcenter/cash_list': ({ page, status }, session) => {
    // The requested status is one higher than the stored one, because 0 has to mean no filter: 1
    // finds stored 0, and 3 finds the refused ones, whose total is then 0.
    const found = withdrawalsOf(session).filter(one => !num(status) || one.status === num(status) - 1)
    return {
      list: pageOf(found, page, 10).map(({ id, money: amount, added, status: state }) => ({ id, money: money(amount), add_date: timeText(added), status: state })),
      total: money(sum(found.filter(one => one.status !== REFUSED).map(({ money: amount }) => amount))),
    }
  },

  'commcenter/cash_detail': ({ id }, session) => {
    // Searching the person's own withdrawals means that somebody else's id is refused like an
    // unknown one. The field refuse is renamed to why because a local constant of that name would
    // hide the imported function called on this same line.
    const { status, money: amount, bank_name, bank_number, refuse: why } = withdrawalsOf(session).find(one => one.id === num(id)) ?? refuse('提现记录不存在')
    return { res: { status, money: money(amount), bank_name, last: bank_number.slice(-4), refuse: why } }
  },

  'commcenter/withdrawal_terms': funds.terms,
  'commcenter/withdrawal_code': funds.code,
  'commcenter/withdraw': funds.withdraw,

  'commcenter/goods': open(({ page, search, class_id, searchType, sorting }, session) => {
    // The sign turns the order round: without 'asc', volumes 5 and 8 become -5 and -8, so 8 comes
    // first. Anything but 'price' sorts by volume.
    const by = ({ goods }: ReturnType<typeof sharedOnSale>[number]) => (searchType === 'price' ? cheapest(goods).price : goods.volume) * (sorting === 'asc' ? 1 : -1)
    // Level 1 goods are listed here; those above 1 belong to commcenter/packages.
    const found = sharedOnSale(session).filter(({ level, goods }) => level === 1 && isOfClass(num(class_id))(goods) && holds(goods.name, search)).sort((one, other) => by(one) - by(other))
    return { list: pageOf(found, page, 10).map(shared => sharedItem(session, shared)), class_list: CLASSES.filter(({ sid }) => !sid).map(({ cid, pname }) => ({ id: cid, name: pname })) }
  }),

  'commcenter/packages': open(({ page, search, level: wanted }, session) => {
    const packages = sharedOnSale(session).filter(({ level }) => level > 1)
    const found = packages.filter(({ level, goods }) => (!num(wanted) || level === num(wanted)) && holds(goods.name, search))
    // The header is built from the packages before filtering, so choosing one level does not
    // remove the others from the choice.
    return { list: pageOf(found, page, 10).map(shared => sharedItem(session, shared)), header: LEVELS.filter(({ id }) => packages.some(({ level }) => level === id)) }
  }),

  'commcenter/ranking': ({ page }, session) => {
    const all = ranking(session)
    // own is looked up in the full ranking, so it is there even when the person is on another
    // page, and undefined for somebody without a level.
    return { list: pageOf(all, page, 20), own: all.find(({ user_id }) => user_id === session.person.id) }
  },

  'commcenter/invitation': ({ page }, session) => {
    const { world, person } = session
    const invited = cameBy(world, person.id)
    const earned = commissionsOf(world, person.id)
    // Without a buyer it adds up all the person's commissions; with one, just those from that
    // buyer's orders.
    const by = (buyer?: number) => money(sum(earned.filter(({ order }) => !buyer || order.user_id === buyer).map(one => one.money)))
    // The 0 given to Math.max matters when nothing is on sale to share: without it the highest
    // reward would be -Infinity.
    return {
      href: invitationOf(session),
      fx_price: money(Math.max(0, ...sharedOnSale(session).map(({ reward }) => reward))),
      money: by(),
      total: invited.length,
      list: pageOf(invited, page, 10).map(({ who, created }) => ({ ...faceOf(session, who), add_date: dayText(created), money: by(who.id) })),
    }
  },

  'commcenter/poster': (_, session) => ({
    imgUrl: session.picture(posterPath({ link: invitationOf(session), title: '一起逛栖禾生活', name: session.person.nickname })),
  }),

  'user/bindPID': ({ fatherId }, { world, person }) => {
    // What refer returns is not looked at; the answer is an empty object unless it throws.
    refer(world, person.id, num(fatherId))
    return {}
  },
}
