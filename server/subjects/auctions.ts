/*
 * Answers the auction requests: lists, the detail page, deposits, bids, and the order for a piece
 * that was won. The rules live in the imported modules, and the handlers turn their results into
 * the texts and marks a page shows. Settlement and placing both go through buyWon, which hands
 * over the purchase together with its offer, so both price the goods from the same source. Bids
 * are stored oldest first, and the code here relies on that order whenever it needs the newest.
 */
import type { AuctionBid, AuctionsActions } from '../../contract/auctions'
import { timeText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { open, pageOf, refuse, type Answers } from '../answers'
import { auctionRow, running, whoAsks } from '../rules/auctionRows'
import { bid, buyWon, depositFor, findAuction, goodsOf, hasPaid, isGone, latestPrice, skuOf, winnerOf } from '../rules/auctions'
import { detailOf, shopOf } from '../rules/catalogue'
import { past } from '../rules/flashSales'
import { payState, place, settlement } from '../rules/ordering'
import type { Session } from '../session'
import type { World } from '../world'
import type { Auction } from '../world/auctions'

/**
 * Lists the newest bid first: 55 and then 60 come out as 60, 55. The filter makes a new array, so
 * reverse leaves the auction's own order intact. Without a user id the bids of everybody are
 * listed.
 */
function bidRows({ world }: Session, { bids }: Auction, by?: number): AuctionBid[] {
  return bids.filter(({ user_id }) => by === undefined || user_id === by).reverse().map(({ user_id, price, created }) => ({
    user_name: world.people.find(({ id }) => id === user_id)?.nickname ?? '',
    price: money(price),
    add_time: timeText(created),
  }))
}

/** What a shop no longer sells is not offered; what is over can still be looked at. */
const isOffered = (world: World) => (auction: Auction) => past(auction.ends) || !isGone(world, auction)

/**
 * The key is the type a request sends. Upcoming auctions are sorted by the nearest start. The list
 * of one's own keeps goods the shop has withdrawn, because a deposit has been paid there.
 */
const LISTS: Record<string, (session: Session) => Auction[]> = {
  ready: ({ world }) => world.auctions.filter(({ begins }) => !past(begins)).filter(isOffered(world)).sort((one, other) => one.begins.getTime() - other.begins.getTime()),
  running: session => running(session).filter(isOffered(session.world)),
  my: session => running(session).filter(auction => hasPaid(auction, session.person.id)),
}

export const auctions: Answers<AuctionsActions> = {
  'auction/index': open(({ type, page }, session) => {
    // A type without a list is refused before any page is cut.
    const list = LISTS[String(type)] ?? refuse('竞拍列表不存在')
    return { list: pageOf(list(session), page, 10).map(auction => auctionRow(session, auction)) }
  }),

  'auction/detail': open(({ id }, session) => {
    const { world, visitor } = session
    const auction = findAuction(world, id)
    const goods = goodsOf(world, auction)
    // The goods' id is renamed, since the id in the answer is that of the auction.
    const { id: product_id, mch_id } = goods
    const { mark, title, imgurl, price, add_price, pepole, starttime, endtime, lefttime, is_promise } = auctionRow(session, auction)
    // With no bids the slice is empty and newest is undefined, which the fields below check for.
    const [newest] = auction.bids.slice(-1)
    // form_type follows the mark and the deposit: mark 0 gives 0, mark 1 gives 1 without a deposit
    // and 2 with one, and higher marks give 2. jp_status caps the mark at 2, so 3, 4 and 5 look
    // alike there. Goods that are gone make an auction invalid only below mark 2; later only mark
    // 5 does. The winner's name is taken from the first bid row, the newest one.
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
      lefttime: lefttime ?? 0,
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
    // Asking again for an unpaid deposit gives the same number. The amount leaves as text, in the
    // form in which payment sends it back.
    const { sNo, money: total } = depositFor(session, id)
    return { order_id: findAuction(session.world, id).id, sNo, total: money(total), title: '竞拍押金' }
  },

  'auction/bid': ({ id, price }, session) => {
    // A bid that breaks a rule throws here, so the empty answer means it was taken.
    bid(session, id, price)
    return {}
  },

  'auction/settlement': (choices, session) => buyWon(session, choices, (purchase, offer) => settlement(session, purchase, () => offer)),
  'auction/place': (fields, session) => buyWon(session, fields, (purchase, offer) => place(session, purchase, () => offer)),

  'auction/record': open(({ id }, session) => ({ res: bidRows(session, findAuction(session.world, id)) })),

  'auction/rule': open(() => ({
    my_rule: `<h3>一、缴纳押金</h3><p>每场竞拍在第一次出价前缴纳押金，一场只缴一次。</p>
      <h3>二、出价</h3><p>每次出价须在最新价的基础上至少加一个加价幅度，出价后不能撤回。</p>
      <h3>三、成交</h3><p>结束时出价最高的人拍得商品，按最后出价下单付款。</p>
      <h3>四、押金退还</h3><p>没有拍得商品的，竞拍结束后押金按原路退回；拍得商品的，订单付款后退回。</p>`,
  })),
}
