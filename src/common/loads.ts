import { ref, toRaw, type Ref } from 'vue'
import { pack, t } from '@/language/pack'
import { openedPage } from '@/platform/pages'
import { rest } from '@/platform/taps'
import { busy, isUnnoticed, toast, unnoticed } from './feedback'
import { needsLogin, tell } from './gate'
import { isWritten, openForm } from './layers'
import { onTry, useLookAgain, type Found } from './lookAgain'
import { onward, ownSteps } from './onward'
import type { Answer, Refused } from './req/answer'
import { afterSaves, whileReading } from './req/saves'
import { movedOn, today } from './today'

/** Of several calls under way only the newest one answers; the others come back empty. */
export function latest<Args extends unknown[], Result>(request: (...args: Args) => Promise<Result>) {
  let newest = 0
  return async (...args: Args): Promise<Result | undefined> => {
    const call = ++newest
    const result = await request(...args)
    return call === newest ? result : undefined
  }
}

const texts = pack({ unreadable: t('没有加载出来，请重试', 'This could not be loaded, please try again') })

/** What the server has refused, by its words: it would say the same to another try. */
const refusals = new Set<string>()

export const isRefusal = (text: string) => refusals.has(text)

/** A refusal has a code of its own; without a login, or when its words ask for it or the server was busy, another try can help. */
export const isFinal = ({ code, message }: Refused) => code > 0 && code !== 401 && code !== 404 && !/重试|再试|稍后|繁忙|try again|busy/i.test(message)

/** Why something is not there, for the screen that would show it. */
export function reason(why: Refused) {
  if (isFinal(why)) refusals.add(why.message)
  return why.message || texts.unreadable
}

/**
 * What a look that nobody asked for (`useLookAgain`) does after an answer that did not work. Refused twice in the same words, it puts these in place of
 * what was shown; where a login is missing it leads there; else it tries again. A page on which something is written stays as it is.
 */
export function afterLook(answer: Refused, giveWay: () => void): Found {
  if (isWritten()) return isFinal(answer) ? () => {} : undefined
  if (needsLogin(answer)) return () => tell(answer)
  return isFinal(answer) ? { words: answer.message, giveWay } : undefined
}

/** In which words a call was refused twice: nobody waits to hear them twice again. */
const refusedTwice = new Map<string | undefined, string>()

/**
 * For a call that not every server knows. `instead` stands in for it where the server has no such call, or refuses it twice in the same
 * words. Refused once it may have been a hiccup, and what got no answer at all did not load.
 */
export async function orInstead<Asked extends Answer<unknown>, Other>(ask: () => Promise<Asked>, instead: () => Other): Promise<Asked | Awaited<Other>> {
  const own = ownSteps()
  const said = await ask()
  if (said.unknown || !said.ok && refusedTwice.get(said.call) === said.message) return await own(instead)
  if (said.ok || !isFinal(said)) return said
  const [again, other] = await Promise.all([own(ask), own(instead)])
  if (again.ok || again.message !== said.message) return again
  refusedTwice.set(said.call, said.message)
  return other
}

/**
 * For what has moved on a page though nobody asked for it: a finger on its way down meant the neighbour. A layer over the page stays
 * as it is, and loses no tap.
 */
export function steady() {
  if (openForm() === openedPage()) rest()
}

/** What throws while it is read did not load either. */
export async function readable<Result>(read: () => Promise<Result>): Promise<Result | Refused> {
  try {
    return await whileReading(read)
  }
  catch (error) {
    console.error(error)
    return { code: -1, message: texts.unreadable }
  }
}

/**
 * A record that a page shows. While it is missing `problem` says why; one that is there stays when it does not
 * load anew, and the reason is told. Who has to log in first is led there.
 * `arrived` sets what else the page takes from the same answer. `load` completes with whether it worked, for `useFilter`:
 * with nothing when there is no older record that still shows.
 * `again`: the record may be read again at any time (`useLookAgain`). A form must not be filled in anew while somebody
 * writes in it, so what has `arrived` says so by itself.
 */
