/*
 * Reads and changes staff accounts, and lets people join, leave or move between stores. Rights
 * come from two sides: which staff and stores the session can see, and what the rank rules let
 * this person change. An account is looked up first and then handed to the functions that change
 * it, which alter the person's record in place. Those that place somebody in a store do their own
 * checks before they write.
 */
import type { StaffProfile } from '../../contract/staffAccounts'
import { changeable, keepsStaff, outranks, SCOPES } from '../../src/rules/staff'
import { num, refuse, type Sent } from '../answers'
import type { Session } from '../session'
import { nextId } from '../world'
import { RIGHTS, ROLES, SPECIALTIES, type Person } from '../world/people'
import { endLogins } from './logins'
import { totalScore } from './rewards'
import { ledStores, visibleStaff } from './visibleStores'

export const BOSS_ROLE = 2

export const keepsAccounts = (person: Person) => keepsStaff(person, person.rights.includes('storeInformation'))

/** The own account, or one that the person keeps; asking for another one ends the call. */
export function accountOf(session: Session, id: unknown) {
  const { person } = session
  // The own account stands first, so it is found even if the visible staff leave it out. An id out
  // of sight counts as one that does not exist.
  const account = [person, ...visibleStaff(session)].find(one => one.id === num(id)) ?? refuse('员工不存在')
  // Seeing a colleague is not enough to get the account: the person must also outrank them.
  if (account === person || outranks(person, keepsAccounts(person), account.is_boss)) return account
  return refuse(keepsAccounts(person) ? '没有修改该员工的权限' : '只能修改自己的资料')
}

export function profileOf(session: Session, person: Person): StaffProfile {
  const { world } = session
  const { id, specialties = [], team, stores } = person
  // Filtering the fixed list gives its order rather than the person's, and drops ids it does not
  // know.
  const goodAt = SPECIALTIES.filter(one => specialties.includes(one.id))
  // What was never filled in goes out as empty text. Appointments and card are stored as refusals,
  // so somebody with neither flag shows 1 for both.
  return {
    id,
    user_id: id,
    name: person.nickname,
    headimgurl: session.picture(person.headimgurl),
    phone: person.mobile,
    mch_store_id: person.mch_store_id,
    mch_store_name: world.branches.find(branch => branch.id === person.mch_store_id)?.name ?? '',
    rule: person.role,
    rule_name: ROLES.find(role => role.id === person.role)?.name ?? '',
    identity: person.is_boss,
    team_user_arr: world.people.filter(one => team.includes(one.id)).map(one => ({ id: one.id, user_name: one.nickname })),
    team_user_ids: team,
    mch_store_arr: world.branches.filter(branch => stores.includes(branch.id)).map(({ id, name }) => ({ id, name })),
    mch_store_ids: stores,
    birthday: person.birthday ?? '',
    chinese_zodiac: person.zodiac ?? '',
    constellation: person.constellation ?? '',
    joined_date: person.joined ?? '',
    job_title: person.job_title,
    working_year: person.since ?? '',
    be_good_at: goodAt.map(one => one.id),
    be_good_at_list: goodAt.map(one => one.name),
    accept_appointment: person.noAppointments ? 0 : 1,
    employeeViewable: person.wholeBook ? 1 : 0,
    is_open_card: person.noCard ? 0 : 1,
    desc: person.introduction ?? '',
    special_function_list: RIGHTS.map(({ title, name }) => ({ title, status: person.rights.includes(name) ? 1 : 0 })),
  }
}

/**
 * Missing values become empty text. Spaces go before the cut, so they do not use up the 20
 * characters.
 */
const text = (value: unknown, most = 20) => String(value ?? '').trim().slice(0, most)

/** What everybody may say of themselves. */
export function changeProfile({ origin }: Session, account: Person, form: Sent<StaffProfile>) {
  const specialties = (form.be_good_at ?? []).map(Number)
  // Every one of these fields is overwritten, so a text missing from the form is stored as empty.
  // A working year of 0 is stored as none.
  Object.assign(account, {
    nickname: text(form.name),
    birthday: text(form.birthday),
    zodiac: text(form.chinese_zodiac),
    constellation: text(form.constellation),
    joined: text(form.joined_date),
    job_title: text(form.job_title),
    since: num(form.working_year) || undefined,
    specialties: SPECIALTIES.map(({ id }) => id).filter(id => specialties.includes(id)),
    introduction: text(form.desc, Infinity),
    noAppointments: !num(form.accept_appointment),
    noCard: !num(form.is_open_card),
  })
  // Only a picture uploaded to this server replaces the present one; any other address, or none,
  // leaves it as it is.
  if (form.headimgurl?.startsWith(`${origin}/uploads/`)) account.headimgurl = form.headimgurl
}

