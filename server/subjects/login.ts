import type { LoginAnswer, LoginApi } from '../../contract/login'
import { open, refuse, type Answers } from '../answers'
import { matches, newToken } from '../secrets'
import type { Session } from '../session'
import type { Person } from '../world/people'

const PHONE = /^1\d{10}$/
const CODE_LIFE = 5 * 60_000

/** Lets a person in and answers what the app keeps of the login. */
export function logIn({ world }: Session, person: Person): LoginAnswer {
  const access_id = newToken()
  world.logins.set(access_id, person.id)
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

export function sendCode({ world, settings }: Session, phone: string, purpose: string) {
  if (!PHONE.test(phone)) refuse('手机号格式不正确')
  world.codes.set(`${purpose} ${phone}`, { code: settings.smsCode, until: Date.now() + CODE_LIFE })
}

/** A code serves once, and only the purpose it was sent for. */
export function useCode({ world }: Session, phone: string, purpose: string, code: unknown) {
  const key = `${purpose} ${phone}`
  const sent = world.codes.get(key)
  if (!sent || sent.until < Date.now()) refuse('验证码已失效，请重新获取')
  if (sent.code !== String(code)) refuse('验证码错误，请重新输入')
  world.codes.delete(key)
}

export const login: Answers<LoginApi> = {
  '/api/mch/noLogin/appInit': open(() => [{ ios_is_open_wechat: 1 }]),

  '/api/mch/authorization/login': open(({ phone, password }, session) => {
    const person = session.world.people.find(({ mobile }) => mobile === String(phone))
    if (!person || !matches(password, person.password)) refuse('手机号或密码错误')
    return logIn(session, person)
  }),

  '/api/mch/authorization/sendPhoneCode': open(({ phone, type }, session) => {
    sendCode(session, String(phone), `type ${type}`)
    return { message: '验证码已发送' }
  }),

  '/api/mch/authorization/phoneCodeLogin': open(({ phone, phone_code }, session) => {
    const person = session.world.people.find(({ mobile }) => mobile === String(phone))
    if (!person) refuse('该手机号尚未注册')
    useCode(session, person.mobile, 'type 1', phone_code)
    const { orgId, special_competencies, ...answer } = logIn(session, person)
    return answer
  }),

  '/api/mch/authorization/socialStore': open(({ code }, session) => {
    if (!code) refuse('微信授权失败，请重试')
    const person = session.world.people.find(({ wechat }) => wechat === code)
    if (person) return { key: '', type: 1, login_info: logIn(session, person) }
    const key = newToken()
    session.world.strangers.set(key, code)
    return { key, type: 2 }
  }),

  '/api/mch/mchStore/crmShareContacts': () => ({ exists: false }),
}
