import { getCurrentInstance, onScopeDispose, watch, type ComponentInternalInstance } from 'vue'
import { letStroke } from '@/platform/edge'
import { openedPage, standsOnTop } from '@/platform/pages'
import { rest } from '@/platform/taps'

interface Layer {
  /** None for what a browser draws beside its pages. */
  control: ComponentInternalInstance | null
  /** Whether it is shown on the page that is open: it may come up while another lies over that, and has gone before it is drawn so. */
  onTop: () => boolean
  /** A guard lets the person go on with `leave`, or back. */
  close: (leave?: () => void) => void
  /** It lies over nothing: it only stands in the way of leaving. */
  guard?: boolean
  /** Whether something is written in it. */
  written: () => boolean
}

const layers: Layer[] = []

/** What somebody fills in or taps: the layer on top of the open page, as it was opened this time, or that page. */
export const openForm = (): object | undefined => layers.filter(one => one.control && !one.guard && one.onTop()).pop() ?? openedPage()

/** While a layer is shown, the way back closes it in place of its page; a stroke from a phone's edge, which cannot, does nothing. */
export function useLayer(shown: () => boolean, close: Layer['close'], guard = false, written = () => guard) {
  const control = getCurrentInstance()
  let layer: Layer | undefined
  const drop = () => {
    if (layer) layers.splice(layers.indexOf(layer), 1)
    layer = undefined
  }
  const stroke = () => letStroke(control, !layers.some(one => one.control?.root === control?.root))
  watch(shown, (open, before) => {
    if (!guard && open !== !!before) rest()
    drop()
    if (open) layers.push(layer = { control, onTop: () => shown() && (!control || standsOnTop(control)), close, guard, written })
    if (open !== !!before) stroke()
  }, { immediate: true })
  onScopeDispose(() => {
    if (!layer) return
    drop()
    stroke()
  })
}

/** Closes the layer on top of the open page, or only asks whoever guards it before they `leave`; whether there was one. */
export function closeLayer(guards = false, leave?: () => void) {
  const open = layers.filter(one => one.onTop())
  // a guard stands below all that lies over its page
  const layer = open.filter(one => !one.guard && !guards).pop() ?? open.filter(one => one.guard).pop()
  layer?.close(leave)
  return !!layer
}

/** Whether the way back has something to close or to ask first. */
export const holdsBack = () => layers.some(one => one.onTop())

/** Whether something is written on any page, also below the open one. */
export const anyWritten = () => layers.some(one => one.written())

/** Whether something on the open page would be lost with it. */
export const isGuarded = () => layers.some(one => one.guard && one.onTop())

/** The same, or with a layer of it. */
export const isWritten = () => layers.some(one => one.written() && one.onTop())
