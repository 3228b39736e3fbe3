/*
 * Texts for buying, renewing and sharing a membership. Many are pieces of a sentence around a
 * number, a name or a link, so their spaces and punctuation count. One order of pieces serves both
 * languages, and a translation has to be worded to fit it.
 */
import { pack, t } from './pack'

/**
 * The first two rights enclose the discount: 9.5 reads "购物专享9.5折会员价" or "Goods for 9.5/10 of the
 * price".
 */
export const vip = pack({
  vipRights: [
    t('购物专享', 'Goods for '),
    t('折会员价', '/10 of the price'),
    t('拼团、秒杀、砍价同享会员折扣', 'The same discount on group buys and sales'),
    t('开通或续费即送会员礼品', 'A gift with every month, season or year'),
    t('推荐好友开通，返现 10%', '10% back when a friend joins'),
    t('到期自动结束，不会自动扣费', 'It ends by itself and never renews'),
  ],
  title: t('会员分享', 'Invite friends'),
  preservation: t('保存', 'Save'),
})

/**
 * `click`, `Tips[0]` and `Tips[1]` enclose the name of a button: "With “Join now” you accept the
 * membership rules". The quotation mark opens in `click` and closes in `Tips[0]`, so they change
 * together. `button` has short labels at 0 to 2 and the long ones at 3 to 5 in the same order:
 * "Renew" is 1, "Renew now" is 4. `unknown` sends the buyer to check first, because a second try
 * could pay twice; `notArrived` invites another try.
 */
export const vip2 = pack({
  title: t('栖禾生活会员', 'Membership'),
  button: [t('开通', 'Join'), t('续费', 'Renew'), t('升级', 'Upgrade'), t('立即开通', 'Join now'), t('立即续费', 'Renew now'), t('立即升级', 'Upgrade now')],
  of: t('', ': '),
  Opening: t('开通', 'With'),
  savings: t('预计可省', 'you save about '),
  year: t('元/年', ' yuan a year'),
  exclusive: t('专享', 'Members'),
  Enjoy: t('购物享', 'pay '),
  Discount: t('折优惠', '/10 of the price'),
  card: [t('月卡·', 'A month of '), t('季卡·', 'A season of '), t('年卡·', 'A year of '), t('先体验，', 'To try it: ')],
  privilege: [t('专享会员权益', 'all that members get'), t('三个月会员权益', 'Three months of all that members get'), t('全年会员权益，更划算', 'The whole year, for less')],
  element: t('元', ' yuan'),
  click: t('点击“', 'With “'),
  Tips: [
    t('”即表示同意', '” you accept the '),
    t('《会员规则》', 'membership rules'),
    t('您还没有设置支付密码，现在去设置吗？', 'You have no payment password yet. Set one now?'),
    t('暂不支持通过分享链接开通会员', 'Memberships cannot be bought through a shared link at present'),
    t('支付未完成，请重试', 'The payment did not go through, please try again'),
    t('会员购买成功', 'Your membership is paid'),
    t('请输入6位支付密码', 'The password has six digits'),
  ],
  settings: t('去设置', 'Set it'),
  ruel: t('会员规则', 'Membership rules'),
  Payment: [t('选择支付方式', 'How would you like to pay?'), t('微信支付', 'WeChat Pay'), t('支付宝', 'Alipay'), t('百度支付', 'Baidu Pay'), t('余额支付', 'Wallet')],
  close: t('关闭', 'Close'),
  cancel: t('取消', 'Cancel'),
  confirm: t('确定', 'OK'),
  paying: t('支付中...', 'Paying...'),
  unknown: t('还不知道刚才的付款是否成功，请先到会员中心查看，再决定是否重试', 'It is not known whether this was paid. Please look at your membership before you try again'),
  notArrived: t('还没有收到刚才的付款，会员没有变化，可以再试一次', 'The payment has not arrived so far: your membership is the same. You can try again'),
  gone: t('您选择的会员已不再提供，请重新选择', 'What you have chosen is no longer offered. Please choose again'),
  none: t('没有可购买的会员', 'There is no membership to buy here'),
})

export const vipClub = pack({
  title: t('VIP会员中心', 'Members'),
  Member_sharing: t('邀请好友', 'Invite'),
  renew: t('续费', 'Renew'),
  upgrade: t('升级', 'Upgrade'),
  Valid: t('有效期至 ', ' until '),
  interests: t('会员权益', 'What members get'),
  rules: t('会员规则', 'Rules'),
  fracture: t('折会员价', '/10 of the price'),
  Member_Specials: t('会员特价', 'For members'),
  member: t('会员', 'Member'),
  member_price: t('会员价', 'Members'),
  original: t('原价', 'Others'),
  none: t('开通会员，购物享会员价', 'Members pay less'),
  join: t('去开通', 'Join'),
  shared: t('邀请您成为栖禾生活会员', 'Join me as a member'),
})

/**
 * The pieces stand in reading order, with the discount between `Tips[2]` and `Tips[3]`: 9.5 gives
 * "Renew it and go on paying 9.5/10 of the price".
 */
export const renewal = pack({
  Tips: [
    t('您的会员', 'Your membership '),
    t('即将到期', 'ends soon'),
    t('续费后继续享受 ', 'Renew it and go on paying '),
    t(' 折会员价', '/10 of the price'),
    t('会员礼品、活动折扣，', 'with gifts and discounts, '),
    t('一样都不少', 'as before'),
    t('立即续费', 'Renew'),
    t('不再提醒', 'Do not remind me again'),
  ],
})
