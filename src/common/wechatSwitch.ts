import { ref } from 'vue'
import { isIos } from '@/platform/device'
import { get } from './req/network'
import { useTimers } from './timers'

/** In ms, between the questions until one is answered. */
const AGAIN = 3000

/** Whether WeChat is offered: on iOS the server says so. An answer that was lost does not say no, so it is asked again. */
export function useWechatSwitch() {
  const ios_is_open_wechat = ref(0)
  const { every } = useTimers()

  async function ask() {
    const { ok, lost, data } = await get('/api/mch/noLogin/appInit', {})
    if (lost) return
    stop()
    ios_is_open_wechat.value = ok ? data[0]?.ios_is_open_wechat ?? 0 : 0
  }

  let stop = () => {}

  function appInit() {
    if (!isIos()) {
      ios_is_open_wechat.value = 1
      return
    }
    stop = every(AGAIN, ask)
    void ask()
  }

  return { ios_is_open_wechat, appInit }
}
