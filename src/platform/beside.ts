import { effectScope } from 'vue'
import { useLayer } from '@/common/layers'

interface Router {
  afterEach: (went: (to: unknown, from: unknown, failure: unknown) => void) => () => void
}

/**
 * A browser draws its dialogs and enlarged pictures beside the pages: the way back closes one before its page, and it goes when
 * another page comes. `close` is called for both; what this returns, once it has gone.
 */
export function standBeside(close: () => void) {
  const { $router } = getApp() as unknown as { $router: Router }
  const layer = effectScope(true)
  layer.run(() => useLayer(() => true, close))
  const forget = $router.afterEach((_to, _from, failure) => void (failure || close()))
  return () => {
    layer.stop()
    forget()
  }
}
