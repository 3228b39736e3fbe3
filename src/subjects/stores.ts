import type { Id } from '@contract/envelope'
import type { StaffOption } from '@contract/stores'
import { computed, onScopeDispose, ref, shallowReactive } from 'vue'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { latest, readable, reason } from '@/common/loads'
import { onTry, useLookAgain } from '@/common/lookAgain'
import { onward } from '@/common/onward'
import { certain } from '@/common/req/answer'
import { get, post } from '@/common/req/network'
import { savesBegun } from '@/common/req/saves'
import { goBack, openPage, replacePage } from '@/common/routes'
import { stored } from '@/common/storage'
import { currentUser, loadUserInfo } from '@/common/userInfo'

/** A store to choose: `label` names its merchant too, `name` is the store's own. */
export interface StoreChoice { value: Id, label: string, name: string }

/** Somebody of a store to choose. */
export type StaffChoice = StaffOption & { value: Id, label: string }

const ADMINISTRATION = '/pages/pagestore/storeadmin/index'

/** Who has no store yet is led to where one is made. */
export const NO_STORE = {
  /** For pages that have something to show without one. */
  tell: (go: ReturnType<typeof onward>) => go(() => {
    toast('还没有门店，请先添加门店！')
    go(() => openPage(ADMINISTRATION), 1000)
  }),
  /** For pages that are nothing without one. */
  ask: (go: ReturnType<typeof onward>) => go(async () => {
    if (await confirmed('请先创建商户下属门店信息!', { color: '#E2C297' })) replacePage(ADMINISTRATION)
    else goBack()
  }),
  /** For forms and trees, which stay as they are. */
  stay() {},
}

/** What was saved since the device's list was asked for may have changed the stores. */
let savesKnown = 0

/**
 * The stores that the signed-in member may look at, and who works there. What is chosen belongs to the page:
 * a filter (`useFilter`) or a field. `none` says what happens, once a page, when there is no store. `anew` chooses one
 * once more, and keeps the chosen one while it is there: a store has gone since the page has begun, as for somebody who
 * was moved, or the stores did not load before and another try has come.
 */
export function useStores(none: keyof typeof NO_STORE = 'tell', anew?: () => unknown) {
  const stores = ref<StoreChoice[]>([])
  const staff = shallowReactive(new Map<Id, StaffChoice[]>())
  /** Why there are no stores to choose from; empty where there simply are none. */
  const problem = ref('')
  let led = false
  let reading: Promise<void> | undefined
  /** The server has said which there are. */
  let listed = false
  let closed = false

  onScopeDispose(() => closed = true)
  onTry(() => problem.value && !reading && anew?.())

  const ask = latest(() => readable(async () => {
    const access_id = stored.get('access_id')
    const saves = savesBegun()
    const is_boss = (await currentUser())?.is_boss
    if (closed) return { code: -1, message: '' }
    const answer = certain(await get('/api/mch/user/myCustomerHomepage', { is_boss }))
    if (!answer.ok) return answer
    const found = answer.data.mchStore.map(({ id, mch_name, store_name }): StoreChoice => ({ value: id, label: `${mch_name}(${store_name})`, name: store_name }))
    if (access_id === stored.get('access_id')) {
      stored.set('stores', found)
      savesKnown = saves
    }
    return found
  }))

  /** Who has asked for the stores learns what becomes of them while the page is open. */
  const reads = useLookAgain(async () => {
    const before = stores.value
    if (!listed) return () => {}
    if (reading) return undefined
    await readStores()
    if (stores.value === before) return undefined
    if (before.length ? before.some(({ value }) => !stores.value.some(isWanted(value))) : stores.value.length) {
      // whoever was moved may do other things there
      await loadUserInfo()
      if (!closed) void anew?.()
    }
    return () => {}
  })

  const isWanted = (wanted?: Id) => ({ value }: StoreChoice) => value === Number(wanted)
  const pick = (wanted?: Id) => stores.value.find(isWanted(wanted)) ?? stores.value[0]

  /** The store to begin with, where the device knows it: nothing has to wait for the list. */
  function knownStore(wanted?: Id): StoreChoice | undefined {
    const known = savesKnown === savesBegun() && stored.get('stores') || []
    if (stores.value.length || wanted && !known.some(isWanted(wanted))) return undefined
    stores.value = known
    return pick(wanted)
  }

  /**
   * Reads the stores anew. Completes with the wanted one while it is there, else with the first:
   * a page that was left alone for a while hands in what it shows, and learns a new name or another store.
   * A page that opens begins at once with what the device knows.
   */
  async function findStore(wanted?: Id): Promise<StoreChoice | undefined> {
    const known = knownStore(wanted)
    const read = readStores()
    if (!known) {
      await read
      return pick(wanted)
    }
    void read.then(() => stores.value.some(isWanted(known.value)) || anew?.())
    return known
  }

  const readStores = () => reading = readAnew()

  async function readAnew() {
    const go = onward()
    const arrived = reads()
    const found = await ask()
    reading = undefined
    if (Array.isArray(found)) {
      arrived()
      listed = true
      problem.value = ''
      // a choice that a page holds learns its new name
      stores.value = found.map(one => Object.assign(stores.value.find(isWanted(one.value)) ?? {}, one))
      if (!found.length && !led) {
        led = true
        NO_STORE[none](go)
      }
    }
    else if (found && !stores.value.length) {
      problem.value = reason(found)
    }
  }

  /** What the page lacked because of them comes with them. */
  async function retry() {
    await readStores()
    if (stores.value.length) await anew?.()
  }

  /** Whether there are stores to choose from. Those that did not load are asked for once more, and if need be the reason is told. */
  async function choosable() {
    if (!stores.value.length) await busy('', () => reading ?? retry())
    if (problem.value) toast(problem.value)
    return stores.value.length > 0
  }

  /** Who works in a store, as far as it was asked for. */
  const staffOf = (store: Id) => staff.get(store) ?? []

  /** For a tree picker: the stores, each with its staff once they were asked for. */
  const tree = computed(() => stores.value.map(({ value, name }) => ({
    id: value, label: name, children: staffOf(value).map(({ value, label }) => ({ id: value, label })),
  })))

  /** Reads who works in a store. Completes with whether they came, for `useFilter`. */
  async function findStaff(store: Id) {
    const found = await readable(async () => {
      const answer = await post('/api/mch/mchStore/getMchEmployeeList', { mch_store_id: store })
      return answer.ok ? answer.data.map((one): StaffChoice => ({ ...one, value: one.user_id, label: one.user_name })) : answer
    })
    if (Array.isArray(found)) staff.set(store, found)
    else tell(found)
    return Array.isArray(found)
  }

  return { stores, staffOf, tree, problem, knownStore, findStore, findStaff, choosable }
}
