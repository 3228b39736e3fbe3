import { ref } from 'vue'

const underWay = new Set<Promise<unknown>>()
let begun = 0

/** How many saves were refused, or ended nobody knows how: what is shown may be something else on the server. */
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

/** Keeps an eye on a save until it is answered. */
export function watchSave<Answered extends Promise<unknown>>(save: Answered) {
  if (reading) return save
  begun++
  underWay.add(save)
  void save.then((answer) => {
    if ((answer as { ok?: boolean } | undefined)?.ok === false) doubts.value++
  }).finally(() => underWay.delete(save))
  return save
}

/** How many saves were begun since the app was started. */
export const savesBegun = () => begun

/** A save that hangs on a lost connection holds nobody up for longer. */
const PATIENCE = 10_000

/** Calls `read` once the saves that are under way have been answered: what it reads then holds them. */
export function afterSaves<Result>(read: () => Result): Result | Promise<Result> {
  if (!underWay.size) return read()
  return Promise.race([Promise.allSettled(underWay), new Promise(resolve => setTimeout(resolve, PATIENCE))]).then(read)
}

/** The same for what is read while people go on: with nothing when they saved something meanwhile, which it may not hold. */
export async function betweenSaves<Result>(read: () => Promise<Result>): Promise<Result | undefined> {
  await afterSaves(() => {})
  const before = begun
  const result = await read()
  return begun === before ? result : undefined
}
