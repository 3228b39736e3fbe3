import { pack, t } from '@/language/pack'
import { askWhole } from '@/platform/dialog'
import { openedPage } from '@/platform/pages'
import { DOUBLE_TAP } from '@/platform/taps'
import { isShowing } from './onReturn'
import { owner } from './onward'

let turn = 0
let said = { title: '', at: 0, until: 0 }

/** A short message is read in a second and a half, a sentence takes longer. */
const readingTime = (title: string) => Math.min(3500, Math.max(1500, String(title).length * 90))

/**
 * Only text is shown: anything else would silence every message after it. In a browser a message that follows on another
 * one goes when that would have gone, unless it has a time of its own.
 */
export function toast(title: string, duration = readingTime(title)) {
  turn = 1 - turn
  if (!title || typeof title !== 'string') return
  said = { title, at: Date.now(), until: Date.now() + duration }
  uni.showToast({ title, icon: 'none', duration: duration + turn })
}

/** A phone takes a message away with the page that said it: "saved" is read on the next one. */
export function goOnSaying() {
  const left = said.until - Date.now()
  if (left > 0) toast(said.title, left)
}

/** A cover that comes and goes at once only flickers, so quick answers do without. */
const QUICK = 200

let covers = 0
let waiting = 0
let quiet = false

/** What is read without anybody waiting for it covers nothing. */
export function unnoticed<Result>(read: () => Result): Result {
  quiet = true
  try {
    return read()
  }
  finally {
    quiet = false
  }
}

/** Whether nobody waits for what is being read. */
export const isUnnoticed = () => quiet

/** Whether nobody has tapped for what is being read: it opens no login over something written. */
export const isUnasked = () => quiet || isShowing()

/** Whether somebody waits for something that they have tapped for. */
export const isAwaited = () => waiting > 0

/**
 * Covers the page while `work` takes its time; the cover goes whatever happens, and with whoever leaves the page. Without a `mask` they
 * can go on, or back by the page's own bar: on an iPhone there is no other way out of a payment.
 */
export async function busy<Result>(title: string, work: () => Promise<Result>, mask = true): Promise<Result> {
  if (quiet) return work()
  const { page } = owner()
  const begun = Date.now()
  const asked = Number(!isShowing())
  let covered = false

  function end() {
    clearInterval(watch)
    if (covered && --covers === 0) uni.hideLoading()
    covered = false
  }

  const watch = setInterval(() => {
    if (openedPage() !== page) return end()
    // it would take away a message that is being read; the one before the tap that this began with has been read
    if (covered || said.at > begun - DOUBLE_TAP && Date.now() < said.until) return
    covered = true
    covers++
    uni.showLoading({ title, mask })
  }, QUICK)

  waiting += asked
  try {
    return await work()
  }
  finally {
    waiting -= asked
    end()
  }
}

interface Question {
  title?: string
  yes?: string
  no?: string
  /** Of the answer that goes on. */
  color?: string
}

const texts = pack({ title: t('提示', 'Please confirm'), yes: t('确定', 'OK'), no: t('取消', 'Cancel') })

/** Answers for who is about to delete something. */
export const deleting = pack({ yes: t('删除', 'Delete') })

/** A question with two answers, in the platform's own dialog. They say what they do where "yes" alone could be mistaken. */
export function confirmed(content: string, { title = texts.title, yes = texts.yes, no = texts.no, color }: Question = {}) {
  return askWhole({ title, content, confirmText: yes, cancelText: no, confirmColor: color })
}
