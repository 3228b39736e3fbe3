/*
 * Offers goods for points, takes a person through the exchange and lists the exchanges made. The
 * list and the details are open to visitors, who get no balance or user id. Settlement and placing
 * both turn the id into a product and an offer through exchangeOf and leave the rest to the shared
 * ordering rules.
 */
import type { PointsMallActions } from '../../contract/pointsMall'
import { timeText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { num, open, pageOf, refuse, type Answers } from '../answers'
import { detailOf, shopOf } from '../rules/catalogue'
import { exchangeOf, goodsForPoints, offeredForPoints } from '../rules/exchanges'
import { commentsOf } from '../rules/goodsComments'
import { place, settlement } from '../rules/ordering'
import { ordersOf } from '../rules/orders'
import { pointsOf } from '../rules/points'
import { CLOSED } from '../world/orders'

const RULE = '<p>1. 积分可以兑换商品，部分商品需另付现金，现金从钱包余额支付。</p><p>2. 每次兑换一件，兑换成功后由商家发货。</p><p>3. 下单后 30 分钟内未付款，订单自动关闭，积分退回账户。</p>'

export const pointsMall: Answers<PointsMallActions> = {
  'integral/index': open(({ page }, session) => ({
    myscore: session.visitor ? undefined : pointsOf(session.world, session.person.id),
    go_sign: 1,
    banner: session.picture('images/banner/7.svg'),
    rule: RULE,
    list: pageOf(offeredForPoints(session), page, 10),
  })),

  'integral/detail': open(({ id }, session) => {
    // sales and num are taken out so that the spread below does not send them under these names;
    // sales goes out as score.
    const { row: { sales, num: _, ...row }, goods, sku } = goodsForPoints(session, id)
    const comments = commentsOf(session, goods)
    return {
      ...row,
      score: sales,
      attribute: sku.path.join(' '),
      goods_id: goods.id,
      content: detailOf(session, goods),
      comments: comments.slice(0, 1),
      comm_count: comments.length,
      shop_list: shopOf(session, goods.mch_id),
      user_id: session.visitor ? '' : session.person.id,
    }
  }),

  'integral/settlement': ({ id, ...choices }, session) => {
    // The product found here is put after the choices, so it replaces one that was sent.
    const { product, points, offer } = exchangeOf(session, id)
    return { ...settlement(session, { ...choices, product }, () => offer), integral: points, user_score: pointsOf(session.world, session.person.id) }
  },

  'integral/place': (fields, session) => {
    const { product } = exchangeOf(session, fields.id)
    return place(session, { ...fields, product }, () => {
      // Looked up again inside the callback, so the points compared and the offer returned are
      // those that hold when place asks for them.
      const { points, offer } = exchangeOf(session, fields.id, true)
      // If 100 points were shown and 120 are needed now, the order is refused. Without integral
      // the current points are used, and the check passes.
      if (num(fields.integral, points) !== points) refuse('所需积分有变动，请确认后重新提交')
      return offer
    })
  },

  'integral/my_exchange': ({ page }, session) => ({
    list: pageOf(ordersOf(session).filter(({ exchange, status }) => exchange && status !== CLOSED), page, 10)
      .map(({ id, sNo, otype, status, self_lifting, delivery_status, lines: [line], exchange, created }) => ({
        id, order: { id, sNo, otype, status, self_lifting, delivery_status },
        imgurl: session.picture(line.img), product_title: line.name, money: money(line.price), integral: exchange?.points ?? 0, add_time: timeText(created),
      })),
  }),
}
