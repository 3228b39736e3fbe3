import { openedPage } from '@/platform/pages'

/**
 * For what comes after an answer. Called when something begins that may take its time; what it returns
 * goes on, at once or after `wait` ms, and only for whoever is still on the page where it began.
 */
export function onward() {
  const page = openedPage()
  const go = (then: () => void) => openedPage() === page && then()
  return (then: () => void, wait = 0) => void (wait ? setTimeout(go, wait, then) : go(then))
}
