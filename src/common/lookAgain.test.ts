/*
 * Checks when an open page reads its records and lists anew without being asked, and when it
 * leaves them as they stand. A test mounts a page without a DOM, loads it, and then plays what
 * happens around it: saves through `watchSave`, visits through the collected show and hide hooks,
 * another try through `tries`, and the passing of time through fake timers. Hooks are collected
 * while a page is set up, so `openPage` has to come before `tell`. What the page did is read from
 * its refs, from the number of calls and from the messages.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { createRenderer, nextTick, ref } from 'vue'
import { runtime } from '../../tests/runtime'
import { useLayer } from './layers'
import { usePagedList } from './lists'
import { useFilter, useLoad } from './loads'
import { tries } from './lookAgain'
import { onReturn, onShown } from './onReturn'
import type { Answer } from './req/answer'
import { save as send } from './req/network'
import { watchSave } from './req/saves'

/**
 * Vitest moves `vi.mock` above the imports, so what its factory uses has to be hoisted as well.
 */
const framework = vi.hoisted(() => ({ onShow: [] as (() => void)[], onHide: [] as (() => void)[] }))
vi.mock('@dcloudio/uni-app', () => ({
  onShow: (hook: () => void) => framework.onShow.push(hook),
  onHide: (hook: () => void) => framework.onHide.push(hook),
}))
const tell = (what: keyof typeof framework) => framework[what].forEach(hook => hook())
/**
 * The app's own hooks were registered once, while the modules were imported. They are picked up
 * here and, unlike those of the pages, serve all tests.
 */
const appShows = runtime.onAppShow.mock.calls.map(([hook]) => hook)
const appShown = () => appShows.forEach(hook => hook())
const [[appHidden]] = runtime.onAppHide.mock.calls

const nothing = () => ({})
/**
 * Enough of a renderer for Vue to run `setup`, watchers and hooks: nodes are empty objects and
 * nothing is drawn.
 */
const { createApp } = createRenderer({
  createElement: nothing, createText: nothing, createComment: nothing, insert() {}, remove() {}, patchProp() {},
  setText() {}, setElementText() {}, parentNode: nothing, nextSibling: () => null,
})

/** A page on top of the others that shows what `setup` returns. */
function openPage<Shown>(setup: () => Shown) {
  let shown!: Shown
  const app = createApp({
    setup() {
      shown = setup()
      return () => null
    },
  })
  // `setup` has run by the time `mount` returns, so `shown` is set. The mounted page becomes the
  // only one on the stack, in place of that of an earlier call.
  const page = app.mount({})
  vi.stubGlobal('getCurrentPages', () => [page])
  return shown
}

const answer = <Data>(data: Data, ok = true, code = 500): Answer<Data> => ({ ok, code: ok ? 0 : code, message: ok ? '' : 'refused', data })
/**
 * A save that is answered at once, well or with a refusal. In these tests a refused one is the
 * usual way to make a page look again.
 */
const save = (ok: boolean) => watchSave(Promise.resolve(answer({}, ok)))

// Without this, pages of earlier tests would still hear `tell`.
beforeEach(() => {
  framework.onShow = []
  framework.onHide = []
  vi.useFakeTimers()
})

it('after a refused save a list reads anew all that stands, and who has a row open goes on with it', async () => {
  let names = ['a', 'b', 'c', 'd', 'e']
  // Pages hold two rows: page 2 is `slice(2, 4)`. `said` carries how many names there were at the
  // time of reading, which shows whether a row was brought up to date.
  const list = openPage(() => usePagedList<{ name: string, said?: number }>(
    async page => ({ rows: names.slice(page * 2 - 2, page * 2).map(name => ({ name, said: names.length })) }), { id: ({ name }) => name },
  ))
  await list.reload()
  await list.more()
  const opened = list.rows.value[2]
  names = ['new', 'a', 'c', 'd', 'e']
  // A save that worked starts no look here, so the list still shows b, which is gone, and lacks
  // the new row.
  await save(true)
  await vi.runAllTimersAsync()
  expect(list.rows.value.map(({ name }) => name)).toEqual(['a', 'b', 'c', 'd'])
  names.push('f')
  await save(false)
  await vi.runAllTimersAsync()
  expect(list.rows.value.map(({ name }) => name)).toEqual(['new', 'a', 'c', 'd'])
  // The row is the same object as before, so whoever has it open keeps it, but its content is new:
  // six names by now.
  expect([list.rows.value[2] === opened, opened.said]).toEqual([true, 6])
  // Two pages stand after the look, so the next one is page 3, `slice(4, 6)`, which gives e and f
  // without a gap or a double.
  await list.more()
  expect(list.rows.value.map(({ name }) => name)).toEqual(['new', 'a', 'c', 'd', 'e', 'f'])
})

