/*
 * Staff and shoppers are let in here through links that carry an invitation key. The staff side
 * makes an invitation for its own merchant, shows the newcomer what the link is for, and turns the
 * form into a staff account; the shopper side shows the shop and notes who was bound. All of it
 * runs through one lookup on the shared list of invitations, which is where a wrong kind or an
 * expired key is refused. Who used an invitation is kept in its accepted list.
 */
import { randomUUID } from 'node:crypto'
import type { InvitationsApi } from '../../contract/invitations'
import { SCOPES } from '../../src/rules/staff'
import { forShoppers, num, open, refuse, Reply, type Answers } from '../answers'
import { made, once } from '../once'
import { branchesOf } from '../rules/branches'
import { useCode } from '../rules/codes'
import { freeAccount, newPassword, refuseTaken } from '../rules/logins'
import { joinStore, keepsAccounts } from '../rules/staffAccounts'
import type { Session } from '../session'
import type { Invitation } from '../world/joining'

/** What the code is sent for that proves the number of a newcomer. */
const JOINING = 'type 9'
const VALID = 30 * 24 * 60 * 60_000

/** An invitation to shop, or to join the staff: neither serves for the other. */
function invitationOf({ world }: Session, key: unknown, staff = false) {
  // Both sides are made boolean, so an invitation without a staff field counts as one for
  // shoppers. A staff key sent to the shopper calls is therefore not found at all.
  const invitation = world.invitations.find(one => one.key === key && !!one.staff === staff)
  if (!invitation) refuse('邀请链接无效，请向门店重新获取')
  if (invitation.until < Date.now()) refuse('邀请链接已过期，请向门店重新获取')
  return invitation
}

const isAccepted = (accepted: Invitation['accepted'], { id }: { id: number }) => accepted.some(({ user_id }) => user_id === id)

function shopOf(session: Session, { mch_id }: Invitation) {
  const { logo, name } = session.world.merchants.find(({ id }) => id === mch_id)!
  return { logo: session.picture(logo), name }
}

/** The account of a newcomer: a new one, or that of somebody who has left a store. */
function newcomer(session: Session, mobile: string, { accepted, made_by }: Invitation) {
  // The text is for a number that already belongs to staff; any other known account comes back so
  // that it can be used again.
  const known = freeAccount(session, mobile, '该手机号已是门店员工，请直接登录')
  // nobody lets themselves in
  if (known && (known.id === made_by || isAccepted(accepted, known))) refuse('您不能使用该邀请，请向门店重新获取')
  return known
}

export const invitations: Answers<InvitationsApi> = {
  '/api/mchEmployee/getBindUrl': (_, { world, person, origin }) => {
    // Either right is enough: keeping accounts, or the right called work.
    if (!keepsAccounts(person) && !person.rights.includes('work')) refuse('没有邀请员工的权限')
    if (!branchesOf(world, person.mch_id).length) refuse('还没有门店，请先添加门店')
    const invitation = { key: randomUUID(), mch_id: person.mch_id, staff: true, made_by: person.id, until: Date.now() + VALID, accepted: [] }
    world.invitations.push(invitation)
    return { url: `${origin}/#/pagesA/myStore/addStaff?key=${invitation.key}` }
  },

  '/api/mchEmployee/joinShopInfo': open(({ key }, session) => {
    const invitation = invitationOf(session, key, true)
    // A merchant may lose its last branch after the link went out, so this is asked again here.
    if (!branchesOf(session.world, invitation.mch_id).length) refuse('该商户还没有门店，请联系邀请您的人')
    return { ...shopOf(session, invitation), mch_id: invitation.mch_id }
  }),

  '/api/mchEmployee/checkLinkKey': open(({ key }, session) => {
    invitationOf(session, key, true)
    return {}
  }),

  '/api/mchEmployee/joinMch': once(open(({ key, mch_store_id, real_name, mobile, code, accept_appointment, password, confirm_password }, session) => {
    const { world } = session
    const invitation = invitationOf(session, key, true)
    const { mch_id, accepted } = invitation
    // The branch must belong to the inviting merchant, whatever id the form sends.
    const store = world.branches.find(branch => branch.id === num(mch_store_id) && branch.mch_id === mch_id) ?? refuse('请先选择归属门店')
    const nickname = String(real_name ?? '').trim().slice(0, 20) || refuse('请填写姓名!')
    if (password !== confirm_password) refuse('两次输入密码不一致!')
    const phone = String(mobile)
    // the answer may have been lost, and the form changed since
    const sent = made(session, accepted)
    // Somebody found here joined in an earlier try of the same request. The check in newcomer
    // would refuse them as accepted already, so it is skipped.
    const before = world.people.find(person => person.id === sent?.user_id && person.mch_id === mch_id)
    if (before && before.mobile !== phone) refuseTaken(session, phone)
    const known = before ?? newcomer(session, phone, invitation)
    const sealed = newPassword(password)
    // Without an earlier try the left side is undefined and the code is needed. A repeat with the
    // same number passes without one; a changed number has to be proved anew.
    if (before?.mobile !== phone) useCode(session, phone, JOINING, code)

    const { id } = joinStore(session, known, {
      mch_id, mch_store_id: store.id, mobile: phone, password: sealed, nickname, is_boss: SCOPES.staff, role: 1, job_title: '', rights: [], noAppointments: !num(accept_appointment),
    })
    // A repeat is in the list already, and a second row would say nothing new.
    if (!before) accepted.push({ user_id: id })
    return new Reply({}, { message: '加入成功' })
  })),

  '/api/mch/bindShopInfo': open(({ key }, session) => shopOf(session, invitationOf(session, key))),

  '/api/mch/bindUser': forShoppers(({ key }, session) => {
    const { mch_id, accepted } = invitationOf(session, key)
    // Opening the link twice leaves one row, and the answer is the same both times.
    if (!isAccepted(accepted, session.person)) accepted.push({ user_id: session.person.id })
    return { msg: '绑定成功', shop_id: mch_id }
  }),
}
