import { randomUUID } from 'node:crypto'
import type { InvitationsApi } from '../../contract/invitations'
import { open, refuse, type Answers } from '../answers'
import type { Session } from '../session'

function invitationOf({ world }: Session, key: unknown) {
  const invitation = world.invitations.find(one => one.key === key)
  if (!invitation) refuse('邀请链接无效，请向门店重新获取')
  if (invitation.until < Date.now()) refuse('邀请链接已过期，请向门店重新获取')
  return invitation
}

const VALID = 30 * 24 * 60 * 60_000

export const invitations: Answers<InvitationsApi> = {
  '/api/mchEmployee/getBindUrl': (_, { world, person, origin }) => {
    const invitation = { key: randomUUID(), mch_id: person.mch_id, until: Date.now() + VALID, accepted: new Set<number>() }
    world.invitations.push(invitation)
    return { url: `${origin}/#/pagesA/storeBinding/index?key=${invitation.key}` }
  },

  '/api/mch/bindShopInfo': open(({ key }, session) => {
    const { mch_id } = invitationOf(session, key)
    return {
      logo: session.picture(session.world.branches.find(branch => branch.mch_id === mch_id)?.img ?? 'images/icon1/shareLogo.png'),
      name: session.world.merchants.find(({ id }) => id === mch_id)?.name ?? '',
    }
  }),

  '/api/mch/bindUser': ({ key }, session) => {
    const { mch_id, accepted } = invitationOf(session, key)
    accepted.add(session.person.id)
    return { msg: '绑定成功', shop_id: mch_id }
  },
}