it('a look keeps to what the rows were found by, also once its field was emptied', async () => {
  const words = ref('a')
  const list = openPage(() => usePagedList<{ name: string }>(async (_, sought) => ({ rows: ['a', 'b'].filter(name => name.includes(sought)).map(name => ({ name })), count: 1 }), { id: ({ name }) => name, words }))
  await list.reload()
  // The field is emptied without a reload. Had the look taken the words from the field, the empty
  // text would have matched b as well.
  words.value = ''
  await save(false)
  await vi.runAllTimersAsync()
  expect(list.rows.value).toEqual([{ name: 'a' }])
})

it('rows that a look has moved rest for a moment, but never what lies over them', async () => {
  // A rest shows as a class toggled on the body, so counting the toggles tells whether taps were
  // held back.
  const rest = vi.spyOn(document.body.classList, 'toggle')
  let names = ['a', 'b']
  const keypad = ref(false)
  const list = openPage(() => {
    useLayer(() => keypad.value, () => {})
    return usePagedList<{ name: string }>(async page => ({ rows: page === 1 ? names.map(name => ({ name })) : [] }), { id: ({ name }) => name })
  })
  await list.reload()
  // Lets a look bring the given names and returns how often the body was toggled meanwhile. The
  // calls build on each other, as each starts from the rows that the one before has left.
  async function rests(now: string[]) {
    rest.mockClear()
    names = now
    await save(false)
    await vi.runAllTimersAsync()
    expect(list.rows.value.map(({ name }) => name)).toEqual(now)
    return rest.mock.calls.length
  }
  // A row added at the end moves none of the others, so nothing rests; when a goes, b and c move
  // up, and they rest once.
  expect([await rests(['a', 'b', 'c']), await rests(['b', 'c'])]).toEqual([0, 1])
  keypad.value = true
  await nextTick()
  // The rows move again, but with a layer open the tap is meant for the layer and must not be
  // lost.
  expect(await rests(['new', 'b', 'c'])).toBe(0)
})

it('what got no answer is sent as the same attempt though somebody picks from other rows, until a look has shown what became of it', async () => {
  let names = ['a']
  const list = openPage(() => usePagedList<{ name: string }>(async () => ({ rows: names.map(name => ({ name })) }), { id: ({ name }) => name }))
  await list.reload()
  runtime.request.mockImplementation(({ fail }) => fail({ errMsg: 'request:fail' }))
  // Sends the same content each time and returns the attempt that went along with it.
  const ask = async () => {
    await send('/api/mch/school/questionSave', { content: '?', bind_tags: '' })
    return runtime.request.mock.lastCall?.[0].data.attempt
  }
  const attempt = await ask()
  names = ['b']
  // Reading the list again by hand does not settle what became of the save, so the attempt stays
  // the same.
  await list.reload({ keep: true })
  expect(await ask()).toBe(attempt)
  names = ['new', 'b']
  // Now the look that the unanswered save has left behind runs. It has shown the outcome, so the
  // same content counts as a new attempt.
  await vi.runAllTimersAsync()
  expect(await ask()).not.toBe(attempt)
})

it('without a connection it tries a few times, says nothing, and goes on when the page is shown again', async () => {
  let now = answer('old')
  const ask = vi.fn(async () => now)
  const { data, load, problem } = openPage(() => useLoad(ask))
  await load()
  // Code -1 is no refusal by the server, so `afterLook` asks for another try in place of giving
  // way to a reason.
  now = { ...answer('', false), code: -1 }
  await save(false)
  await vi.runAllTimersAsync()
  // One call by `load` and three by the look. The old record stands throughout, and `problem`
  // stays empty.
  expect([ask.mock.calls.length, data.value, problem.value]).toEqual([4, 'old', ''])
  expect(runtime.showToast).not.toHaveBeenCalled()
  now = answer('new')
  tell('onShow')
  await vi.runAllTimersAsync()
  expect(data.value).toBe('new')
  tell('onShow')
  await vi.runAllTimersAsync()
  // The first return made the fifth call. The second finds nothing left to look for and asks
  // nothing.
  expect(ask).toHaveBeenCalledTimes(5)
})

