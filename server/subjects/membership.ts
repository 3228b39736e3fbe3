/*
 * Membership is shown, sold and shared here. The pages for buying and upgrading are built from the
 * same rows and the same frame, and differ in which grades and prices go in. An order is made by
 * the rules for grade orders and can be paid from the wallet in the same call. The member's own
 * page and the poster use one share link, which carries the id of the person who invites.
 */
import type { MembershipActions, VipGrade } from '../../contract/membership'
import { addDays, dayText } from '../../src/rules/dates'
import { money, times } from '../../src/rules/money'
import { open, refuse, type Answers } from '../answers'
import { posterPath } from '../pictures/poster'
import { cheapest, onSale } from '../rules/catalogue'
import { gradeOrderFor, gradeToPay, REWARD, upgradesFor } from '../rules/gradeOrders'
import { memberPrice, membershipOf } from '../rules/membership'
import { payFromWallet } from '../rules/payables'
import { walletOf } from '../rules/wallet'
import type { Session } from '../session'
import type { Grade } from '../world/memberships'

/**
 * The percentage is worked out from REWARD, so the text follows when that changes.
 */
const RULE = `<p>1. 会员购买商城商品按会员价付款，参加拼团、秒杀、砍价和竞拍时同样享受会员折扣。</p>
  <p>2. 会员从付款当天起生效，到期当天结束；续费从原到期日往后顺延，到期不会自动扣费。</p>
  <p>3. 升级只补剩余天数的差价，到期日不变。</p>
  <p>4. 好友通过您分享的链接开通会员，您获得其付款金额 ${times(REWARD, 100)}% 的返现，存入钱包。</p>`

/**
 * A rate is shown in tenths of the price: 0.92 becomes 9.2.
 */
const tenths = (rate: number) => times(rate, 10)

/** Where friends are led whom a member invites. */
function shareLink({ origin, person }: Session) {
  // The JSON is encoded because its quotes and braces would not survive in a link as they are.
  return `${origin}/#/pages/index/share?pages=vip&data=${encodeURIComponent(JSON.stringify({ isfx: 1, tui_id: person.id }))}`
}

function gradeRow(session: Session, { id, name, level, rate, img, badge, color }: Grade, prices: Partial<Grade['prices']>, up: boolean): VipGrade {
  // A method without a price gives an empty text, not a price of zero. The test is for undefined,
  // so a price of 0 would still be shown as one.
  const price = (method: 1 | 2 | 3) => prices[method] === undefined ? '' : money(prices[method])
  return {
    id, name, level, rate: tenths(rate), imgurl: session.picture(img), imgurl_s: session.picture(badge), font_color: color,
    money: price(1), money_j: price(2), money_n: price(3), money_up: up ? price(1) : '',
  }
}

function grades(session: Session, data: VipGrade[]) {
  const { world, visitor } = session
  // A visitor gets 0, which leaves grade_id at 0 unless a membership were held under that id.
  const user_id = visitor ? 0 : session.person.id
  return {
    data,
    is_password: !visitor && walletOf(session).pay_password ? 1 : 0,
    is_wallet: 1,
    payment: { app_wechat: 1, alipay: 1 },
    rule: RULE,
    is_open: 0,
    grade_id: world.memberships.find(one => one.user_id === user_id)?.grade_id ?? 0,
  }
}

export const membership: Answers<MembershipActions> = {
  'recharge/grade': open((_, session) => grades(session, session.world.grades.map(grade => gradeRow(session, grade, grade.prices, false)))),

  'recharge/upgrade': (_, session) => grades(session, upgradesFor(session.world, session.person.id).map(({ grade, prices }) => gradeRow(session, grade, prices, true))),

  'recharge/grade_order': (fields, session) => {
    const { world, person } = session
    const order = gradeOrderFor(session, fields)
    // The payable is looked up by the number of the order, so what the wallet pays is what that
    // order asks and not a sum from the form.
    const due = gradeToPay(world, person.id, order.sNo)
    // A repeat finds the order no longer open once it is paid, and passes on to the same answer
    // without paying twice.
    if (fields.type === 'wallet_pay' && due?.state === 'open') payFromWallet(session, due, fields.password)
    const title = world.grades.find(({ id }) => id === order.grade_id)?.name ?? ''
    const total = money(order.money)
    return { sNo: order.sNo, title, total, order_list: [order.id], pay_type: fields.type ?? '' }
  },

  'recharge/member': (_, session) => {
    const { world, person } = session
    const own = membershipOf(world, person.id)
    // The membership ends at the moment in ends, so the day shown is the one before: with an end
    // on 1 June the page says 31 May. Without a membership the list is empty and the page still
    // gets its goods.
    return {
      userVipMsg: own
        ? [{
            imgurl: session.picture(own.grade.img), headimgurl: session.picture(person.headimgurl), user_name: person.nickname, imgurl_s: session.picture(own.grade.badge),
            grade: own.grade.name, font_color: own.grade.color, grade_end: dayText(addDays(own.membership.ends, -1)), date_color: own.grade.color, rate: tenths(own.grade.rate),
          }]
        : [],
      vip_up: upgradesFor(world, person.id).length ? 1 : 0,
      product: onSale(world).filter(({ active, tj }) => active === 1 && tj).slice(0, 10).map((goods) => {
        // Both prices start from the cheapest variant, so the member price and the plain one can
        // be compared.
        const { price } = cheapest(goods)
        return { id: goods.id, imgurl: session.picture(goods.cover), product_title: goods.name, price: money(memberPrice(session, goods, price)), yprice: money(price) }
      }),
      rule: RULE,
      share_s: own ? 1 : 0,
      shareHref: shareLink(session),
    }
  },

  'recharge/share': (_, session) => {
    if (!membershipOf(session.world, session.person.id)) refuse('开通会员后可以邀请好友')
    return { imgUrl: session.picture(posterPath({ link: shareLink(session), title: '栖禾生活会员', name: session.person.nickname })) }
  },

  'recharge/close': (_, { world, person }) => {
    const own = membershipOf(world, person.id)
    // Only the mark is set; the grade and the last day stay as they are.
    if (own) own.membership.quiet = true
    return {}
  },
}
