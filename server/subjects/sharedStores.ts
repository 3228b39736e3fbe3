/*
 * Lets the boss decide what becomes of stores shared with the merchant: each is opened as a new
 * branch, merged into an existing one, or left for later. The same waiting list feeds the check
 * for open questions, the list of choices and the save, and it is empty for anybody but the boss.
 */
import type { SharedStoresApi } from '../../contract/sharedStores'
import { timeText } from '../../src/rules/dates'
import { SCOPES } from '../../src/rules/staff'
import { num, refuse, type Answers } from '../answers'
import { branchesOf, openBranch } from '../rules/branches'
import type { Session } from '../session'
import type { SharedStore } from '../world/joining'
import type { Branch } from '../world/people'

/**
 * The values of create_or_merge that count as a decision; the list sends out 0 for stores still
 * undecided.
 */
const [NEW, MERGED] = [1, 2]

/** Only the boss is asked about them. */
const waiting = ({ world, person }: Session) => world.sharedStores.filter(({ mch_id }) => person.is_boss === SCOPES.boss && mch_id === person.mch_id)

export const sharedStores: Answers<SharedStoresApi> = {
  '/api/mch/mchStore/crmShareContacts': (_, session) => ({ exists: waiting(session).length > 0 }),

  '/api/mch/mchStore/crmShareContactsConfirmList': (_, session) => ({
    no_confirm_list: waiting(session).map(({ id, name, mch_id, created }) => ({
      id, name, mch_id, store_id: 0, contacts_id: id, share_log_id: id, status: 0, created_at: timeText(created), updated_at: timeText(created),
      create_or_merge: 0, merge_id: 0, merge_name: '',
    })),
    exists_list: session.person.is_boss === SCOPES.boss ? branchesOf(session.world, session.person.mch_id).map(({ id, name, mch_id }) => ({ id, name, mch_id, store_id: id })) : [],
  }),

  /** All that was decided is done, or nothing; what was not stays for the next login. */
  '/api/mch/mchStore/crmShareContactsConfirmSave': ({ no_confirm_list = [] }, session) => {
    const { world, person } = session
    // All decisions are collected before anything changes, so one refused merge leaves every store
    // as it was. The loop runs over the waiting stores, so sent ids that are not among them have
    // no effect.
    const decided = waiting(session).flatMap((store): { store: SharedStore, name: string, into?: Branch }[] => {
      const sent = no_confirm_list.find(({ id }) => num(id) === store.id)
      const decision = num(sent?.create_or_merge)
      if (decision === NEW) return [{ store, name: store.name }]
      // A store that was not sent, or came with any other value, is left out and keeps waiting.
      if (decision !== MERGED) return []
      return [{
        store,
        into: branchesOf(world, person.mch_id).find(({ id }) => id === num(sent?.merge_id)) ?? refuse('要合并的门店不存在'),
        name: String(sent?.merge_name ?? '').trim() || refuse('请先填写合并门店名称!'),
      }]
    })
    for (const { into, name } of decided) {
      // A merge only gives the chosen branch the sent name. A new branch takes the name of the
      // shared store instead.
      if (into) into.name = name
      else openBranch(world, person.mch_id, { name })
    }
    world.sharedStores = world.sharedStores.filter(one => !decided.some(({ store }) => store === one))
    return {}
  },
}