/** The given ones that the person may look at, and those that stood there before. */
function chosen(sent: unknown[] | undefined, known: { id: number }[], before: number[]) {
  const ids = (sent ?? []).map(Number)
  // Keeping the former ids lets somebody who sees less save the form without removing what they
  // cannot see. With 4 there before and 5 and 6 visible, sending 4, 5, 9, 5 gives 4 and 5.
  return [...new Set(ids)].filter(id => before.includes(id) || known.some(one => one.id === id))
}

/** Who opens a store is its boss. */
export const FOUNDER = { mch_store_id: 0, is_boss: SCOPES.boss, role: BOSS_ROLE, job_title: '老板', rights: RIGHTS.map(({ name }) => name) }

/**
 * What a newcomer must be given; any other field of a person may come along and then wins over the
 * defaults of joining.
 */
type Place = Pick<Person, 'mch_id' | 'mch_store_id' | 'mobile' | 'password' | 'nickname' | 'is_boss' | 'role' | 'job_title' | 'rights'> & Partial<Person>

/** Somebody begins at a merchant: with a new account, or as a shopper who keeps what is theirs. What they did here before is theirs again. */
export function joinStore(session: Session, known: Person | undefined, place: Place): Person {
  const { world } = session
  const id = known?.id ?? nextId(world.people)
  // Added up from the score log by person and merchant, so points from an earlier time here count
  // and those from another merchant do not.
  const total_score = totalScore(world, { id, mch_id: place.mch_id })
  // Later sources win: `place` can replace the empty team and stores. A known person keeps the
  // same record and id, and fields named in neither source stay.
  const person = Object.assign(known ?? { id, headimgurl: `images/people/${id}.svg` }, { team: [], stores: [], joined: '', total_score, ...place })
  // the former password serves no more
  if (known) endLogins(session, person)
  else world.people.push(person)
  return person
}

/** Somebody works here no more. What the person did stays with the store. */
export function leaveStore(session: Session, account: Person) {
  endLogins(session, account)
  // The record itself stays in the world, so names on past work can still be found; only the ties
  // to the merchant are cut.
  Object.assign(account, { mch_id: 0, mch_store_id: 0, is_boss: 0, team: [], stores: [], rights: [], wholeBook: false, cid: undefined })
  // Teams hold bare ids, so the id is taken out of everybody's team, or it would linger there.
  for (const one of session.world.people) one.team = one.team.filter(member => member !== account.id)
}

/** From now on somebody works in another store. */
export function moveTo(session: Session, account: Person, store: unknown) {
  const { person } = session
  if (!changeable(person, keepsAccounts(person), { user_id: account.id, identity: account.is_boss }).store) refuse('没有修改门店的权限')
  // Only a store that the person leads can be the target; any other is refused and the account
  // keeps its store.
  account.mch_store_id = ledStores(session).find(({ id }) => id === num(store))?.id ?? refuse('门店不存在')
}

/** Store, role and scope. What the person may not change of them stays as it is: the form always sends everything. */
export function changePlace(session: Session, account: Person, form: Sent<StaffProfile>) {
  const { person } = session
  // `store` and `place` are separate permissions, and `scopes` are the values that may be given as
  // `identity`.
  const { place, store, scopes } = changeable(person, keepsAccounts(person), { user_id: account.id, identity: account.is_boss })
  const mch_store_id = num(form.mch_store_id)
  // An unchanged store passes even when the person does not lead it, since the form sends it along
  // anyway. All refusals come before the first write, so a refused form changes nothing.
  if (store && mch_store_id !== account.mch_store_id && !ledStores(session).some(({ id }) => id === mch_store_id)) refuse('门店不存在')
  const identity = num(form.identity)
  const role = num(form.rule)
  if (place && !scopes.some(scope => scope === identity)) refuse('请选择查看权限')
  // The boss role cannot be given through this form, though it is among the known roles' ids.
  if (place && (role === BOSS_ROLE || !ROLES.some(({ id }) => id === role))) refuse('请选择角色')

  if (store) account.mch_store_id = mch_store_id
  // Whoever may change the store but not the place ends here, with role, scope, team and stores
  // untouched.
  if (!place) return
  // Nobody is put in their own team, even if the form lists them. Team and stores keep earlier
  // entries only if they were sent again.
  Object.assign(account, {
    role,
    is_boss: identity,
    team: chosen(form.team_user_ids, visibleStaff(session), account.team).filter(id => id !== account.id),
    stores: chosen(form.mch_store_ids, ledStores(session), account.stores),
    wholeBook: !!num(form.employeeViewable),
  })
}
