import { ref } from 'vue'

/**
 * A save that a tap starts. `save` says whether it worked: taps are ignored from the first one
 * until the answer, and after a success until `again` opens the form for another entry.
 */
export function useSubmit<Args extends unknown[]>(save: (...args: Args) => Promise<boolean>) {
  const pending = ref(false)
  const done = ref(false)

  async function submit(...args: Args) {
    if (pending.value || done.value) return
    pending.value = true
    try {
      done.value = await save(...args)
    }
    finally {
      pending.value = false
    }
  }

  function again() {
    done.value = false
  }

  return { submit, pending, done, again }
}
