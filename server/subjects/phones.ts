import type { PhonesActions } from '../../contract/phones'
import { refuse, Reply, type Answers } from '../answers'
import { bargainingOf } from '../rules/bargains'
import type { Session } from '../session'
import type { Person } from '../world/people'
import { NEW_PHONE } from './account'
import { personOf, refuseTaken, useCode } from './login'

/** What goes over to another account of the same person. Money stays where its password is. */
function belongings({ world, person }: Session, { id }: Person) {
  const inAuctions = world.auctions.flatMap(({ deposits, bids }) => [...deposits, ...bids])
  // of two bargains for the same goods the own one goes on
  const bargains = world.bargainings.filter(({ bargain_id }) => !bargainingOf(world, person.id, bargain_id))
  return [...world.orders, ...world.addresses, ...world.received, ...inAuctions, ...bargains].filter(({ user_id }) => user_id === id)
}

/** The account with this number, while it has something to take over. */
export function otherAccount(session: Session, mobile: unknown) {
  const other = personOf(session, mobile)
  return other && other !== session.person && belongings(session, other).length ? other : undefined
}

export const phones: Answers<PhonesActions> = {
  'user/synchronize': ({ mobile, keyCode }, session) => {
    const other = otherAccount(session, mobile) ?? refuse('这个号码没有可以同步的账号信息')
    useCode(session, other.mobile, NEW_PHONE, keyCode)
    for (const one of belongings(session, other)) {
      one.user_id = session.person.id
      if ('is_default' in one) one.is_default = 0
    }
    return new Reply({}, { message: '账号信息已同步' })
  },

  'login/getWxInfo': ({ encryptedData }, { world, person }) => {
    const told = world.wechatPhones.find(({ sealed }) => sealed === encryptedData) ?? refuse('微信授权已失效，请重新授权')
    told.user_id = person.id
    return { phoneNumber: told.phone }
  },

  // anybody could send any number: only one that WeChat told of this person counts
  'user/bind_phone': ({ x_phone }, session) => {
    const { world, person } = session
    const told = world.wechatPhones.find(({ user_id, phone }) => user_id === person.id && phone === x_phone) ?? refuse('请先通过微信授权手机号码')
    if (told.phone !== person.mobile) refuseTaken(session, told.phone)
    person.mobile = told.phone
    world.wechatPhones = world.wechatPhones.filter(one => one !== told)
    return new Reply({}, { message: '手机号码已绑定' })
  },
}
