/*
 * Takes over the belongings of another account and binds phone numbers that WeChat has told. For
 * binding, login/getWxInfo has to come first: it marks an entry in world.wechatPhones with the
 * person's id, and user/bind_phone looks for that mark.
 */
import type { PhonesActions } from '../../contract/phones'
import { refuse, Reply, type Answers } from '../answers'
import { once } from '../once'
import { NEW_PHONE, useCode } from '../rules/codes'
import { refuseTaken } from '../rules/logins'
import { belongings, otherAccount } from '../rules/otherAccounts'

export const phones: Answers<PhonesActions> = {
  'user/synchronize': once(({ mobile, keyCode }, session) => {
    const other = otherAccount(session, mobile) ?? refuse('这个号码没有可以同步的账号信息')
    // The code is matched with the other account's number, not with that of the current person.
    useCode(session, other.mobile, NEW_PHONE, keyCode)
    for (const one of belongings(session, other)) {
      one.user_id = session.person.id
      // Cleared so that nothing moved over competes with a default the person already has.
      if ('is_default' in one) one.is_default = 0
    }
    return new Reply({}, { message: '账号信息已同步' })
  }),

  'login/getWxInfo': ({ encryptedData }, { world, person }) => {
    const told = world.wechatPhones.find(({ sealed }) => sealed === encryptedData) ?? refuse('微信授权已失效，请重新授权')
    told.user_id = person.id
    return { phoneNumber: told.phone }
  },

  // anybody could send any number: only one that WeChat told of this person counts
  'user/bind_phone': ({ x_phone }, session) => {
    const { world, person } = session
    const told = world.wechatPhones.find(({ user_id, phone }) => user_id === person.id && phone === x_phone) ?? refuse('请先通过微信授权手机号码')
    // Binding the number one already has skips this check and goes through.
    if (told.phone !== person.mobile) refuseTaken(session, told.phone)
    person.mobile = told.phone
    world.wechatPhones = world.wechatPhones.filter(one => one !== told)
    return new Reply({}, { message: '手机号码已绑定' })
  },
}
