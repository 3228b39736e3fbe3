import { pack, t } from '@/language/pack'
import { textOf } from '@/rules/merging'
import { ownSteps } from './onward'
import type { Answer } from './req/answer'
import { asSent } from './req/attempts'
import { watchSave } from './req/saves'

const texts = pack({
  changed: t('刚被改过，请看过再操作', 'This has just been changed. Please look at it before you go on'),
  gone: t('已经不在这里了', 'This is no longer here'),
})

/** The answer to what was not sent: the page shows something else than there is by now. That may also be one's own change, which has not come back yet. */
export const CHANGED: Answer<never> = { code: -1, ok: false, message: texts.changed, data: undefined as never }

/** The same where there is nothing left to look at. */
export const GONE: Answer<never> = { ...CHANGED, message: texts.gone }

/**
 * For what can't be taken back, on a page that may have stood open for a while: `send` goes out only if the record still is what the
 * person sees. `read` brings it as it is by now, or nothing where it is gone: `recordIn` finds it in an answer, and `renew` in a paged list.
 * `says` names what the page shows of it, no more. Otherwise the answer says why not, and the page looks again by itself, as after any
 * save that was refused.
 */
export function asShown<Row, Sent extends Answer<unknown>>(shown: Row, says: (row: Row) => unknown, read: () => Promise<Answer<Row | undefined>>, send: () => Promise<Sent>): Promise<Sent | Answer<never>> {
  const own = ownSteps()
  const saying = (row: Row) => textOf(says(row))
  const seen = saying(shown)

  async function sendSeen() {
    const now = await read()
    if (!now.ok) return now as Answer<never>
    if (!now.data) return GONE
    return saying(now.data) === seen ? own(send) : CHANGED
  }

  return watchSave(asSent(sendSeen()))
}
