import { getCurrentInstance } from 'vue'
import { openedPage, pageOf } from '@/platform/pages'
import { openForm } from './layers'

/** Whose something is: a page, and what somebody fills in there. */
interface Owner { page?: object, form?: object }

let named: Owner | undefined

/**
 * What a control begins while it is set up or shown belongs to the page on which it stands. All else is begun by a tap,
 * and nobody taps a page that lies under another one.
 */
export function owner(): Owner {
  if (named) return named
  const control = getCurrentInstance()
  const page = control ? pageOf(control) : openedPage()
  return { page, form: page === openedPage() ? openForm() : page }
}

/**
 * For what takes several steps: those that are handed to what this returns belong to the page and the form where it began,
 * whatever lies on top by now. It counts for what a step begins at once, not after it has waited for something.
 */
export function ownSteps() {
  const whose = owner()
  return <Result>(step: () => Result): Result => {
    const before = named
    named = whose
    try {
      return step()
    }
    finally {
      named = before
    }
  }
}

/**
 * For what comes after an answer. Called when something begins that may take its time; what it returns
 * goes on, at once or after `wait` ms, and only for whoever is still on the page where it began.
 */
export function onward() {
  const { page } = owner()
  const go = (then: () => void) => openedPage() === page && then()
  return (then: () => void, wait = 0) => void (wait ? setTimeout(go, wait, then) : go(then))
}
