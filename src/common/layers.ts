import { onScopeDispose, watch } from 'vue'
import { openedPage } from '@/platform/pages'

interface Layer {
  page: unknown
  /** A guard lets the person go on with `leave`, or back. */
  close: (leave?: () => void) => void
  /** It lies over nothing: it only stands in the way of leaving. */
  guard?: boolean
}

const layers: Layer[] = []

/** While a layer is shown, a phone's way back closes it in place of its page. */
export function useLayer(shown: () => boolean, close: Layer['close'], guard = false) {
  const layer: Layer = { page: undefined, close, guard }
  const drop = () => {
    const at = layers.indexOf(layer)
    if (at >= 0) layers.splice(at, 1)
  }
  watch(shown, (open) => {
    drop()
    if (!open) return
    layer.page = openedPage()
    layers.push(layer)
  }, { immediate: true })
  onScopeDispose(drop)
}

/** Closes the layer on top of the open page, or only asks whoever guards it before they `leave`; whether there was one. */
export function closeLayer(guards = false, leave?: () => void) {
  const page = openedPage()
  const layer = layers.filter(one => one.page === page && (one.guard || !guards)).pop()
  layer?.close(leave)
  return !!layer
}