export function useLoad<Data>(ask: () => Promise<Answer<Data> | Refused>, arrived?: (data: Data) => void, again = !arrived) {
  const data = ref() as Ref<Data | undefined>
  const problem = ref('')
  const own = ownSteps()

  let newest = 0
  let running: Promise<boolean | undefined>
  let loading = false

  function show(loaded: Data) {
    arrived?.(loaded)
    data.value = loaded
  }

  const reads = useLookAgain(async () => {
    if (loading) return undefined
    if (data.value === undefined ? !problem.value : !again) return () => {}
    const call = newest
    const answer = await readable(() => own(() => unnoticed(ask)))
    if (call !== newest) return undefined
    if (!('ok' in answer && answer.ok)) {
      return afterLook(answer, () => {
        data.value = undefined
        problem.value = reason(answer)
      })
    }
    return () => {
      // what is the same is not drawn anew
      if (call !== newest || JSON.stringify(answer.data) === JSON.stringify(toRaw(data.value))) return
      void readable(async () => {
        own(onward)(steady)
        show(answer.data)
        problem.value = ''
      })
    }
  })

  /** Whoever asked before the newest call learns what became of that one. What is not read again holds what is still being saved. */
  const load = () => running = own(async () => again ? loadAnew() : afterSaves(() => own(loadAnew)))

  async function loadAnew() {
    const call = ++newest
    const silent = isUnnoticed()
    const go = onward()
    const arrives = reads()
    loading = true
    problem.value = ''
    const answer = await readable(async () => {
      const loaded = await ask()
      if (call === newest && 'ok' in loaded && loaded.ok) show(loaded.data)
      return loaded
    })
    if (call !== newest) return running
    loading = false
    if ('ok' in answer && answer.ok) {
      arrives()
      return true
    }
    if (data.value === undefined) problem.value = reason(answer)
    if (silent ? needsLogin(answer) && !isWritten() : data.value !== undefined || needsLogin(answer)) go(() => tell(answer))
    return data.value === undefined ? undefined : false
  }

  /** For what stands behind a button: asks for it unless it is there, or on its way. */
  const bring = async () => data.value !== undefined || (loading ? running : load())

  onTry(() => problem.value && !loading && load())

  return { data, problem, load, bring }
}

/** Whether the choices of a menu are there. Where they are missing they are asked for once more, and a message says why they did not come. */
export async function offered<Data>({ data, problem, bring }: ReturnType<typeof useLoad<Data>>) {
  if (!await busy('', bring)) toast(problem.value)
  return data.value !== undefined
}

/**
 * What a page is filtered by. `follow(load)` makes the way to choose: a choice shows at once, and `load` then
 * brings everything under it; when that does not work, the choice goes back to what the page still shows. Where it
 * shows nothing yet the choice stays, and another try asks for the same.
 * Whatever stands on today, or on this month, goes along with a new day (`movedOn`).
 */
export function useFilter<Choices extends object>(first: Choices) {
  const choices = ref(first) as Ref<Choices>
  /** The day on which they stand. */
  let day = today.value

  function follow(load: () => Promise<boolean | undefined>) {
    /** What the page still shows while a choice is under way. */
    let shown: { choices: Choices, day: string } | undefined
    let newest = 0

    async function choose(change: Partial<Choices> = {}) {
      const call = ++newest
      shown ??= { choices: choices.value, day }
      choices.value = { ...movedOn(choices.value, day, today.value), ...change }
      day = today.value
      const loaded = await busy('', load)
      if (call !== newest) return
      if (loaded === false) ({ choices: choices.value, day } = shown)
      shown = undefined
    }

    useLookAgain(async () => {
      if (JSON.stringify(movedOn(choices.value, day, today.value)) === JSON.stringify(choices.value)) day = today.value
      else await unnoticed(choose)
      return day === today.value ? () => {} : undefined
    })

    return choose
  }

  return { choices, follow }
}
