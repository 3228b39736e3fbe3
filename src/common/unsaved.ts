import { computed, onScopeDispose, ref } from 'vue'
import { pack, t } from '@/language/pack'
import { openedPage } from '@/platform/pages'
import { confirmed } from './feedback'
import { useLayer } from './layers'
import { onward, owner } from './onward'
import { isAnswerAwaited, mayBeSaved } from './req/attempts'
import { goBack, onTab } from './routes'

const texts = pack({
  leave: {
    ask: t('内容还没有保存，确定离开吗？', 'This is not saved yet. Leave all the same?'),
    unsure: t('提交过的内容可能已经保存，没有提交的会丢失，确定离开吗？', 'What you sent may be saved already, what you did not send will be lost. Leave all the same?'),
    yes: t('离开', 'Leave'),
  },
  close: {
    ask: t('内容还没有保存，确定关闭吗？', 'This is not saved yet. Close it all the same?'),
    unsure: t('提交过的内容可能已经保存，没有提交的会丢失，确定关闭吗？', 'What you sent may be saved already, what you did not send will be lost. Close it all the same?'),
    yes: t('关闭', 'Close'),
  },
})

/** What costs twice if it is done twice. */
export const costly = pack({
  /** What it is called, and where it is listed. */
  ask: t('{what}可能已经成功，请先到“{place}”查看，不要重复{what}。确定离开吗？', 'This {what} may have gone through already. Please look at “{place}” before you try again. Leave all the same?'),
  order: t('下单', 'order'),
  payment: t('付款', 'payment'),
  withdrawal: t('提现', 'withdrawal'),
})

interface Costly { what: string, place: string }

/** Those that are under way, by their pages. */
const unanswered = new Map<() => Costly | undefined, object | undefined>()

/** Whether something costly is under way on the open page, or on `any`, and what. */
export const costlyHere = (any = false) => [...unanswered].flatMap(([read, page]) => any || page === openedPage() ? read() ?? [] : []).pop()

/** Whether somebody gives up what is not saved, or not answered yet, as they leave the page, close a layer of it, or leave `all` pages. */
export function givenUp(way: 'leave' | 'close' | 'all' = 'leave') {
  const { ask, unsure, yes } = texts[way === 'close' ? way : 'leave']
  const costs = way !== 'close' && costlyHere(way === 'all')
  const said = costs ? costly.ask.replace(/{what}/g, costs.what).replace('{place}', costs.place) : mayBeSaved() ? unsure : ask
  return confirmed(said, { yes })
}

/** Stands in the way of leaving while `shown`. */
function useGuard(shown: () => boolean) {
  useLayer(shown, async (leave = goBack) => {
    const go = onward()
    if (await givenUp()) go(leave)
  }, true)
}

/**
 * Whoever leaves while money or an order is on its way hears where it is listed: from the moment it is sent until its outcome is
 * known. `read` says nothing while something else is sent on the page.
 */
export function useCostly(read: () => Costly | undefined) {
  const { page } = owner()
  const sent = () => isAnswerAwaited(page) ? read() : undefined
  unanswered.set(sent, page)
  onScopeDispose(() => unanswered.delete(sent))
  useGuard(() => !!sent())
}

/**
 * Asks on the way back, or to a page that takes this one's place, while a form holds something that was not there at first.
 * `form` reads all that a person can write, `done` whether it was saved: one that is still on its way may yet fail. Whoever
 * loads a record into the form calls what this returns. Pages of the tab bar stay as they are when somebody leaves, and ask nothing.
 */
export function useUnsaved(form: () => unknown, done: () => boolean = () => false) {
  const read = () => JSON.stringify(form())
  const first = ref(read())
  const written = computed(() => !done() && read() !== first.value)

  useGuard(() => written.value && !onTab())

  return () => void (first.value = read())
}

/** The same for a layer that holds a form: `open` is called when it opens, and `leave` closes it if nothing is lost or somebody says so. */
export function unsavedLayer(form: () => unknown, close: () => void) {
  let first: string | undefined
  const read = () => JSON.stringify(form())
  // a form that knows by itself whether something was written says so
  const written = () => form() === true || typeof form() !== 'boolean' && read() !== first

  async function leave() {
    const go = onward()
    if (!written()) close()
    else if (await givenUp('close')) go(close)
  }

  return { open: () => void (first = read()), leave, written }
}
