import { refuse } from '../answers'
import type { Session } from '../session'

const PHONE = /^1\d{10}$/
const CODE_LIFE = 5 * 60_000
/** What a code for a new account is sent for. */
export const REGISTRATION = 2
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

/** What the codes are sent for. */
export const NEW_PHONE = 'type 3'