it('what was saved while it read is not undone, and no form is filled in anew', async () => {
  // Holds the way to answer each call, so the test decides when a read ends and what happens in
  // between.
  const answers: ((text: string) => void)[] = []
  const ask = () => new Promise<Answer<string>>(resolve => answers.push(text => resolve(answer(text))))
  const fill = vi.fn()
  const { record, form } = openPage(() => ({ record: useLoad(ask), form: useLoad(async () => answer('form'), fill) }))
  const loaded = record.load()
  answers[0]('old')
  await Promise.all([loaded, form.load()])
  await save(false)
  // Gives the look its turn to ask, so that the next save falls into the middle of its reading.
  await vi.advanceTimersByTimeAsync(0)
  await save(true)
  answers[1]('old, too')
  await vi.advanceTimersByTimeAsync(1000)
  // This answer was asked for before the second save and may lack what that one changed, so it is
  // dropped.
  expect(record.data.value).toBe('old')
  await vi.advanceTimersByTimeAsync(1000)
  answers[2]('new')
  await vi.advanceTimersByTimeAsync(0)
  // The form was filled once, by its own `load`: with `arrived` given, `again` is false, and a
  // look leaves a record that is there alone.
  expect([record.data.value, fill.mock.calls.length]).toEqual(['new', 1])
})

it('whoever leaves a save that hangs waits a moment, counted from its sending, and sees what it has changed once it is answered', async () => {
  // The mock counts a call before it runs, so the record is the number of its own read: 1 for the
  // first.
  const ask = vi.fn(async () => answer(ask.mock.calls.length))
  let end = (_: Answer<object>) => {}
  void watchSave(new Promise<Answer<object>>(resolve => end = resolve))
  function opened() {
    // The page opened before must not hear the next `onShow`, or it would read once more and upset
    // the count.
    framework.onShow = []
    const { data } = openPage(() => {
      const record = useLoad(ask)
      onShown(record.load)
      return record
    })
    tell('onShow')
    return data
  }
  await vi.advanceTimersByTimeAsync(9000)
  const first = opened()
  await vi.advanceTimersByTimeAsync(900)
  // At 9900 ms after the sending the page still waits, with a loading sign. At 10000 ms it reads
  // without the answer, though it has itself been open for just one second.
  expect([first.value, runtime.showLoading.mock.calls.length]).toEqual([undefined, 1])
  await vi.advanceTimersByTimeAsync(100)
  expect(first.value).toBe(1)
  const second = opened()
  // The wait for this save is used up, so the next page reads at once.
  await vi.advanceTimersByTimeAsync(0)
  expect(second.value).toBe(2)
  end(answer({}))
  await vi.runAllTimersAsync()
  expect(second.value).toBe(3)
})

it('what was read while something was saved is read anew with the answer to that', async () => {
  const ask = vi.fn(async () => answer(ask.mock.calls.length))
  const { data, load } = openPage(() => useLoad(ask))
  await load()
  // In the first round nothing is read during the save, and the record stays at 1. In the second
  // `load` makes it 2 while the save is under way, and the answer to the save brings 3.
  for (const reads of [false, true]) {
    let end = (_: Answer<object>) => {}
    void watchSave(new Promise<Answer<object>>(resolve => end = resolve))
    if (reads) await load()
    end(answer({}))
    await vi.runAllTimersAsync()
    expect(data.value).toBe(reads ? 3 : 1)
  }
})

it('a form, which is never filled in anew, is filled with what is still being saved', async () => {
  let saved = 'old'
  let end = () => {}
  // The server's text changes just before the save is answered, so a form that did not wait would
  // have been filled with the old one.
  void watchSave(new Promise<Answer<object>>(resolve => end = () => {
    saved = 'new'
    resolve(answer({}))
  }))
  const filled = vi.fn()
  const { load } = openPage(() => useLoad(async () => answer(saved), filled))
  const loaded = load()
  await vi.advanceTimersByTimeAsync(1000)
  end()
  expect([await loaded, ...filled.mock.calls]).toEqual([true, ['new']])
})

