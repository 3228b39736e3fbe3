import { onShow } from '@dcloudio/uni-app'
import { watch } from 'vue'
import { openedPage } from './pages'

/** A phone's clock and battery stand in the page's own top: in black, or in white where that is dark. */
export function useStatusText(white: () => boolean) {
  let own: unknown

  function colour() {
    // #ifdef APP-PLUS
    void uni.setNavigationBarColor({ frontColor: white() ? '#ffffff' : '#000000', backgroundColor: '#ffffff' })
    // #endif
  }

  onShow(() => {
    own = openedPage()
    colour()
  })
  watch(white, () => own === openedPage() && colour())
}
