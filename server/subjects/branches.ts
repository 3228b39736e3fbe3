/*
 * Lets a merchant list, open, change and close stores. Opening and editing share one path: changes
 * checks the form and reduces it to the fields that were sent, and only then is a store touched,
 * so a refused form leaves it as it was. Employees are refused before any write, and other
 * merchants' stores are treated as not existing.
 */
import type { BranchesActions, BranchForm } from '../../contract/branches'
import { num, open, refuse, Reply, type Answers, type Sent } from '../answers'
import { made, once } from '../once'
import { branchesOf, closeBranch, openBranch, refuseEmployees, settleDefault } from '../rules/branches'
import type { Session } from '../session'
import type { Branch } from '../world/people'

/**
 * Two times from 00:00 to 23:59 joined by a tilde: 09:00~21:30 passes, 9:00~21:30 does not. The
 * order of the two is not compared, so 22:00~06:00 passes too.
 */
const HOURS = /^([01]\d|2[0-3]):[0-5]\d~([01]\d|2[0-3]):[0-5]\d$/

/** One of the merchant's own stores, for somebody who may change it. */
function own(session: Session, sent: unknown) {
  refuseEmployees(session)
  return branchesOf(session.world, session.person.mch_id).find(({ id }) => id === num(sent)) ?? refuse('门店不存在')
}

/**
 * Undefined must survive, since it means the field was not sent; an empty text means it was
 * cleared.
 */
function text(sent: string | undefined) {
  return sent === undefined ? undefined : String(sent).trim()
}

/**
 * Coordinates count only as a pair: if one is empty or not a number, both are stored empty.
 */
function place(longitude: unknown, latitude: unknown) {
  const known = [longitude, latitude].every(value => value !== '' && Number.isFinite(Number(value)))
  return known ? { longitude: String(longitude), latitude: String(latitude) } : { longitude: '', latitude: '' }
}

/**
 * Missing parts become empty, so A-B leaves xian empty.
 */
function region(city_all: string) {
  const [sheng = '', shi = '', xian = ''] = city_all.split('-')
  return { sheng, shi, xian }
}

/** What a form changes: what it does not send stays. */
function changes(session: Session, sent: Partial<Sent<BranchForm>>, before?: Branch): Partial<Branch> {
  const { business_hours, business_status, city_all, img, longitudeNum, latitudeNum, is_default } = sent
  // An undefined value means no change. That covers an empty business_status and a picture from
  // elsewhere, while an empty img does remove the picture.
  const changed = {
    name: text(sent.name), manager: text(sent.manager), manager_mobile: text(sent.manager_mobile), mobile: text(sent.mobile), address: text(sent.address),
    business_hours,
    business_status: business_status === undefined || business_status === '' ? undefined : num(business_status) ? '1' : '0',
    // only what was uploaded here, or stood here before
    img: img === '' || img?.startsWith(`${session.origin}/uploads/`) ? img : undefined,
    is_default: is_default === undefined ? undefined : num(is_default) ? 1 : 0,
    ...city_all === undefined ? {} : region(city_all),
    ...longitudeNum === undefined || latitudeNum === undefined ? {} : place(longitudeNum, latitudeNum),
  }
  // Only an unsent name falls back to the stored one. A name of mere spaces was trimmed to an
  // empty text, which ?? does not replace, so it is refused.
  if (!(changed.name ?? before?.name)) refuse('请填写门店名称')
  if (business_hours && !HOURS.test(business_hours)) refuse('请选择营业时间')
  // The undefined entries have to go, because Object.assign would copy them over the stored
  // values.
  return Object.fromEntries(Object.entries(changed).filter(([, value]) => value !== undefined))
}

function edit(session: Session, branch: Branch, sent: Partial<Sent<BranchForm>>) {
  Object.assign(branch, changes(session, sent, branch))
  // Runs after the assignment, as it needs the new is_default to know whether this store claims to
  // be the default.
  settleDefault(session.world, branch.mch_id, branch.is_default ? branch : undefined)
}

export const branches: Answers<BranchesActions> = {
  'mch/see_my_store': open(({ shop_id }, session) => ({
    list: branchesOf(session.world, num(shop_id)).map(({ id, name, manager, mobile, img, business_hours, sheng, shi, xian, address, is_default }) => ({
      id, name, manager, mobile, img: session.picture(img), business_hours, sheng, shi, xian, address, is_default,
    })),
  })),

  'mch/edit_store_page': ({ id }, session) => {
    // Takes the merchant and the opener out of the answer; the rest of the store is passed on.
    const { mch_id, opened_by, ...branch } = own(session, id)
    return { list: { ...branch, img: branch.img && session.picture(branch.img), business_hours: [branch.business_hours] } }
  },

  'mch/add_store': once(({ attempt: _, ...sent }, session) => {
    refuseEmployees(session)
    const { world, person: { id: opened_by, mch_id } } = session
    // Finds the store this same attempt opened before, if there is one. It is then edited with
    // what was sent now, so a repeat after a lost answer opens no second store.
    const opened = made(session, world.branches)
    if (opened) edit(session, opened, sent)
    else openBranch(world, mch_id, { ...changes(session, sent), opened_by })
    return new Reply({}, { message: '添加成功' })
  }),

  'mch/edit_store': ({ id, ...sent }, session) => {
    edit(session, own(session, id), sent)
    return new Reply({}, { message: '修改成功' })
  },

  'mch/del_store': ({ id }, session) => {
    // Needed here as well, because for a store that is gone own is never called.
    refuseEmployees(session)
    // one that is gone was deleted before, and nobody learned of it
    if (session.world.branches.some(branch => branch.id === num(id))) closeBranch(session.world, own(session, id))
    return new Reply({}, { message: '删除成功' })
  },
}
