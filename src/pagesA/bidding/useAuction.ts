import { onHide, onShow } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { useLoad } from '@/common/loads'
import { onShown } from '@/common/onReturn'
import { act } from '@/common/req/action'
import { useTimers } from '@/common/timers'

/** Others bid meanwhile: so often, in ms, a running auction is looked at again. */
const LOOK = 5000

/** One auction as it stands. For pages. */
export function useAuction() {
  const id = ref(0)
  const ask = () => act('auction/detail', { id: id.value })
  const record = useLoad(ask)
  const { data: answer, load } = record

  let seen = false
  onShow(() => void (seen = true))
  onHide(() => void (seen = false))
  onShown(load)

  /** Nobody has asked for it: a lost connection is not told. */
  async function look() {
    const before = answer.value
    if (!seen || !before || before.from_mark > 1) return
    const now = await ask()
    if (now.ok && answer.value === before) answer.value = now.data
  }
  useTimers().every(LOOK, look)

  return { id, record, answer, load }
}
