import type { FilterBranch, FilterGroup, FilterMenu } from '@contract/customers'
import { ref, watch } from 'vue'

/** Of each menu, for each of its groups or the levels of its tree, a list with the place of what is chosen. */
export type Selected = (number | null | undefined)[][][]

/** A span of days that was entered by hand. */
export interface DayRange { startTime: string, endTime: string }

/** What was chosen in a menu: its groups and their values in the same order, empty where nothing is. */
export interface FilterChoice extends Partial<DayRange> { arr: string[], value: (string | number)[] }

interface Bar {
  filterData?: FilterMenu[]
  defaultSelected?: Selected
}

interface Emit {
  (event: 'confirm', choice: FilterChoice): void
  (event: 'clear'): void
  (event: 'cancleTime'): void
}

/** This option stands for a span of days. */
export const CUSTOM = 'diy'

/** Which menu is open, and what is marked in it. Marks count once they are confirmed. */
export function useFilterBar(bar: Bar, emit: Emit) {
  const open = ref<number>()
  const marks = ref<(number | undefined)[]>([])
  const range = ref<DayRange>()
  let confirmed: (number | undefined)[][] = []
  let confirmedRange: DayRange | undefined

  function show(menu: number) {
    open.value = menu
    marks.value = [...confirmed[menu] ?? []]
    range.value = confirmedRange
  }

  watch(() => [bar.filterData, bar.defaultSelected], () => {
    confirmed = (bar.defaultSelected ?? []).map(groups => groups.map(([place]) => place ?? undefined))
    if (open.value !== undefined) show(open.value)
  }, { immediate: true })

  const close = () => open.value = undefined
  const toggle = (menu: number) => open.value === menu ? close() : show(menu)

  function apply(choice: FilterChoice) {
    if (open.value !== undefined) confirmed[open.value] = marks.value
    close()
    emit('confirm', choice)
  }

  /** Another tap takes a choice back. */
  function mark(group: number, place: number) {
    marks.value[group] = marks.value[group] === place ? undefined : place
  }

  function confirm(groups: FilterGroup[]) {
    const value = groups.map(({ submenu }, group) => submenu[marks.value[group] ?? -1]?.value ?? '')
    const custom = value.includes(CUSTOM) ? range.value : undefined
    if (confirmedRange && !custom) emit('cancleTime')
    confirmedRange = custom
    apply({ arr: groups.map(({ id }) => id), value, ...custom })
  }

  /** Empties the menu and applies that at once, so that it says what the page shows. */
  function clear(groups: FilterGroup[]) {
    marks.value = []
    emit('clear')
    confirm(groups)
  }

  /** Goes down a tree; what has nothing below it is the choice. */
  function enter(menu: string, path: number[], { name, submenu }: FilterBranch) {
    marks.value = path
    if (!submenu?.length) apply({ arr: [menu], value: [name] })
  }

  return { open, marks, range, toggle, close, mark, confirm, clear, enter }
}
