/*
 * People are signed in here by password, by a code sent to their phone, or through WeChat. Each
 * way finds or makes a person first and then hands over to the shared login rules, which give the
 * answer with its token. A WeChat identity that nobody has yet is parked under a fresh key, which
 * the app sends back with the next password login to tie the two together.
 */
import type { LoginActions, LoginApi } from '../../contract/login'
import { num, open, refuse, type Answers } from '../answers'
import { REGISTRATION, sendCode, useCode } from '../rules/codes'
import { begin, freeAccount, logIn, newShopper, personOf, strangerFor, useWechatCode } from '../rules/logins'
import { matches, newToken } from '../secrets'

export const login: Answers<LoginApi> = {
  '/api/mch/noLogin/appInit': open(() => [{ ios_is_open_wechat: 1 }]),

  '/api/mch/authorization/login': open(({ phone, password, key }, session) => {
    const person = personOf(session, phone)
    // An unknown number and a wrong password get the same words, so the answer does not tell which
    // numbers have an account.
    if (!person || !matches(password, person.password)) refuse('手机号或密码错误')
    // Without a new identity for the key the one known so far is kept.
    person.wechat = strangerFor(session, person, key) ?? person.wechat
    return logIn(session, person)
  }),

  '/api/mch/authorization/sendPhoneCode': open(({ phone, type }, session) => {
    // Called for its refusal alone: a number that is taken gets no code for registration.
    if (num(type) === REGISTRATION) freeAccount(session, phone)
    // The type becomes part of the purpose, and a code is used up under the same words, such as
    // 'type 1' for the login below.
    sendCode(session, String(phone), `type ${type}`)
    return { message: '验证码已发送' }
  }),

  '/api/mch/authorization/phoneCodeLogin': open(({ phone, phone_code }, session) => {
    const mobile = String(phone)
    useCode(session, mobile, 'type 1', phone_code)
    // The code has proved the number by now, so an unknown one may get an account at once.
    const person = personOf(session, mobile) ?? newShopper(session, mobile)
    // Two fields are taken out here just to leave them out of the answer.
    const { orgId, special_competencies, ...answer } = logIn(session, person)
    return answer
  }),

  '/api/mch/authorization/socialStore': open(({ code }, session) => {
    const identity = useWechatCode(session, code)
    const person = session.world.people.find(({ wechat }) => wechat === identity)
    if (person) return { key: '', type: 1, login_info: logIn(session, person) }
    const key = newToken()
    session.world.strangers.set(key, identity)
    return { key, type: 2 }
  }),

  '/api/socials/wechat/authorizations': open(({ code }, session) => {
    const identity = useWechatCode(session, code)
    const person = session.world.people.find(({ wechat }) => wechat === identity)
    if (!person) refuse('该微信尚未绑定账户')
    return { access_id: begin(session, person) }
  }),

  '/api/mch/user/scanQrCodeLogin': ({ key }) => key ? {} : refuse('二维码已失效'),
}

export const loginActions: Answers<LoginActions> = {
  'login/index': open(() => ({ Agreement: '软件许可及服务协议', Agreement_1: '隐私政策' })),
}
