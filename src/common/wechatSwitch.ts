import { ref } from 'vue'
import { isIos } from '@/platform/device'
import { onTry } from './lookAgain'
import { get } from './req/network'
import { useTimers } from './timers'

/** In ms, when it is asked again while no answer has come. After that a connection that is back says so. */
const AGAIN = [3000, 10_000]

/** Whether WeChat is offered: on iOS the server says so. An answer that was lost does not say no. */
export function useWechatSwitch() {
  const ios_is_open_wechat = ref(0)
  const { after } = useTimers()
  let known = !isIos()

  async function ask() {
    if (known) return
    const { ok, lost, data } = await get('/api/mch/noLogin/appInit', {})
    if (lost) return
    known = true
    ios_is_open_wechat.value = ok ? data[0]?.ios_is_open_wechat ?? 0 : 0
  }

  function appInit() {
    if (known) ios_is_open_wechat.value = 1
    void ask()
    for (const pause of AGAIN) after(pause, ask)
  }

  onTry(ask)

  return { ios_is_open_wechat, appInit }
}
