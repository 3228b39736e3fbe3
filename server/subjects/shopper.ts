/*
 * Serves the shopper's own page with profile, membership and order counts, lets the profile be
 * edited, and delivers fixed texts about the shop and its rules. The account page is open to
 * visitors so that it can answer them with its own refusal; editing the profile is not marked
 * open.
 */
import type { ShopperActions } from '../../contract/shopper'
import { parseTime } from '../../src/rules/dates'
import { times } from '../../src/rules/money'
import { open, Refusal, refuse, Reply, type Answers } from '../answers'
import { returnState } from '../rules/afterSales'
import { gradeNameOf, membershipOf } from '../rules/membership'
import { ordersOf } from '../rules/orders'
import { otherAccount } from '../rules/otherAccounts'
import type { Session } from '../session'

/**
 * Sent in place of a birthday when none is stored.
 */
const NO_BIRTHDAY = '-0001-11-30'

/** So long before it ends a member is reminded of that. */
const NOTICE = 7 * 86_400_000

/**
 * Rates are sent on a scale of ten: a stored 0.9 becomes 9, and somebody without a membership gets
 * 10, the full price. The reminder needs less than seven days to the end and a membership that is
 * not set to quiet.
 */
function gradeOf({ world, person }: Session) {
  const grade = gradeNameOf(world, person.id)
  const own = membershipOf(world, person.id)
  if (!own) return { grade, remind: false, rate: 10 }
  const { grade: { rate }, membership: { ends, quiet } } = own
  return { grade, remind: !quiet && ends.getTime() - Date.now() < NOTICE, rate: times(rate, 10) }
}

export const shopper: Answers<ShopperActions> = {
  'user/index': open(({ mobile: other }, session) => {
    const { plugin } = session.world
    // The refusal carries the plugin settings along, so a visitor's page receives them even
    // without an account.
    if (session.visitor) throw new Refusal('请先登录', 401, { data: { plugin } })
    const { nickname, headimgurl, mobile, birthday } = session.person
    const orders = ordersOf(session)
    const count = (status: number) => orders.filter(order => order.status === status).length
    // The counts are of orders, not lines: an order with two lines whose comments_type is 1 adds
    // one to dpj_num. The same holds for th, where one line with return status 4 is enough.
    return {
      data: {
        user: { user_name: nickname, headimgurl: session.picture(headimgurl), mobile, birthday: birthday?.split(' ')[0] || NO_BIRTHDAY },
        ...gradeOf(session),
        dfk_num: count(0),
        dfh_num: count(1),
        dsh_num: count(2),
        dpj_num: orders.filter(({ lines }) => lines.some(({ comments_type }) => comments_type === 1)).length,
        th: orders.filter(({ lines }) => lines.some(line => returnState(session.world, line).r_status === 4)).length,
        synchronize_type: otherAccount(session, other) ? 1 : 0,
      },
      // nobody has a shop who belongs to no merchant
      plugin: session.person.mch_id ? plugin : { ...plugin, mch: 0 },
    }
  }),

  'index/select_language': open(() => ({})),

  'user/set_user': ({ Nickname, birthday, file }, { person, origin }) => {
    // A field that was not sent is left alone, whereas a sent nickname that is blank after
    // trimming is refused. Longer ones are cut to 20 characters.
    if (Nickname !== undefined) person.nickname = String(Nickname).trim().slice(0, 20) || refuse('昵称不能为空')
    if (birthday !== undefined) {
      // A birthday can be set once; after that any sent value is refused, even the same one.
      if (person.birthday) refuse('生日已设置，不能修改')
      // The pattern fixes the shape of the text and the comparison with the present rules out days
      // to come.
      if (!/^\d{4}-\d\d-\d\d$/.test(birthday) || parseTime(birthday).getTime() > Date.now()) refuse('请选择正确的生日')
      person.birthday = birthday
    }
    // Only an address under this server's own uploads replaces the picture. Anything else is
    // ignored without a message, and the old picture stays.
    if (file?.startsWith(`${origin}/uploads/`)) person.headimgurl = file
    return new Reply({}, { message: '修改成功' })
  },

  'user/about_us': open((_, session) => ({
    aboutus: `<view><img src="${session.picture('images/care/21.svg')}"></view>
      <view>栖禾生活是栖禾门店的线上商城。您在门店用过、信任的护理产品，这里都能买到，由门店直接发货，也可以到店自提。</view>
      <view>商品均由品牌方供货，支持七天无理由退换。客服电话：0571-88002020，每天 9:00 至 21:00。</view>`,
  })),

  'user/instructions': open(() => new Reply({}, {
    Instructions: `<h3>会员等级</h3><p>会员购买带“会员价”的商品时，结算时自动按会员价计算，不需要另外领取。</p>
      <h3>钱包</h3><p>钱包余额可以在商城付款。第一次使用前请先设置支付密码。</p>
      <h3>优惠券</h3><p>在商品页和店铺页领取，下单时选择；订单取消后，未过期的优惠券会退回。</p>`,
  })),
}
