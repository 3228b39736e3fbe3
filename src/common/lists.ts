import { computed, ref, shallowReactive, type Ref } from 'vue'

/** Of several calls under way only the newest one answers; the others come back empty. */
export function latest<Args extends unknown[], Result>(request: (...args: Args) => Promise<Result>) {
  let newest = 0
  return async (...args: Args): Promise<Result | undefined> => {
    const call = ++newest
    const result = await request(...args)
    return call === newest ? result : undefined
  }
}

export interface ListPage<Row> {
  rows: Row[]
  /** How many rows there are in all, where the server says so. */
  count?: number
}

interface ListOptions<Row> {
  /** Number of the first page. */
  first?: number
  size?: number
  /** What tells two rows apart, so that a row which moved to the next page is not shown twice. */
  id?: (row: Row) => unknown
}

/**
 * A list that grows when its end is reached. `load` fetches one page, or nothing when that failed:
 * the same page is then asked again. Changing a filter means changing what `load` reads, then `reload`.
 */
export function usePagedList<Row extends object>(
  load: (page: number) => Promise<ListPage<Row> | undefined>,
  { first = 1, size = 10, id }: ListOptions<Row> = {},
) {
  const rows = ref([]) as Ref<Row[]>
  const count = ref<number>()
  const state = shallowReactive({ loading: false, ended: false, failed: false, loaded: false })
  let next = first
  let newest = 0

  async function ask(page: number, replace: boolean) {
    const call = ++newest
    state.loading = true
    state.failed = false
    const answer = await load(page)
    if (call !== newest) return
    state.loading = false
    state.loaded = true
    if (!answer) {
      state.failed = true
      return
    }
    // rows went away meanwhile: these would not follow on what is left
    if (!replace && page !== next) return more()
    const before = replace ? [] : rows.value
    const known = new Set(id && before.map(id))
    const fresh = id ? answer.rows.filter(row => !known.has(id(row))) : answer.rows
    if (replace) rows.value = [...fresh]
    else rows.value.push(...fresh)
    next = page + 1
    count.value = answer.count
    state.ended = answer.rows.length === 0
      || (answer.count === undefined ? answer.rows.length < size : rows.value.length >= answer.count)
  }

  /** From the first page. With `keep` the rows stay until the new ones are there. */
  async function reload({ keep = false } = {}) {
    if (!keep) rows.value = []
    state.ended = false
    next = first
    await ask(first, true)
  }

  async function more() {
    if (state.loading || state.ended) return
    await ask(next, next === first)
  }

  /** Reads one row anew and leaves the others, and the reader's place among them, as they are. */
  async function renew(row: Row) {
    const place = () => rows.value.findIndex(one => id?.(one) === id?.(row))
    const answer = await load(first + Math.floor(place() / size))
    const fresh = answer?.rows.find(one => id?.(one) === id?.(row))
    if (fresh && place() >= 0) rows.value[place()] = fresh
    else await reload({ keep: true })
  }

  /** Rows that are gone on the server too; the page that moved up is asked again. */
  function remove(gone: (row: Row) => boolean) {
    rows.value = rows.value.filter(row => !gone(row))
    next = Math.min(next, first + Math.floor(rows.value.length / size))
    if (count.value !== undefined) count.value--
  }

  /** Shows only the first rows, as before the list grew. */
  function cut(length: number) {
    if (rows.value.length <= length) return
    rows.value = rows.value.slice(0, length)
    next = first + Math.floor(length / size)
    state.ended = false
  }

  /** For the list's footer: 0 more can come, 1 loading, 2 that was all, 3 the last try failed. */
  const loadingType = computed(() => state.loading ? 1 : state.ended ? 2 : state.failed ? 3 : 0)
  const empty = computed(() => state.loaded && !state.loading && !state.failed && rows.value.length === 0)

  return { rows, count, state, loadingType, empty, reload, more, renew, remove, cut }
}
