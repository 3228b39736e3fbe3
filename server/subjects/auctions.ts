import type { AuctionBid, AuctionRow, AuctionsActions } from '../../contract/auctions'
import { timeText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { open, pageOf, refuse, type Answers } from '../answers'
import { detailOf } from '../rules/catalogue'
import { payState, place, settlement } from '../rules/ordering'
import { bid, buyWon, depositFor, findAuction, goodsOf, hasPaid, isGone, latestPrice, orderOf, paidDeposits, runs, skuOf, winnerOf } from '../rules/auctions'
import { past, wholeSeconds } from '../rules/flashSales'
import type { Session } from '../session'
import type { Auction } from '../world/auctions'
import { shopOf } from './goods'

const whoAsks = (session: Session) => session.visitor ? 0 : session.person.id

function markFor(session: Session, auction: Auction) {
  if (!past(auction.begins)) return 0
  if (runs(auction)) return 1
  const winner = winnerOf(auction)
  if (!winner) return 5
  if (winner !== whoAsks(session)) return 2
  return orderOf(session.world, auction) ? 4 : 3
}

export function auctionRow(session: Session, auction: Auction): AuctionRow {
  const { world } = session
  const { name, cover } = goodsOf(world, auction)
  const mark = markFor(session, auction)
  const order = mark === 4 ? orderOf(world, auction) : undefined
  return {
    id: auction.id,
    title: name,
    imgurl: session.picture(cover),
    price: money(auction.price),
    add_price: money(auction.add_price),
    pepole: paidDeposits(auction).length,
    starttime: timeText(auction.begins),
    endtime: timeText(auction.ends),
    lefttime: Math.max(0, wholeSeconds(mark ? auction.ends : auction.begins) - Date.now()) / 1000,
    mark,
    is_promise: hasPaid(auction, whoAsks(session)) ? 1 : 0,
    is_pay: order?.paid ? 1 : 0,
    is_buy: order?.paid ? 1 : 0,
    trade_no: mark >= 3 ? world.orders.find(({ id }) => id === auction.order_id)?.sNo ?? '' : '',
  }
}

function bidRows({ world }: Session, { bids }: Auction, by?: number): AuctionBid[] {
  return bids.filter(({ user_id }) => by === undefined || user_id === by).reverse().map(({ user_id, price, created }) => ({
    user_name: world.people.find(({ id }) => id === user_id)?.nickname ?? '',
    price: money(price),
    add_time: timeText(created),
  }))
}

const soonest = (one: Auction, other: Auction) => one.ends.getTime() - other.ends.getTime()

/** What runs comes before what is over, which begins with the latest. */
function running({ world }: Session) {
  const begun = world.auctions.filter(({ begins }) => past(begins)).sort(soonest)
  return [...begun.filter(runs), ...begun.filter(one => !runs(one)).reverse()]
}

export const runningAuctions = (session: Session) => running(session).filter(runs)

const LISTS: Record<string, (session: Session) => Auction[]> = {
  ready: ({ world }) => world.auctions.filter(({ begins }) => !past(begins)).sort((one, other) => one.begins.getTime() - other.begins.getTime()),
  running,
  my: session => running(session).filter(auction => hasPaid(auction, session.person.id)),
}

export const auctions: Answers<AuctionsActions> = {
  'auction/index': open(({ type, page }, session) => {
    const list = LISTS[String(type)] ?? refuse('竞拍列表不存在')
    return { list: pageOf(list(session), page, 10).map(auction => auctionRow(session, auction)) }
  }),

  'auction/detail': open(({ id }, session) => {
    const { world, visitor } = session
    const auction = findAuction(world, id)
    const goods = goodsOf(world, auction)
    const { id: product_id, mch_id } = goods
    const { mark, title, imgurl, price, add_price, pepole, starttime, endtime, lefttime, is_promise } = auctionRow(session, auction)
    const [newest] = auction.bids.slice(-1)
    return {
      order: {
        id: auction.id, title, imgurl, price, add_price, pepole, product_id,
        current_price: money(latestPrice(auction)),
        market_price: money(skuOf(world, auction).yprice),
        promise: money(auction.promise),
        attr: skuOf(world, auction).path.join(' '),
        content: detailOf(session, goods),
        user_name: winnerOf(auction) ? bidRows(session, auction)[0].user_name : '',
      },
      from_mark: mark,
      startTime: starttime,
      endTime: endtime,
      lefttime,
      is_invalid: mark === 5 || mark < 2 && isGone(world, auction),
      is_promise,
      form_type: mark === 1 ? 1 + is_promise : mark && 2,
      jp_status: Math.min(mark, 2),
      formMy_old: newest && newest.user_id === whoAsks(session) ? 1 : 0,
      bid_money: newest ? 0 : 1,
      res_my: bidRows(session, auction, whoAsks(session)),
      res_ove: bidRows(session, auction),
      shop_list: shopOf(session, mch_id),
      pay: visitor ? undefined : payState(session),
    }
  }),

  'auction/promise': ({ id }, session) => {
    const { sNo, money: total } = depositFor(session, id)
    return { order_id: findAuction(session.world, id).id, sNo, total: money(total), title: '竞拍押金' }
  },

  'auction/bid': ({ id, price }, session) => {
    bid(session, id, price)
    return {}
  },

  'auction/settlement': (choices, session) => buyWon(session, choices, (purchase, offer) => settlement(session, purchase, offer)),
  'auction/place': (fields, session) => buyWon(session, fields, (purchase, offer) => place(session, purchase, () => offer)),

  'auction/record': open(({ id }, session) => ({ res: bidRows(session, findAuction(session.world, id)) })),

  'auction/rule': open(() => ({
    my_rule: `<h3>一、缴纳押金</h3><p>每场竞拍在第一次出价前缴纳押金，一场只缴一次。</p>
      <h3>二、出价</h3><p>每次出价须在最新价的基础上至少加一个加价幅度，出价后不能撤回。</p>
      <h3>三、成交</h3><p>结束时出价最高的人拍得商品，按最后出价下单付款。</p>
      <h3>四、押金退还</h3><p>没有拍得商品的，竞拍结束后押金按原路退回；拍得商品的，订单付款后退回。</p>`,
  })),
}
