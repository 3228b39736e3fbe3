/*
 * Lets a seller list, read, save, delete and set as default the freight templates of the own shop,
 * and tells which provinces still have no rule. Templates are looked up among those of the
 * seller's shop, so an id from elsewhere is answered as not found. Changing and deleting pass
 * through unused, which refuses a template that goods carry.
 */
import { randomUUID } from 'node:crypto'
import type { FreightActions, FreightRule as SentRule } from '../../contract/freight'
import { num, pageOf, refuse, Reply, type Answers } from '../answers'
import { parsed } from '../rules/checkout'
import { inUse, templatesOf } from '../rules/freight'
import { refuseOlder, sellerOf } from '../rules/merchandise'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import { provinces } from '../world/areas'
import type { FreightRule, FreightTemplate } from '../world/freight'

const own = (session: Session) => templatesOf(session.world, sellerOf(session).id)
const one = (session: Session, id: unknown) => own(session).find(template => template.id === num(id)) ?? refuse('运费模板不存在或已删除')

/** Orders are reckoned by a template that goods carry. */
function unused(session: Session, id: unknown) {
  const template = one(session, id)
  return inUse(session.world, template) ? refuse('模板正在使用，不能修改或删除') : template
}

/**
 * Switches the shop's other templates off in the same pass, so one default remains. It compares by
 * identity: chosen must be the object held in the world, not a copy.
 */
function makeDefault({ freightTemplates }: World, chosen: FreightTemplate) {
  for (const template of freightTemplates) {
    if (template.mch_id === chosen.mch_id) template.is_default = template === chosen ? 1 : 0
  }
}

/**
 * Names and ids both follow the order of the provinces list, so they match by position.
 */
const ruleRow = ({ freight, provinces: ids }: FreightRule): SentRule => {
  const chosen = provinces.filter(({ GroupID }) => ids.includes(GroupID))
  return { freight: String(freight), freight_sheng: { name: chosen.map(({ G_CName }) => G_CName).join(), id: chosen.map(({ GroupID }) => GroupID).join() } }
}

function readRules(sent: unknown): FreightRule[] {
  const rules = parsed<SentRule[]>(sent, []).map(({ freight, freight_sheng }): FreightRule => {
    // Checked as text before Number sees it: 12.5 passes, while -5 and 1.234 are refused.
    if (!/^\d{1,6}(\.\d{1,2})?$/.test(String(freight))) refuse(`运费金额“${freight}”有误，请删除这条规则后重新添加`)
    const ids = String(freight_sheng?.id ?? '').split(',')
    // Ids that are not in provinces drop out here, and a rule left without any is refused below.
    return { freight: Number(freight), provinces: provinces.filter(({ GroupID }) => ids.includes(GroupID)).map(({ GroupID }) => GroupID) }
  })
  const named = rules.flatMap(rule => rule.provinces)
  if (!rules.length || rules.some(rule => !rule.provinces.length)) refuse('请添加运费规则')
  // The filter above yields an id once per rule, so a repeat means two rules share a province:
  // three names with two distinct ones are refused.
  if (new Set(named).size < named.length) refuse('每个省份只能有一个运费')
  return rules
}

export const freight: Answers<FreightActions> = {
  'mch/freight_list': ({ page, pagesize }, session) => ({
    list: pageOf(own(session), page, pagesize, 20).map(template => ({
      id: template.id, name: template.name, is_default: template.is_default, is_use: inUse(session.world, template) ? 1 : 0,
    })),
  }),

  'mch/set_default': ({ id }, session) => {
    makeDefault(session.world, one(session, id))
    return new Reply({}, { message: '设置成功' })
  },

  'mch/freight': ({ id }, session) => {
    const { name, rules, attempt = '' } = one(session, id)
    return { name, rules: rules.map(ruleRow), edited: attempt }
  },

  'mch/save_freight': ({ id, attempt = randomUUID(), edited, name, rules, is_default }, session) => {
    const { world } = session
    // The rules are read before anything is changed, so a refusal leaves the templates as they
    // were.
    const about = { attempt: String(attempt), name: String(name ?? '').trim().slice(0, 20), rules: readRules(rules) }
    if (!about.name) refuse('请填写模板名称')
    const templates = own(session)
    // Without an id, a template with the same attempt is a repeat of an earlier saving, and is
    // updated instead of added again.
    const before = num(id) ? unused(session, id) : templates.find(template => template.attempt === about.attempt)
    // A repeat skips this check, since its own first sending has already replaced the attempt that
    // edited names.
    if (before && before.attempt !== about.attempt) refuseOlder(before, edited)
    const template: FreightTemplate = before ?? { id: nextId(world.freightTemplates), mch_id: sellerOf(session).id, is_default: 0, former: templates[0]?.id, ...about }
    if (before) Object.assign(before, about)
    else world.freightTemplates.push(template)
    // Edits end here and leave the default as it is.
    if (num(id)) return {}
    // the answer may have been lost, and the switch turned since
    const former = templates.find(one => one.id === template.former)
    // A shop's first template has no former one and becomes the default whatever the switch says.
    if (num(is_default) || !former) makeDefault(world, template)
    else if (template.is_default) makeDefault(world, former)
    return {}
  },

  'mch/del_freight': ({ id }, session) => {
    const gone = unused(session, id)
    session.world.freightTemplates = session.world.freightTemplates.filter(template => template !== gone)
    return {}
  },

  'mch/get_sheng': ({ sel_city }, session) => {
    // Called for its refusal alone; the result is not needed.
    sellerOf(session)
    // String flattens the list: ['330000,310000', '110000'] becomes three ids.
    const taken = String(parsed<unknown>(sel_city, '')).split(',')
    const left = provinces.filter(({ GroupID }) => !taken.includes(GroupID))
    return left.length ? left : refuse('所有省份都已有运费规则')
  },
}
