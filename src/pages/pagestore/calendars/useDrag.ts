import type { Appointment } from '@contract/appointments'
import { onShow } from '@dcloudio/uni-app'
import { onScopeDispose, ref, type ComponentPublicInstance, type Ref } from 'vue'
import { useTimers } from '@/common/timers'
import { placeOf } from '@/platform/place'
import { COLUMN, NAMES, nearestPlace, QUARTER, ROW, TIMES } from '@/rules/book'

/** A finger that goes less far, in px, taps. */
const TAP = 10
/** So near the edge of the book a card takes the book along, in px, and so far with every step at the very edge. */
const EDGE = 56
const STEP = 10
const FRAME = 16
/** So long after a finger its tap arrives, in ms. */
const CLICK = 100
/** Columns beside those on the screen that are drawn ahead. */
const AHEAD = 2

/** `still`: a finger is on a card, or what it did there is not answered yet. */
interface Grid { columns: () => number, rows: () => number, still: Ref<boolean> }
interface Floating { lift: (card: Appointment) => void, place: (x: number, y: number) => void, drop: () => void }

/** Brings a card to another technician and time. Only the card that is held is drawn anew while it moves. */
export function useDrag({ columns, rows, still }: Grid, take: (card: Appointment) => void, drop: (card: Appointment, column: number, row: number) => Promise<void>) {
  const floating = ref<Floating>()
  /** The card that is somewhere else for now. */
  const lifted = ref<number>()
  /** Where the book is led to. */
  const led = ref({ left: 0, top: 0 })
  const seen = { left: 0, top: 0 }
  const columnsIn = (width: number) => Math.ceil(width / COLUMN)
  let across = columnsIn(uni.getSystemInfoSync().windowWidth)
  /** The first and the last column that are drawn: those far beside the screen are not. */
  const first = ref(0)
  const final = ref(across + AHEAD)
  const isNear = (column: number) => column >= first.value && column <= final.value

  const { every, after } = useTimers()
  let held: { card: Appointment, finger: number, began: typeof seen, moved: boolean, x: number, y: number } | undefined
  let finger = { x: 0, y: 0 }
  let touched = { x: 0, y: 0 }
  let frame = { left: 0, top: 0, width: 0, height: 0 }
  let stop: (() => void) | undefined

  function tableScorll({ detail: { scrollLeft, scrollTop } }: { detail: { scrollLeft: number, scrollTop: number } }) {
    Object.assign(seen, { left: scrollLeft, top: scrollTop })
    drawNear()
    if (held?.moved) follow()
  }

  function drawNear() {
    const column = Math.floor(seen.left / COLUMN)
    const [from, to] = [column - AHEAD, column + across + AHEAD]
    // while a card is held, columns only come: its own is needed, and taking others away would cost frames
    first.value = lifted.value === undefined ? from : Math.min(first.value, from)
    final.value = lifted.value === undefined ? to : Math.max(final.value, to)
  }

  function resized({ size }: UniApp.WindowResizeResult) {
    across = columnsIn(size.windowWidth)
    drawNear()
  }
  uni.onWindowResize(resized)
  onScopeDispose(() => uni.offWindowResize(resized))

  /** The finger that holds the card, as far as an event is about it. */
  const holding = ({ changedTouches }: TouchEvent) => Array.from(changedTouches).find(({ identifier }) => identifier === held?.finger)

  function onTouchStart(card: Appointment, event: TouchEvent, book: ComponentPublicInstance | null | undefined) {
    const { identifier, clientX, clientY } = event.changedTouches[0]
    if (held && Array.from(event.touches).some(touch => touch.identifier === held?.finger && touch.identifier !== identifier)) return
    // a finger that left without a word
    if (held) putBack()
    // one move at a time: until it is answered no other card leaves its place
    if (lifted.value !== undefined) return
    still.value = true
    held = { card, finger: identifier, began: { ...seen }, moved: false, x: 0, y: 0 }
    touched = { x: clientX, y: clientY }
    void placeOf(book, '.book').then(({ left, top, width, height }) => frame = { left: left + TIMES, top: top + NAMES, width: width - TIMES, height: height - NAMES })
  }

  function onChange(event: TouchEvent) {
    const touch = holding(event)
    if (!held || !touch) return
    const [x, y] = [touch.clientX - touched.x, touch.clientY - touched.y]
    if (!held.moved) {
      if (Math.abs(x) < TAP && Math.abs(y) < TAP) return
      held.moved = true
      lifted.value = held.card.service_id
      floating.value?.lift(held.card)
      take(held.card)
      stop = every(FRAME, scrollAlong)
    }
    Object.assign(held, { x, y })
    finger = { x: touch.clientX, y: touch.clientY }
    follow()
  }

  const last = (card: Appointment) => rows() - card.time_diff / QUARTER
  const within = (value: number, most: number) => Math.min(Math.max(0, value), most)

  function target({ card, began, x, y }: NonNullable<typeof held>) {
    return {
      x: within(card.x + x + seen.left - began.left, (columns() - 1) * COLUMN),
      y: within(card.y + y + seen.top - began.top, last(card) * ROW),
    }
  }

  function follow() {
    if (!held) return
    const { x, y } = target(held)
    floating.value?.place(x, y)
  }

  /** Only a finger on its way to an edge means it; the nearer it comes, the faster the book goes. */
  function push(at: number, began: number, from: number, size: number) {
    const [before, after] = [from + EDGE - at, at - from - size + EDGE]
    if (before > 0 && at < began - TAP) return -STEP * Math.min(1, before / EDGE)
    return after > 0 && at > began + TAP ? STEP * Math.min(1, after / EDGE) : 0
  }

  function scrollAlong() {
    const x = columns() > 1 ? push(finger.x, touched.x, frame.left, frame.width) : 0
    const y = push(finger.y, touched.y, frame.top, frame.height)
    if (x || y) led.value = { left: Math.max(0, seen.left + x), top: Math.max(0, seen.top + y) }
  }

  function putBack() {
    stop?.()
    held = undefined
    floating.value?.drop()
    lifted.value = undefined
    after(CLICK, () => still.value = !!held)
  }

  /** A call took the finger away: the card is where it was. */
  const onTouchCancel = (event: TouchEvent) => void (holding(event) && putBack())
  // not every phone says so
  onShow(() => held && putBack())

  async function onTouchEnd(event: TouchEvent) {
    const done = held
    if (!done || !holding(event)) return
    stop?.()
    held = undefined
    if (done.moved) {
      const { x, y } = target(done)
      const [column, row] = [nearestPlace(x, COLUMN, columns()), nearestPlace(y, ROW, last(done.card) + 1)]
      floating.value?.place(column * COLUMN, row * ROW)
      await drop(done.card, column, row)
    }
    putBack()
  }

  return { floating, lifted, led, seen, isNear, tableScorll, onTouchStart, onChange, onTouchEnd, onTouchCancel }
}
