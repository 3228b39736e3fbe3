/*
 * Drives `useFilterBar` without a component: the tests call what it returns and read the emitted
 * events. Choices are places in a submenu, and `confirm` turns them into values. A menu has to be
 * opened with `toggle` first, because opening replaces both marks and range with what was last
 * confirmed.
 */
import type { FilterGroup, FilterMenu } from '@contract/customers'
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { useFilterBar, type Selected } from './useFilterBar'

const groups: FilterGroup[] = [
  { id: 'time', name: '时间范围', submenu: [{ name: '今天', value: 'today' }, { name: '自定义', value: 'diy' }] },
  { id: 'type', name: '排序方式', submenu: [{ name: '时间', value: 1 }, { name: '金额', value: 2 }] },
]

function bar(defaultSelected: Selected = []) {
  // Reactive, so that a later assignment to a prop reaches the watcher in `useFilterBar`.
  const props = reactive({ filterData: [{ name: '筛选', type: 'radio', submenu: groups }] as FilterMenu[], defaultSelected })
  const emit = vi.fn()
  return { props, emit, ...useFilterBar(props, emit) }
}

it('a selection names places, and marks count once they are confirmed', () => {
  const { emit, toggle, mark, confirm } = bar([[[null], [1]]])
  toggle(0)
  mark(0, 0)
  // Closing and reopening copies the confirmed places again, so the mark on 'today' is lost while
  // place 1 of the second group still gives 2.
  toggle(0)
  toggle(0)
  confirm(groups)
  expect(emit).toHaveBeenLastCalledWith('confirm', { arr: ['time', 'type'], value: ['', 2] })
  toggle(0)
  mark(0, 0)
  // Place 1 is already marked here, so this tap takes it back and the value becomes ''.
  mark(1, 1)
  confirm(groups)
  expect(emit).toHaveBeenLastCalledWith('confirm', { arr: ['time', 'type'], value: ['today', ''] })
})

it('emptied, it applies that at once, and a span of days is dropped', () => {
  const { emit, toggle, mark, range, confirm, clear } = bar()
  toggle(0)
  range.value = { startTime: '2024-05-01', endTime: '2024-05-09' }
  mark(0, 1)
  confirm(groups)
  expect(emit).toHaveBeenLastCalledWith('confirm', { arr: ['time', 'type'], value: ['diy', ''], startTime: '2024-05-01', endTime: '2024-05-09' })
  emit.mockClear()
  toggle(0)
  clear(groups)
  // 'cancleTime' comes only because a span had been confirmed, and it precedes the choice, which
  // no longer carries dates.
  expect(emit.mock.calls).toEqual([['clear'], ['cancleTime'], ['confirm', { arr: ['time', 'type'], value: ['', ''] }]])
})

it('later menus and selections take the place of earlier ones; the end of a tree is its choice', () => {
  const { props, emit, marks, toggle, enter } = bar([[[0]]])
  toggle(0)
  props.defaultSelected = [[[1]]]
  // The watcher runs in a microtask queued by the assignment above, so the marks are read one
  // microtask later. The promise is returned so that the test waits for these checks.
  return Promise.resolve().then(() => {
    expect(marks.value).toEqual([1])
    enter('区域', [0], { name: '杭州', submenu: [{ name: '西湖' }] })
    expect(emit).not.toHaveBeenCalled()
    enter('区域', [0, 0], { name: '西湖' })
    expect(emit).toHaveBeenCalledWith('confirm', { arr: ['区域'], value: ['西湖'] })
  })
})
