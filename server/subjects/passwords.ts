/*
 * Handles login and payment passwords, from finding an account and sending codes to storing a new
 * password. A code belongs to a phone and one of two purposes, and both have to be the same when
 * it is sent and when it is used. Handlers wrapped in open find the account from the fields sent,
 * while the others work on the session's person.
 */
import type { PasswordActions } from '../../contract/passwords'
import { open, refuse, Reply, type Answers, type Sent } from '../answers'
import { once } from '../once'
import { checkCode, sendCode, useCode } from '../rules/codes'
import { endLogins, newPassword, personOf } from '../rules/logins'
import { walletOf } from '../rules/wallet'
import { seal } from '../secrets'
import type { Session } from '../session'

const RESET = 'reset'
const WALLET = 'wallet'
function setPayPassword(session: Session, { keyCode, password }: Sent<PasswordActions['user/set_pay_password']['fields']>) {
  // A missing password becomes an empty string and fails the test, so the assertion below holds.
  // Since this runs before useCode, a password such as 12345 is refused without touching the code.
  if (!/^\d{6}$/.test(password ?? '')) refuse('支付密码须为6位数字')
  useCode(session, session.person.mobile, WALLET, keyCode)
  walletOf(session).pay_password = seal(password!)
  return {}
}

export const passwords: Answers<PasswordActions> = {
  'user/security': (_, session) => ({
    mobile: session.person.mobile,
    has_password: session.person.password ? 1 : 0,
    has_pay_password: walletOf(session).pay_password ? 1 : 0,
  }),

  'login/forget_zhanghao': open(({ zhanghao }, session) => {
    if (!zhanghao) refuse('请输入账号')
    const person = personOf(session, zhanghao)
    if (!person) refuse('该账号不存在，请检查后重新输入')
    return { mobile: person.mobile }
  }),

  'user/secret_key': open(({ phone }, session) => {
    if (!personOf(session, phone)) refuse('该手机号尚未注册', 220)
    sendCode(session, String(phone), RESET)
    return {}
  }),

  'login/forget_code': open(({ phone, keyCode }, session) => {
    checkCode(session, String(phone), RESET, keyCode)
    return {}
  }),

  'user/pay_code': (_, session) => {
    sendCode(session, session.person.mobile, WALLET)
    return {}
  },

  'user/set_pay_password': once((fields, session) => {
    if (walletOf(session).pay_password) refuse('您已设置过支付密码')
    return setPayPassword(session, fields)
  }),

  'user/change_pay_password': once((fields, session) => {
    if (!walletOf(session).pay_password) refuse('您还没有设置支付密码')
    return setPayPassword(session, fields)
  }),

  'login/forgotpassword': once(open(({ phone, password, keyCode }, session) => {
    // Comes before useCode, so if newPassword throws, the code has not been used yet.
    const sealed = newPassword(password)
    useCode(session, String(phone), RESET, keyCode)
    const person = personOf(session, phone)
    if (!person) refuse('该账号不存在')
    person.password = sealed
    // Called once the new password is stored; the reply then asks for a new login.
    endLogins(session, person)
    return new Reply({}, { message: '密码已重置，请重新登录' })
  })),
}
