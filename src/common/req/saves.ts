import { ref } from 'vue'

/** What is waited for before anything is read. */
const underWay = new Set<Promise<unknown>>()
let begun = 0

/** How many saves were refused, ended nobody knows how, or were still under way when something was read: what is shown may be something else on the server. */
export const doubts = ref(0)

let reading = false

/** A save that belongs to what is read, such as a code that is made to be shown, leaves nothing to be read anew. */
export function whileReading<Result>(read: () => Result): Result {
  reading = true
  try {
    return read()
  }
  finally {
    reading = false
  }
}

/** Whether a save belongs to what is read. */
export const isReading = () => reading

let reads = 0

/** Something that a page shows is read from now on: it may not hold what is still being saved. */
export const noteRead = () => void reads++

/**
 * A save that takes longer holds nobody up. In a weak network many take a few seconds, and whoever looks into a list to see whether
 * they have paid must not find it as it was before.
 */
const PATIENCE = 10_000

/** Keeps an eye on a save until it is answered. */
export function watchSave<Answered extends Promise<unknown>>(save: Answered) {
  if (reading) return save
  begun++
  const before = reads
  const waiting = Promise.race([save, new Promise(resolve => setTimeout(resolve, PATIENCE))])
  underWay.add(waiting)
  void save.then((answer) => {
    if (reads !== before || (answer as { ok?: boolean } | undefined)?.ok === false) doubts.value++
  })
  void waiting.then(() => underWay.delete(waiting))
  return save
}

/** How many saves were begun since the app was started. */
export const savesBegun = () => begun

/** Completes once the saves that are under way have been answered; nothing while there are none. */
export const savesAnswered = () => underWay.size ? Promise.allSettled(underWay) : undefined

/** Calls `read` then: what it reads holds them. */
export function afterSaves<Result>(read: () => Result): Result | Promise<Result> {
  const answered = savesAnswered()
  return answered ? answered.then(read) : read()
}

/** The same for what is read while people go on: with nothing when they saved something meanwhile, which it may not hold. */
export async function betweenSaves<Result>(read: () => Promise<Result>): Promise<Result | undefined> {
  await savesAnswered()
  const before = begun
  const result = await read()
  return begun === before ? result : undefined
}
