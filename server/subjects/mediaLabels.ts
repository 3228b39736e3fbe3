/*
 * The labels by which a merchant sorts its materials are listed, saved and deleted here. Reading
 * is open to all its staff, while both changes first pass the same check of rights. Labels are
 * looked up among the merchant's own, and deleting one also clears it from the interests that
 * members have chosen.
 */
import type { MediaLabelsApi } from '../../contract/mediaLabels'
import { SCOPES } from '../../src/rules/staff'
import { num, pageOf, refuse, type Answers } from '../answers'
import { made, once } from '../once'
import type { Session } from '../session'
import { nextId } from '../world'

/**
 * The numbers 1 to 12, each standing for a picture of that name under images/care.
 */
const ICONS = Array.from({ length: 12 }, (_, at) => at + 1)

const own = ({ world, person }: Session) => world.labels.filter(({ mch_id }) => mch_id === person.mch_id)
const labelOf = (session: Session, id: unknown) => own(session).find(label => label.id === num(id)) ?? refuse('标签不存在')

/** Labels belong to the merchant's own settings. */
function refuseOthers({ person }: Session) {
  if (person.is_boss !== SCOPES.boss && !person.rights.includes('storeInformation')) refuse('没有管理素材标签的权限')
}

export const mediaLabels: Answers<MediaLabelsApi> = {
  '/api/mch/media/getMchMediaLabelList': ({ page, limit }, session) => ({
    list: pageOf(own(session), page, limit, 15).map(({ id, name, icon_id }) => ({ id, name, icon_id, menu_icon: session.picture(`images/care/${icon_id}.svg`) })),
  }),

  '/api/mch/media/delMchMediaLabelInfo': ({ label_id }, session) => {
    refuseOthers(session)
    const { world } = session
    const gone = labelOf(session, label_id)
    world.labels = world.labels.filter(label => label !== gone)
    // The chosen ids live apart from the labels, so they would go on pointing to a label that is
    // gone. Setting a key that exists is fine while the map is being walked.
    for (const [member, chosen] of world.interests) world.interests.set(member, chosen.filter(id => id !== gone.id))
    return {}
  },

  '/api/mch/common/getIconList': (_, session) => ICONS.map((id) => {
    const icon = session.picture(`images/care/${id}.svg`)
    return { id, icon, default_icon: icon }
  }),

  '/api/mch/media/saveMchMediaLabelInfo': once(({ id, name, icon_id }, session) => {
    refuseOthers(session)
    const { world, person } = session
    // With an id this is a change, and an unknown id is refused. Without one, a label made by an
    // earlier try of the same request is taken up again.
    const known = num(id) ? labelOf(session, id) : made(session, world.labels)
    // Both fields are checked before anything is written, so a refusal leaves the old label as it
    // was.
    const label = {
      name: String(name ?? '').trim() || refuse('请输入标签名称'),
      icon_id: ICONS.find(icon => icon === num(icon_id)) ?? refuse('请选择图标'),
    }
    // The label itself is left out of the comparison, or saving it under its present name would be
    // refused.
    if (own(session).some(other => other !== known && other.name === label.name)) refuse('该标签已存在')
    if (known) Object.assign(known, label)
    else world.labels.push({ id: nextId(world.labels), mch_id: person.mch_id, ...label })
    return '保存成功'
  }),
}
