/*
 * Texts for the shopper's account and its settings. The SMS forms share the texts in `code`, which
 * are spread into their tables before `pack` runs, and each form adds its own beside them.
 */
import { pack, t } from './pack'

/**
 * `language` names both languages in either version, so that somebody who cannot read the active
 * one still finds the switch.
 */
export const my = pack({
  title: t('个人中心', 'My account'),
  loginPrompt: t('登录后享受更多服务', 'Log in for more'),
  toLogin: t('去登录', 'Log in'),
  myOrder: t('我的订单', 'My orders'),
  seeOrder: t('查看全部', 'See all'),
  dfk_order: t('待付款', 'To pay'),
  dfh_order: t('待发货', 'To ship'),
  dsh_order: t('待收货', 'To receive'),
  dpj_order: t('待评价', 'To review'),
  th_order: t('退款/售后', 'After-sale'),
  wallet: t('我的钱包', 'My wallet'),
  coupons: t('我的优惠券', 'My coupons'),
  points: t('我的积分', 'My points'),
  vip: t('会员中心', 'Membership'),
  signIn: t('每日签到', 'Sign in'),
  address: t('收货地址', 'Addresses'),
  favourites: t('我的收藏', 'Favourites'),
  settings: t('设置', 'Settings'),
  language: t('语言 Language', 'Language 语言'),
  retry: t('重试', 'Try again'),
  my_store: t('我的店铺', 'My store'),
  my_group: t('我的拼团', 'Group buys'),
  my_seckill: t('我的秒杀', 'Flash sales'),
  my_bidding: t('我的竞拍', 'Auctions'),
  my_distribution: t('分销中心', 'Distribution'),
})

/**
 * The phone number and both passwords have two labels each: `bind…` while there is none yet,
 * `change…` when one is replaced.
 */
export const setUp = pack({
  title: t('设置', 'Settings'),
  bindPhone: t('绑定手机号码', 'Add a phone number'),
  changePhone: t('修改手机号码', 'Phone number'),
  bindPswd: t('设置登录密码', 'Set a login password'),
  changePswd: t('修改登录密码', 'Change the login password'),
  bindPaypswd: t('设置支付密码', 'Set a payment password'),
  changePaypswd: t('修改支付密码', 'Change the payment password'),
  bottomBtn: t('退出登录', 'Log out'),
})

/** What every form with an SMS code says. */
const code = {
  code_placeHolder: t('请输入验证码', 'SMS code'),
  obtain: t('获取验证码', 'Send a code'),
  again: t('后重新获取', ' to the next one'),
  confirm: t('确定', 'OK'),
}

/**
 * `code` has to stay unpacked. Spreading it copies the `Text` objects, and `pack` then gives each
 * form its own getters. Spreading a packed table would copy plain strings instead, and `pack`
 * would walk into their characters until the stack overflows. `paymentPass` has no field for an
 * SMS code, so it does not take `code` and brings its own `confirm`.
 */
export const setup2 = pack({
  loginPass: {
    ...code,
    title: t('修改登录密码', 'Change the login password'),
    title2: t('设置登录密码', 'Login password'),
    pass_placeHolder: t('请输入6-15位字母或数字', '6 to 15 letters or digits'),
    new_password: t('请再次输入新密码', 'The same again'),
    different: t('两次输入的密码不一致', 'The passwords are not the same'),
  },
  paymentPass: {
    title: t('修改支付密码', 'Change the payment password'),
    pay_pass: t('请输入新的6位数字支付密码', 'Six new digits'),
    confirm_pass: t('请再次输入支付密码', 'The same again'),
    confirm: t('确定', 'OK'),
  },
  changePhone: {
    ...code,
    title: t('修改手机号码', 'Change the phone number'),
    bind: t('绑定手机号码', 'Add a phone number'),
    verify: t('验证手机号码', 'Confirm the phone number'),
    phone_placeholder: t('请输入新的手机号码', 'New phone number'),
  },
  payment: {
    ...code,
    title: t('设置支付密码', 'Payment password'),
    pay_pass: t('请输入6位数字支付密码', 'Six digits'),
    confirm_pass: t('请再次输入支付密码', 'The same again'),
    digits: t('支付密码须为6位数字', 'The password has six digits'),
    different: t('两次输入的密码不一致', 'The passwords are not the same'),
    done: t('支付密码已设置', 'Your payment password is set'),
  },
})
