import type { ExistingStore, SharedStore } from '@contract/sharedStores'

/** What became of the shared stores so far. */
export interface Decisions {
  /** All of them, as they are handed in. */
  shared: SharedStore[]
  /** Those without a decision, by their ids; who comes back stands last. */
  pending: number[]
  /** Those that become new stores, in the order of the decisions. */
  added: number[]
  exists: ExistingStore[]
}

const [UNDECIDED, NEW, MERGED] = [0, 1, 2]

/** A line among the merchant's stores: one that was there already, or a shared one that comes as new. */
export interface StoreLine {
  id: number
  create_or_merge: number
  /** The name that it will have. */
  name: string
}

export function begin(shared: SharedStore[], exists: ExistingStore[]): Decisions {
  return { shared, exists, pending: shared.map(({ id }) => id), added: [] }
}

const mergedInto = ({ shared }: Decisions, store: number) => shared.filter(({ create_or_merge, merge_id }) => create_or_merge === MERGED && merge_id === store)

function decide(decisions: Decisions, ids: number[], decision: Partial<SharedStore>) {
  return decisions.shared.map(store => ids.includes(store.id) ? { ...store, ...decision, type: true } : store)
}

export function addAsNew(decisions: Decisions, ids: number[]): Decisions {
  return {
    ...decisions,
    shared: decide(decisions, ids, { create_or_merge: NEW, merge_id: '', merge_name: '' }),
    pending: decisions.pending.filter(id => !ids.includes(id)),
    added: [...decisions.added, ...ids],
  }
}

/** A store has one name, so what was merged into it before takes the new one, too. */
export function mergeInto(decisions: Decisions, id: number, merge_id: number, merge_name: string): Decisions {
  const ids = [id, ...mergedInto(decisions, merge_id).map(store => store.id)]
  return {
    ...decisions,
    shared: decide(decisions, ids, { create_or_merge: MERGED, merge_id, merge_name }),
    pending: decisions.pending.filter(other => other !== id),
  }
}

/** Takes back what was decided about these lines; all that was merged into a store comes back with it. */
export function undo(decisions: Decisions, lines: StoreLine[]): Decisions {
  const ids = lines.flatMap(({ id, create_or_merge }) => create_or_merge === NEW ? [id] : mergedInto(decisions, id).map(store => store.id))
  const shared = decide(decisions, ids, { create_or_merge: UNDECIDED, merge_id: 0 })
  return {
    ...decisions,
    shared: shared.map(store => ids.includes(store.id) && store.merge_name ? { ...store, merge_name: undefined } : store),
    pending: [...decisions.pending, ...ids],
    added: decisions.added.filter(id => !ids.includes(id)),
  }
}

/** The merchant's stores as they will be. */
export function storeLines(decisions: Decisions): StoreLine[] {
  return [
    ...decisions.exists.map(({ id, name }) => {
      const [merged] = mergedInto(decisions, id)
      return { id, name: merged?.merge_name ?? name, create_or_merge: merged ? MERGED : UNDECIDED }
    }),
    ...decisions.added.map(id => ({ id, name: nameOf(decisions, id), create_or_merge: NEW })),
  ]
}

export const nameOf = ({ shared }: Decisions, id: number) => shared.find(store => store.id === id)?.name ?? ''
