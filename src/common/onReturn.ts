import { onHide, onShow } from '@dcloudio/uni-app'
import { onScopeDispose, ref } from 'vue'
import { busy } from './feedback'
import { savesAnswered } from './req/saves'
import { today } from './today'

/** How often somebody came back from another app, or from another tab of the browser. */
export const comebacks = ref(0)

/** The framework tells a page the same when another page takes its place and when another app does: only the app knows. */
let asleep = false
let day = today.value
/** Somebody has come back to the app on another day than they left it: its pages are read anew as if they had been left, too. */
let overnight = false

uni.onAppHide(() => void (asleep = true))
uni.onAppShow(() => {
  overnight = day !== today.value
  day = today.value
  if (asleep) comebacks.value++
  asleep = false
})

/**
 * True while a page is read anew because it was left open over night ("nightly"). Whoever comes back to it has not been on another page,
 * and may be far down a list: that does not begin at its first page again, but is renewed in its place by `useLookAgain`.
 */
let nightly = false

export const isNightly = () => nightly

export function readNightly(read: () => unknown) {
  nightly = true
  try {
    return read()
  }
  finally {
    nightly = false
  }
}

let showing = false

/** Whether something is read because somebody is back on its page: nobody has tapped for it. */
export const isShowing = () => showing || nightly

export function readShown(read: () => unknown) {
  showing = true
  try {
    return read()
  }
  finally {
    showing = false
  }
}

/** Calls `read` once the saves under way have been answered: what it reads then holds them. The page shows that it waits for them. */
function onVisit(first: boolean, read: () => unknown) {
  let left = first
  let opened = !first
  let gone = false
  onHide(() => void (left ||= !asleep))
  onShow(() => {
    // who opens it has tapped for it
    const way = !left ? readNightly : opened ? readShown : (open: () => unknown) => open()
    const visits = left || overnight
    left = false
    opened = true
    if (!visits) return
    const begin = () => gone || left || way(read)
    const saving = savesAnswered()
    if (saving) void way(() => busy('', () => saving.then(begin), false))
    else begin()
  })
  onScopeDispose(() => gone = true)
}

/**
 * Calls `read` when the page is opened, and when somebody is back on it from another one. Who only was in another app
 * goes on where they were: there `useLoad` and `usePagedList` look by themselves whether anything has changed.
 */
export const onShown = (read: () => unknown) => onVisit(true, read)

/** The same without the first time; also in a control, for as long as that stands. */
export const onReturn = (back: () => unknown) => onVisit(false, back)
