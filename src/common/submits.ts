import { computed, ref, shallowReactive } from 'vue'
import { onReturn } from './onReturn'
import { onward } from './onward'

/** Names what somebody is about to do: sent again after a lost answer it counts once. */
export const newAttempt = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`

/**
 * A save that a tap starts. Taps are ignored from the first one until the answer, and once `save` has
 * answered `true` until `again` opens the form for another entry; a save that is never done answers nothing.
 * A success leads to `next`, after `wait` ms, and whoever looked at another page meanwhile when they are back. A function
 * says how long once it is saved.
 */
export function useSubmit<Args extends unknown[]>(save: (...args: Args) => Promise<boolean | void>, next?: () => void, wait: number | (() => number) = 0) {
  const pending = ref(false)
  const done = ref(false)
  /** It is on its way, or was accepted: what happens to the form costs nothing. */
  const sent = computed(() => pending.value || done.value)

  let owed = false
  function goOn() {
    if (!owed) return
    owed = false
    next?.()
  }
  if (next) onReturn(goOn)

  async function submit(...args: Args) {
    if (pending.value || done.value) return
    pending.value = true
    const go = onward()
    try {
      done.value = await save(...args) === true
    }
    finally {
      pending.value = false
    }
    owed = done.value
    go(goOn, typeof wait === 'number' ? wait : wait())
  }

  function again() {
    done.value = owed = false
  }

  return { submit, pending, done, sent, again }
}

/** Saves of the rows of a list: each row has its own answer to wait for, and holds up no other. */
export function useRowSubmit<Row, Args extends unknown[]>(id: (row: Row) => unknown, save: (row: Row, ...args: Args) => Promise<unknown>) {
  const saving = shallowReactive(new Set<unknown>())

  async function submit(row: Row, ...args: Args) {
    if (saving.has(id(row))) return
    saving.add(id(row))
    try {
      await save(row, ...args)
    }
    finally {
      saving.delete(id(row))
    }
  }

  return { submit, pending: (row: Row) => saving.has(id(row)) }
}
