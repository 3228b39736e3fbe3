const underWay = new Set<Promise<unknown>>()

/** Keeps an eye on a save until it is answered. */
export function watchSave<Answered extends Promise<unknown>>(save: Answered) {
  underWay.add(save)
  void save.finally(() => underWay.delete(save))
  return save
}

/** Calls `read` once the saves that are under way have been answered: what it reads then holds them. */
export function afterSaves<Result>(read: () => Result): Result | Promise<Result> {
  return underWay.size ? Promise.allSettled(underWay).then(read) : read()
}
