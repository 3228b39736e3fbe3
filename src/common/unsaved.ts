import { computed, ref } from 'vue'
import { pack, t } from '@/language/pack'
import { confirmed } from './feedback'
import { useLayer } from './layers'
import { onward } from './onward'
import { mayBeSaved } from './req/attempts'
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

/** Whether somebody gives up what is not saved, as they leave the page or close a layer of it. */
export function givenUp(way: 'leave' | 'close' = 'leave') {
  const { ask, unsure, yes } = texts[way]
  return confirmed(mayBeSaved() ? unsure : ask, { yes })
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

  useLayer(() => written.value && !onTab(), async (leave = goBack) => {
    const go = onward()
    if (await givenUp()) go(leave)
  }, true)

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
