import { onScopeDispose, watch } from 'vue'
import { openedPage } from '@/platform/pages'

const layers: { page: unknown, close: () => void }[] = []

/** While a layer is shown, a phone's way back closes it in place of its page. */
export function useLayer(shown: () => boolean, close: () => void) {
  const layer = { page: undefined as unknown, close }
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

/** Closes the layer on top of the open page; whether there was one. */
export function closeLayer() {
  const page = openedPage()
  const layer = layers.filter(one => one.page === page).pop()
  layer?.close()
  return !!layer
}
