import type { PracticeFile } from '@contract/taskGuide'
import { onHide } from '@dcloudio/uni-app'
import { onScopeDispose, ref } from 'vue'
import { toast } from '@/common/feedback'
import { useTimers } from '@/common/timers'
import { startRecorder } from '@/platform/recorder'
import { listen } from '@/platform/sound'

/** The voice of whoever practises. What was recorded stays until it is cleared, also when a call comes in between. */
export function useRecorder() {
  const { every } = useTimers()
  const recording = ref(false)
  /** So long it has been recording. */
  const seconds = ref(0)
  const voice = ref<PracticeFile>()

  let gone = false
  let dropped = false
  let asking = false
  let end: (() => void) | undefined
  let stopClock: (() => void) | undefined

  function rest() {
    stopClock?.()
    end = undefined
    recording.value = false
    listen(false)
  }

  async function startRecord() {
    if (asking || recording.value) return
    asking = true
    dropped = false
    let began = Date.now()
    const stop = await startRecorder({
      recorded: (url) => {
        const duration = Math.ceil((Date.now() - began) / 1000)
        rest()
        if (!dropped) voice.value = { url, duration }
      },
      failed: () => {
        rest()
        toast('录音没有成功，请重试')
      },
    })
    asking = false
    if (!stop) return
    // whoever has left meanwhile is not listened to
    if (gone) return stop()
    began = Date.now()
    end = stop
    recording.value = true
    listen(true)
    seconds.value = 0
    stopClock = every(1000, () => seconds.value++)
  }

  const endRecordFun = () => end?.()

  /** Nothing is kept of it. */
  function cancelRecord() {
    dropped = true
    endRecordFun()
    voice.value = undefined
  }

  onHide(endRecordFun)
  onScopeDispose(() => {
    gone = true
    cancelRecord()
  })

  return { recording, seconds, voice, startRecord, endRecordFun, cancelRecord }
}
