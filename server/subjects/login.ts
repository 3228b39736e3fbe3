import type { LoginActions, LoginAnswer, LoginApi } from '../../contract/login'
import { num, open, refuse, type Answers } from '../answers'
import { matches, newToken } from '../secrets'
import type { Session } from '../session'
import type { Person } from '../world/people'

const PHONE = /^1\d{10}$/
const CODE_LIFE = 5 * 60_000
/** What a code for a new account is sent for. */
export const REGISTRATION = 2

function begin({ world }: Session, { id }: Person) {
  const access_id = newToken()
  world.logins.set(access_id, id)
  return access_id
}

/** Lets somebody of a store in and answers what the app keeps of the login. */
export function logIn(session: Session, person: Person): LoginAnswer {
  if (!person.mch_id) refuse('您已不是门店员工，请联系门店重新邀请')
  const { world } = session
  const access_id = begin(session, person)
  const merchant = world.merchants.find(({ id }) => id === person.mch_id)
  return {
    access_id,
    mch_id: person.mch_id,
    bind_mch_id: person.mch_id,
    orgId: person.mch_store_id,
    special_competencies: person.rights.map(special_function => ({ special_function })),
    mch_status: merchant?.mch_status ?? 0,
    mch_status_msg: merchant?.mch_status_msg ?? '',
  }
}

/** Every device has to log in anew. */
export function endLogins({ world }: Session, person: Person) {
  for (const [token, id] of world.logins) if (id === person.id) world.logins.delete(token)
}

export function sendCode({ world, settings }: Session, phone: string, purpose: string) {
  if (!PHONE.test(phone)) refuse('手机号格式不正确')
  world.codes.set(`${purpose} ${phone}`, { code: settings.smsCode, until: Date.now() + CODE_LIFE })
}

export function checkCode({ world }: Session, phone: string, purpose: string, code: unknown) {
  const sent = world.codes.get(`${purpose} ${phone}`)
  if (!sent || sent.until < Date.now()) refuse('验证码已失效，请重新获取')
  if (sent.code !== String(code)) refuse('验证码错误，请重新输入')
}

/** A code serves once, and only the purpose it was sent for. */
export function useCode(session: Session, phone: string, purpose: string, code: unknown) {
  checkCode(session, phone, purpose, code)
  session.world.codes.delete(`${purpose} ${phone}`)
}

export function personOf({ world }: Session, phone: unknown) {
  return world.people.find(({ mobile }) => mobile === String(phone))
}

export function refuseTaken(session: Session, phone: unknown) {
  if (personOf(session, phone)) refuse('该手机号已注册，请直接登录')
}

/** Whose WeChat the code is from. It serves once. */
export function useWechatCode({ world }: Session, code: unknown) {
  const identity = world.wechatCodes.get(String(code))
  if (!identity) refuse('微信授权已失效，请重新授权')
  world.wechatCodes.delete(String(code))
  return identity
}

/** The WeChat identity that waits for an account under this key; none without a key. */
export function takeStranger({ world }: Session, key = '') {
  if (!key) return undefined
  const identity = world.strangers.get(key)
  if (!identity) refuse('微信授权已失效，请返回登录页重新授权')
  world.strangers.delete(key)
  return identity
}

export const login: Answers<LoginApi> = {
  '/api/mch/noLogin/appInit': open(() => [{ ios_is_open_wechat: 1 }]),

  '/api/mch/authorization/login': open(({ phone, password, key }, session) => {
    const person = personOf(session, phone)
    if (!person || !matches(password, person.password)) refuse('手机号或密码错误')
    person.wechat = takeStranger(session, key) ?? person.wechat
    return logIn(session, person)
  }),

  '/api/mch/authorization/sendPhoneCode': open(({ phone, type }, session) => {
    if (num(type) === REGISTRATION) refuseTaken(session, phone)
    sendCode(session, String(phone), `type ${type}`)
    return { message: '验证码已发送' }
  }),

  '/api/mch/authorization/phoneCodeLogin': open(({ phone, phone_code }, session) => {
    const person = personOf(session, phone)
    if (!person) refuse('该手机号尚未注册')
    useCode(session, person.mobile, 'type 1', phone_code)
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
