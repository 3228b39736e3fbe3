import type { Id } from '@contract/envelope'
import type { AttrGroup, MerchantProduct, SkuRow } from '@contract/merchandise'
import { isAmount, isCount } from './products'

/**
 * What a product varies in, and its sizes: one for each choice of the values. Carts, orders and promotions know each size
 * by its id, so it outlives all that comes and goes around it.
 */
export interface Sizes { attr_group: AttrGroup[], attr_arr: SkuRow[] }

/** The prices and the stock in a product's form are those of its first size. */
export type FirstSize = Pick<MerchantProduct, 'costM' | 'oldM' | 'sellM' | 'stock'>

/** Most sizes that one product comes in. */
export const MOST_SIZES = 500

/** The values of one size are joined by commas: one that was typed is written full-width. */
export const fullWidth = (text: string) => text.trim().replace(/,/g, '，')

export const valuesOf = ({ attr_list }: Pick<SkuRow, 'attr_list'>) => attr_list.map(({ attr_name }) => attr_name)
const namesOf = (groups: AttrGroup[]) => groups.map(({ attr_group_name }) => attr_group_name)

/** Names a size by its values, in whatever order its attributes stand. */
export const sizeSign = (names: string[], values: string[]) => values.map((value, at) => JSON.stringify([names[at], value])).sort().join()

/** One value of each attribute that has any, in all ways. */
export function choicesOf(groups: AttrGroup[]) {
  const used = groups.filter(({ attr_list }) => attr_list.length)
  if (!used.length) return []
  return used.reduce<string[][]>((all, group) => all.flatMap(values => valuesOf(group).map(value => [...values, value])), [[]])
}

/** The sizes with all that they cost. The first one costs what the form says, and so does a new one until a price is typed there. */
export function priced(rows: SkuRow[], { costM, oldM, sellM, stock }: FirstSize): SkuRow[] {
  return rows.map((row, at) => {
    if (!at) return { ...row, cbj: costM, yj: oldM, sj: sellM, kucun: stock }
    return row.id ? row : { ...row, cbj: row.cbj || costM, yj: row.yj || oldM, sj: row.sj || sellM }
  })
}

/** What is filled in of each size: cost, original and selling price, and the stock. */
export const SIZE_FIELDS = ['cbj', 'yj', 'sj', 'kucun'] as const
export type SizeField = typeof SIZE_FIELDS[number]

/** Whether a field can be saved as it is. A new size may leave its prices to the first. */
export function isFilled(row: SkuRow, name: SizeField) {
  if (name === 'kucun') return isCount(row.kucun)
  return !row.id && !row[name] || isAmount(row[name])
}

/** The place in `before` of each attribute; -1 for a new one. One that has values of an attribute that went is that one, renamed. */
function placesIn(before: AttrGroup[], groups: AttrGroup[]) {
  const names = namesOf(before)
  const places = groups.map(({ attr_group_name }) => names.indexOf(attr_group_name))
  before.forEach((gone, place) => {
    if (places.includes(place)) return
    const values = valuesOf(gone)
    const renamed = groups.findIndex((group, at) => places[at] < 0 && valuesOf(group).some(value => values.includes(value)))
    if (renamed >= 0) places[renamed] = place
  })
  return places
}

/** The size that each new choice goes on from. Where several become one, that is the first of them; where one becomes several, it `stays` at the first. */
function carriedOn({ attr_group, attr_arr }: Sizes, groups: AttrGroup[]) {
  const places = placesIn(attr_group, groups)
  const sizes = new Map<string, SkuRow>()
  for (const row of attr_arr) {
    const values = valuesOf(row)
    const shared = places.flatMap(place => place < 0 ? [] : values[place]).join()
    if (!sizes.has(shared)) sizes.set(shared, row)
  }
  const settled = new Set<string>()
  const from = choicesOf(groups).map((values) => {
    const shared = values.filter((_, at) => places[at] >= 0).join()
    const size = sizes.get(shared)
    const stays = !settled.has(shared)
    settled.add(shared)
    return size ? [{ size, stays }] : []
  })
  return { from, whole: attr_group.every((_, place) => places.includes(place)) }
}

/** A new size that costs what the first one does. */
const NOTHING = { cbj: '', yj: '', sj: '' }
const isSame = (one: SkuRow, other?: SkuRow) => one === other || !!one.id && one.id === other?.id

/**
 * Keeps a product's sizes while its attributes and values come and go: each has its id, prices, stock and picture for as
 * long as there is a choice that it stands for, and finds them again when that comes back. A new size has the prices of
 * the one that it came from, and none of its own where it costs what the first one does; its stock is typed.
 *
 * `saved` are the sizes as the server has them, `opened` those to go on from. What this returns takes what the product
 * varies in from now on, and its sizes as they were filled in until now.
 */
export function keepSizes(saved: Sizes, opened: Sizes) {
  /** What was filled in last: for a saved size by its id, for a new one by its values. */
  const filled = new Map<Id | string, SkuRow>()
  let present = opened.attr_group
  /** The sizes before the product varied in something else. */
  let before = opened

  const keyOf = (names: string[], row: SkuRow) => row.id || sizeSign(names, valuesOf(row))
  function latest({ attr_group, attr_arr }: Sizes): Sizes {
    const names = namesOf(attr_group)
    return { attr_group, attr_arr: attr_arr.map(row => ({ ...filled.get(keyOf(names, row)) ?? row, attr_list: row.attr_list })) }
  }

  function remember(rows: SkuRow[]) {
    const names = namesOf(present)
    for (const row of rows) filled.set(keyOf(names, row), { ...row })
  }
  remember(opened.attr_arr)

  return (attr_group: AttrGroup[], rows: SkuRow[]) => {
    remember(rows)
    if (rows.length && namesOf(present).join() !== namesOf(attr_group).join()) before = { attr_group: present, attr_arr: [...rows] }
    present = attr_group

    const [known, last] = [saved, before].map(table => carriedOn(latest(table), attr_group))
    const taken = new Set<Id>()
    let first: SkuRow | undefined

    const attr_arr = choicesOf(attr_group).map((values, at): SkuRow => {
      const attr_list = values.map(attr_name => ({ attr_name }))
      // an attribute that went has left the sizes that stood there last
      const from = (known.whole ? [known, last] : [last, known]).flatMap(table => table.from[at])
      const own = from.find(({ size, stays }) => stays && !(size.id && taken.has(size.id)))?.size
      if (own?.id) taken.add(own.id)
      if (!at) first = own
      if (own) return { ...own, attr_list }
      const [source] = [last, known].flatMap(table => table.from[at].map(({ size }) => size))
      const { cbj, yj, sj } = !source || isSame(source, first) ? NOTHING : source
      return { attr_list, cbj, yj, sj, kucun: '', img: '' }
    })
    return latest({ attr_group, attr_arr }).attr_arr
  }
}
