/*
 * Lets a logged-in person look after the own account: WeChat binding, profile, password, phone
 * number and cancellation, besides a fixed list of contacts. The handlers change `session.person`
 * in place. Their checks come before the first change, and the code after a `refuse` counts on not
 * being reached, so a refused call leaves the person as before.
 */
import type { AccountApi } from '../../contract/account'
import { forShoppers, refuse, Reply, type Answers } from '../answers'
import { once } from '../once'
import { refuseLoss } from '../rules/cancellation'
import { NEW_PHONE, useCode } from '../rules/codes'
import { endLogins, newPassword, refuseTaken, useWechatCode } from '../rules/logins'
import { leaveStore } from '../rules/staffAccounts'
import { matches } from '../secrets'

/**
 * The purpose under which `useCode` looks for the code. It has to agree with the type 8 with which
 * the code is requested.
 */
const CANCELLATION = 'type 8'

export const account: Answers<AccountApi> = {
  '/api/mch/home/changeBindWx': ({ code }, session) => {
    // Binding the same WeChat identity again passes, since a refusal needs a different person who
    // holds it.
    const identity = useWechatCode(session, code)
    const other = session.world.people.find(({ wechat }) => wechat === identity)
    if (other && other !== session.person) refuse('该微信已绑定其他账号')
    session.person.wechat = identity
    return {}
  },

  '/api/mch/user/getUserInfo': (_, session) => {
    // The person stores what is switched off, the call speaks of what is switched on. A flag that
    // was never set therefore reads as 1.
    const { headimgurl, nickname, birthday = '', noAppointments, noPush } = session.person
    return { headimgurl: session.picture(headimgurl), user_name: nickname, birthday, accept_appointment: noAppointments ? 0 : 1, is_accept_push: noPush ? 0 : 1 }
  },

  '/api/mch/user/editUserInfo': ({ headimgurl, user_name, birthday, accept_appointment, is_accept_push }, { person, origin }) => {
    // Trimmed first and then cut, so 25 characters are stored as the first 20, and blanks alone
    // are refused.
    const nickname = String(user_name ?? '').trim().slice(0, 20) || refuse('昵称不能为空')
    Object.assign(person, { nickname, birthday: String(birthday ?? ''), noAppointments: !Number(accept_appointment), noPush: !Number(is_accept_push) })
    // A picture address from elsewhere is passed over without a refusal, and the old picture
    // stays.
    if (headimgurl?.startsWith(`${origin}/uploads/`)) person.headimgurl = headimgurl
    return new Reply({}, { message: '修改成功' })
  },

  '/api/mch/home/changePassword': once(({ old_password, password, password_confirmation }, session) => {
    const { person, token } = session
    // Who has no password yet can set one without giving an old one.
    if (person.password && !matches(old_password, person.password)) refuse('旧密码不正确')
    if (password !== password_confirmation) refuse('两次输入的密码不一致')
    person.password = newPassword(password)
    // The token of this call is handed over so that the login which made the change stays.
    endLogins(session, person, token)
    return '密码修改成功'
  }),

  '/api/mch/home/changePhone': once(forShoppers(({ new_phone, new_phone_code }, session) => {
    const phone = String(new_phone ?? '')
    refuseTaken(session, phone)
    useCode(session, phone, NEW_PHONE, new_phone_code)
    session.person.mobile = phone
    return '手机号修改成功'
  })),

  '/api/mch/home/unsubscribe': ({ phone, phone_code }, session) => {
    const { person } = session
    if (phone !== person.mobile) refuse('只能注销自己的账号')
    // Comes before the code is used, so that the same code still serves once the hindrance is
    // gone.
    refuseLoss(session)
    useCode(session, person.mobile, CANCELLATION, phone_code)
    leaveStore(session, person)
    // nobody logs in with this account again
    Object.assign(person, { mobile: `cancelled ${person.id}`, password: '', wechat: undefined })
    return '账号已注销'
  },

  '/api/mch/home/customerService': (_, session) => [
    { job_title: '门店顾问', headimgUrl: session.picture('images/people/51.svg'), server_name: '苏晓', description: '开店、排班和报表，有问题随时找我', phone: '0571-88002020', wechat_code: session.picture('pages/contact.html'), wechat_imgUrl: session.picture('codes/service-1.svg') },
    { job_title: '培训老师', headimgUrl: session.picture('images/people/52.svg'), server_name: '顾宁', description: '手法训练和课程安排', wechat_imgUrl: session.picture('codes/service-2.svg') },
    { job_title: '技术支持', headimgUrl: session.picture('images/people/53.svg'), server_name: '程野', description: '软件和仪器的使用问题', phone: '0571-88002026', wechat_code: session.picture('pages/contact.html') },
  ],
}
