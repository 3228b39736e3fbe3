import type { LoginAnswer } from '../../contract/login'
import { refuse } from '../answers'
import { newToken, seal } from '../secrets'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Person } from '../world/people'

export function begin({ world }: Session, { id }: Person) {
  const access_id = newToken()
  world.logins.set(access_id, id)
  return access_id
}

/** Lets somebody in and answers what the app keeps of the login. Who works for no store is a shopper. */
export function logIn(session: Session, person: Person): LoginAnswer {
  const { world } = session
  const access_id = begin(session, person)
  const merchant = world.merchants.find(({ id }) => id === person.mch_id)
  return {
    access_id,
    mch_id: person.mch_id,
    bind_mch_id: person.mch_id,
    orgId: person.mch_store_id,
    special_competencies: person.rights.map(special_function => ({ special_function })),
    mch_status: merchant?.mch_status ?? 1,
    mch_status_msg: merchant?.mch_status_msg ?? '',
  }
}

/** Every device has to log in anew, but for the one that may stay. */
export function endLogins({ world }: Session, person: Person, stays = '') {
  for (const [token, id] of world.logins) if (id === person.id && token !== stays) world.logins.delete(token)
}

export function personOf({ world }: Session, phone: unknown) {
  return world.people.find(({ mobile }) => mobile === String(phone))
}

/** Whoever proves a number that nobody has registered begins to shop with it. */
export function newShopper({ world }: Session, mobile: string) {
  const id = nextId(world.people)
  const person: Person = {
    id, mobile, password: '', nickname: `用户${mobile.slice(-4)}`, headimgurl: `images/people/${id}.svg`,
    mch_id: 0, mch_store_id: 0, is_boss: 0, team: [], stores: [], role: 1, job_title: '', rights: [], total_score: 0,
  }
  world.people.push(person)
  return person
}

export function refuseTaken(session: Session, phone: unknown) {
  if (personOf(session, phone)) refuse('该手机号已注册，请直接登录')
}

/** The account that somebody goes on with who begins at a store; none is there for a new number. */
export function freeAccount(session: Session, phone: unknown, taken = '该手机号已注册，请直接登录') {
  const known = personOf(session, phone)
  return known?.mch_id ? refuse(taken) : known
}

/** Whose WeChat the code is from. It serves once. */
export function useWechatCode({ world }: Session, code: unknown) {
  const identity = world.wechatCodes.get(String(code))
  if (!identity) refuse('微信授权已失效，请重新授权')
  world.wechatCodes.delete(String(code))
  return identity
}

/** The WeChat identity that waits for an account under this key; none without a key. Whose it is by now may name it again: the answer may have got lost. */
export function strangerFor({ world }: Session, person: Person | undefined, key = '') {
  if (!key) return undefined
  const identity = world.strangers.get(key)
  const owner = world.people.find(({ wechat }) => wechat === identity)
  if (!identity || owner && owner !== person) refuse('微信授权已失效，请返回登录页重新授权')
  return identity
}

const PASSWORD = /^[a-z0-9]{6,15}$/i
/** A new password as it is kept. */
export function newPassword(password?: string) {
  if (!PASSWORD.test(password ?? '')) refuse('密码须为6到15位字母或数字')
  return seal(password!)
}
