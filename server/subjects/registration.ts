/*
 * Registers a new merchant together with its first member of staff and logs that person in. The
 * order matters: the form is checked first, then the phone's code, and only then is the merchant
 * made, since the person needs its mch_id.
 */
import type { RegistrationApi } from '../../contract/registration'
import { open, refuse, type Answers } from '../answers'
import { once } from '../once'
import { REGISTRATION, useCode } from '../rules/codes'
import { freeAccount, logIn, strangerFor } from '../rules/logins'
import { found } from '../rules/openings'
import { FOUNDER, joinStore } from '../rules/staffAccounts'
import { seal } from '../secrets'
import { IN_REVIEW } from '../world/people'

export const registration: Answers<RegistrationApi> = {
  '/api/mch/home/getBusinessScope': Object.assign(open((_, { world }) => world.scopes), { bare: true }),

  '/api/mch/authorization/register': once(open((sent, session) => {
    const { world } = session
    const { shop_name, manager_name, phone, password, crm_share } = sent
    if (!shop_name || !manager_name) refuse('请填写门店名称和负责人')
    // Filtering the world's own scopes drops ids that do not exist and repeated ones. If none is
    // left, the request is refused.
    const scope_ids = world.scopes.filter(({ id }) => sent.scope_ids?.includes(id)).map(({ id }) => id)
    if (!scope_ids.length) refuse('请选择经营范围')
    const known = freeAccount(session, phone)
    if (typeof password !== 'string' || password.length < 8) refuse('密码长度不低于8位')
    if (password !== sent.password_confirmation) refuse('两次输入密码不一致')
    // Comes after the checks of the form, so a mistyped password is refused without the code being
    // touched.
    useCode(session, String(phone), `type ${REGISTRATION}`, sent.phone_code)
    // Where strangerFor yields nothing, an account already known keeps its wechat.
    const wechat = strangerFor(session, known, sent.key) ?? known?.wechat

    const { id: mch_id } = found(world, { name: shop_name, realname: manager_name, tel: String(phone), scope_ids, mch_status: 0, mch_status_msg: IN_REVIEW, registered: new Date() })
    const person = joinStore(session, known, { ...FOUNDER, mch_id, wechat, mobile: String(phone), password: seal(password), nickname: manager_name })
    // The test for crm_share comes first because a request without one would otherwise match each
    // store that has none: undefined === undefined is true.
    for (const store of world.sharedStores) if (crm_share && store.crm_share === crm_share) store.mch_id = mch_id
    return { access_id: logIn(session, person).access_id, mch_id }
  })),
}