it('another page is left and come back to; another app is not, unless a day has passed', () => {
  const [shown, back] = [vi.fn(), vi.fn()]
  openPage(() => {
    onShown(shown)
    onReturn(back)
  })
  const visits = () => [shown.mock.calls.length, back.mock.calls.length]
  // Another app comes to the front for an hour. The page hears hide and show as well, so the app's
  // own hooks are what tells this from a visit to another page.
  function lookElsewhere() {
    appHidden()
    tell('onHide')
    vi.advanceTimersByTime(3_600_000)
    appShown()
    tell('onShow')
  }
  // Ten o'clock keeps the hour that follows within the same day.
  vi.setSystemTime(new Date().setHours(10))
  tell('onShow')
  expect(visits()).toEqual([1, 0])
  lookElsewhere()
  expect(visits()).toEqual([1, 0])
  tell('onHide')
  // Hide and show of the page without those of the app: another page was opened and left again.
  tell('onShow')
  expect(visits()).toEqual([2, 1])
  // From 23:30 the hour leads past midnight to 0:30, and the same absence now counts as a return.
  vi.setSystemTime(new Date().setHours(23, 30))
  lookElsewhere()
  expect(visits()).toEqual([3, 2])
})

it('a page that was left again before the saves are answered is read when somebody is back', async () => {
  const shown = vi.fn()
  openPage(() => onShown(shown))
  let end = (_: Answer<object>) => {}
  void watchSave(new Promise<Answer<object>>(resolve => end = resolve))
  tell('onShow')
  tell('onHide')
  // The answer comes while the page is hidden. It must not be read for nobody, and the visit must
  // not be forgotten either.
  end(answer({}))
  await vi.runAllTimersAsync()
  expect(shown).not.toHaveBeenCalled()
  tell('onShow')
  expect(shown).toHaveBeenCalledOnce()
})

it('another try brings all that a page lacks, and leaves alone what stands', async () => {
  let down = true
  // `lost` is asked at each call, so a mock follows `down` as it changes; one with a `lost` of its
  // own does not.
  const ask = (given: string, lost = () => down) => vi.fn(async () => answer(given, !lost()))
  const [missing, standing, page] = [ask('now'), ask('here', () => false), vi.fn(async (page: number) => down ? answer([], false) : { rows: page === 1 ? [{ id: 1 }] : [] })]
  const { record, other, list } = openPage(() => ({ record: useLoad(missing), other: useLoad(standing), list: usePagedList<{ id: number }>(page) }))
  await Promise.all([record.load(), other.load(), list.reload()])
  expect([record.problem.value, list.problem.value]).toEqual(['refused', 'refused'])
  down = false
  // whoever taps also loads what they tapped on
  void record.load()
  tries.value++
  await vi.runAllTimersAsync()
  expect([record.data.value, list.rows.value.length]).toEqual(['now', 1])
  // The record was on its way already, so the try adds no third call to it. What stands is not
  // asked for again, and the list reads its first page once more.
  expect([missing, standing, page].map(({ mock }) => mock.calls.length)).toEqual([2, 1, 2])
})

it('a page that lay under another one tries again when somebody is back on it', async () => {
  const answers = [answer('', false), answer('now')]
  const { data, load } = openPage(() => useLoad(async () => answers.shift()!))
  const pages = getCurrentPages()
  await load()
  // With another page on top the try passes this one by; it is made up for when the page is shown
  // again.
  vi.stubGlobal('getCurrentPages', () => [...pages, {}])
  tries.value++
  await vi.runAllTimersAsync()
  expect(data.value).toBeUndefined()
  vi.stubGlobal('getCurrentPages', () => pages)
  tell('onShow')
  await vi.runAllTimersAsync()
  expect(data.value).toBe('now')
})

it('in the morning a filter goes along to the new day, once there is a connection; another day stays', async () => {
  vi.setSystemTime('2024-05-31T23:00')
  // Lets the app take in the clock that was just set, so that the filter starts out on 31 May.
  appShown()
  let down = false
  const { choices, data, choose } = openPage(() => {
    const { choices, follow } = useFilter({ month: '2024-05', date: '2024-05-31', other: '2024-05-30' })
    // The record is made of the choices that it was asked with, so the two can be compared. While
    // `down`, the code is -1, as without a connection.
    const { data, load } = useLoad(async () => answer(Object.values(choices.value).join(), !down, -1))
    return { choices, data, choose: follow(load) }
  })
  await choose()
  down = true
  vi.setSystemTime('2024-06-01T08:00')
  appShown()
  await vi.runAllTimersAsync()
  // The look had moved the choice to June, but `choose` put it back when nothing came, so the
  // filter still fits the record beneath it.
  expect([choices.value.date, data.value]).toEqual(['2024-05-31', '2024-05,2024-05-31,2024-05-30'])
  down = false
  tries.value++
  await vi.runAllTimersAsync()
  // Month and date stood on the current ones and move along; 30 May was picked as another day and
  // stays.
  expect([choices.value.date, data.value]).toEqual(['2024-06-01', '2024-06,2024-06-01,2024-05-30'])
  expect(runtime.showToast).not.toHaveBeenCalled()
})

