const underWay = new Set<Promise<unknown>>()

/** Keeps an eye on a save until it is answered. */
export function watchSave<Answered extends Promise<unknown>>(save: Answered) {
  underWay.add(save)
  void save.finally(() => underWay.delete(save))
  return save
}

export const isSaving = () => underWay.size > 0

/** A save that hangs on a lost connection holds nobody up for longer. */
const PATIENCE = 10_000

/** Calls `read` once the saves that are under way have been answered: what it reads then holds them. */
export function afterSaves<Result>(read: () => Result): Result | Promise<Result> {
  if (!underWay.size) return read()
  return Promise.race([Promise.allSettled(underWay), new Promise(resolve => setTimeout(resolve, PATIENCE))]).then(read)
}
