/*
 * Lets staff edit profiles, and those with the right to it manage accounts, rights and logins.
 * Handlers that concern an account first fetch it with accountOf, whose refusals come before their
 * own, except that asBoss goes first where the boss alone may act. Moves, profile changes and
 * departures are left to the staffAccounts rules, while rights are written here. Saving a profile
 * may also add a reward to the reply.
 */
import type { StaffAccountsApi, StaffProfile } from '../../contract/staffAccounts'
import { SCOPES } from '../../src/rules/staff'
import { refuse, Reply, type Answers, type Sent } from '../answers'
import { endLogins } from '../rules/logins'
import { earn } from '../rules/rewards'
import { accountOf, BOSS_ROLE, changePlace, changeProfile, keepsAccounts, leaveStore, moveTo, profileOf } from '../rules/staffAccounts'
import { ledStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { RIGHTS, ROLES, SPECIALTIES, type Person } from '../world/people'

/** Who fills in the own card earns points for it, once. */
function cardReward({ world, person }: Session, account: Person) {
  const { introduction, specialties, since, job_title } = account
  // A leader who completes a colleague's card earns nothing, and one blank field is enough to
  // withhold the points. The deed names the person and is the same at each save, so it can count
  // as one deed.
  if (account !== person || !introduction || !specialties?.length || !since || !job_title) return {}
  return earn(world, person, 'card', { deeds: [`card ${person.id}`] })
}

const isBoss = ({ person }: Session) => person.is_boss === SCOPES.boss

function asBoss(session: Session) {
  if (!isBoss(session)) refuse('只有老板可以修改权限')
}

function giveRights(account: Person, { special_function_list }: Sent<StaffProfile>) {
  // Without a list the rights stay as they are, but an empty list takes them all away. The boss's
  // own rights are not touched.
  if (!special_function_list || account.is_boss === SCOPES.boss) return
  // Number matters for a status sent as text: '0' would be truthy as a string but becomes 0 here.
  const given = special_function_list.filter(({ status }) => Number(status)).map(({ title }) => title)
  // The form speaks of titles while the account stores names. Filtering RIGHTS drops unknown
  // titles and duplicates and keeps the order of RIGHTS.
  account.rights = RIGHTS.filter(({ title }) => given.includes(title)).map(({ name }) => name)
}

export const staffAccounts: Answers<StaffAccountsApi> = {
  '/api/mchEmployee/editInit': (_, session) => ({
    mch_store_list: ledStores(session).map(({ id, name }) => ({ id, name })),
    rule_list: ROLES.filter(({ id }) => id !== BOSS_ROLE),
    be_go_at_list: SPECIALTIES,
  }),

  '/api/mchEmployee/editDetail': ({ id }, session) => ({ form: profileOf(session, accountOf(session, id)) }),

  '/api/mchEmployee/changeEmployeeInfo': ({ form }, session) => {
    const account = accountOf(session, form?.id)
    // Checked before anything is written, so a blank name leaves the account unchanged.
    if (!form?.name?.trim()) refuse('请填写姓名')
    changePlace(session, account, form)
    changeProfile(session, account, form)
    // A list of rights from anybody else is ignored without an error, so that they can still save
    // the rest of the form.
    if (isBoss(session)) giveRights(account, form)
    // Comes after the changes, because the card is judged with the fields that were just saved.
    return new Reply({}, cardReward(session, account))
  },

  '/api/mchEmployee/removeEmployee': ({ id }, session) => {
    const { person } = session
    const account = accountOf(session, id)
    // These checks run before leaveStore, so a refused removal changes nothing.
    if (!keepsAccounts(person)) refuse('没有删除员工的权限')
    if (account === person) refuse('不能删除自己')
    if (account.is_boss === SCOPES.boss) refuse('不能删除老板')
    leaveStore(session, account)
    return '删除成功'
  },

  '/api/mchEmployee/changeEmployeeStore': ({ user_id, mch_store_id }, session) => {
    moveTo(session, accountOf(session, user_id), mch_store_id)
    return '修改成功'
  },

  '/api/mchMember/employeeAuthoritySave': ({ form }, session) => {
    asBoss(session)
    giveRights(accountOf(session, form?.id), form!)
    return {}
  },

  '/api/mch/home/loginAgain': ({ user_id = [] }, session) => {
    asBoss(session)
    for (const id of user_id) endLogins(session, accountOf(session, id))
    return {}
  },
}