it('what the server refuses once stays as it is shown', async () => {
  const answers = [answer('here'), answer('', false), answer('still here')]
  const { data, problem, load } = openPage(() => useLoad(async () => answers.shift()!))
  await load()
  await save(false)
  await vi.advanceTimersByTimeAsync(1000)
  // One refusal may be a hiccup: `afterLook` hands over its words, and the record would give way
  // if the same words came again.
  expect([data.value, problem.value]).toEqual(['here', ''])
  await vi.runAllTimersAsync()
  expect(data.value).toBe('still here')
})

it('a save by which a page is read leaves nothing to look for, however it ends', async () => {
  const make = vi.fn(() => save(false))
  const { load } = openPage(() => useLoad(() => make()))
  await load()
  await vi.runAllTimersAsync()
  // The read is itself a refused save. If that started a look, the page would go on reading
  // itself.
  expect(make).toHaveBeenCalledTimes(1)
  await save(false)
  await vi.runAllTimersAsync()
  // A refused save from elsewhere does start a look. It asks twice, hears the same words both
  // times and ends there: 1 + 2 calls.
  expect(make).toHaveBeenCalledTimes(3)
})

it('yesterday\'s rows stay without a server, and it is said that nothing newer came', async () => {
  vi.setSystemTime('2024-05-30T20:00')
  appShown()
  let down = false
  const list = openPage(() => usePagedList<{ id: number }>(async page => down ? { ...answer([], false), code: -1, message: '网络连接失败' } : { rows: page === 1 ? [{ id: 1 }] : [] }))
  await list.reload()
  down = true
  for (const time of ['2024-05-30T21:00', '2024-05-31T08:00']) {
    // Runs before each visit, so the second round proves that the one at 21:00 on the same day
    // passed without a message.
    expect(runtime.showToast).not.toHaveBeenCalled()
    vi.setSystemTime(time)
    appHidden()
    appShown()
    await vi.runAllTimersAsync()
  }
  expect(list.rows.value).toHaveLength(1)
  expect(runtime.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '网络连接失败' }))
})

it('what is refused for good gives way to the reason, but not to somebody who writes', async () => {
  let refused = false
  const written = ref(false)
  const page = openPage(() => {
    // The third argument marks the layer as one that is written in, which `isWritten` reports to
    // `afterLook`.
    useLayer(() => written.value, () => {}, true)
    const record = useLoad(async () => answer('here', !refused))
    return { record, list: usePagedList<{ id: number }>(async page => refused ? answer([], false) : { rows: page === 1 ? [{ id: 1 }] : [] }) }
  })
  const shown = async () => {
    await vi.runAllTimersAsync()
    return [page.record.data.value, page.record.problem.value, page.list.rows.value.length, page.list.problem.value]
  }
  await Promise.all([page.record.load(), page.list.reload()])
  refused = true
  written.value = true
  await save(false)
  expect(await shown()).toEqual(['here', '', 1, ''])
  written.value = false
  // The look during the writing has ended without a change, so it takes another refused save to
  // start the next one.
  await save(false)
  expect(await shown()).toEqual([undefined, 'refused', 0, 'refused'])
})

it('who has scrolled on is left alone for what is only new, and finds all of it in the morning', async () => {
  vi.setSystemTime('2024-05-30T20:00')
  appShown()
  let names = ['a', 'b', 'c']
  const list = openPage(() => {
    const list = usePagedList<{ name: string }>(async page => ({ rows: names.slice(page * 2 - 2, page * 2).map(name => ({ name })) }), { id: ({ name }) => name })
    // `keep` leaves it to the list whether the rows that stand are replaced.
    onReturn(() => list.reload({ keep: true }))
    return list
  })
  await list.reload()
  await list.more()
  names = ['new', 'a', 'b']
  async function back() {
    appHidden()
    appShown()
    tell('onShow')
    await vi.runAllTimersAsync()
    return list.rows.value.map(({ name }) => name)
  }
  // On the same day the rows stay, as somebody has read on to the second page.
  expect(await back()).toEqual(['a', 'b', 'c'])
  vi.setSystemTime('2024-05-31T08:00')
  // On a new day both pages are read anew: new and a from the first, b from the second.
  expect(await back()).toEqual(['new', 'a', 'b'])
})
