import { toast } from '@/common/feedback'
import { requestPermissions } from './permissions'

interface Hearer {
  /** Where the recording lies, however it has come to its end. */
  recorded: (file: string) => void
  failed: () => void
}

/** iPhones play this one. Some browsers can't write it. */
const PLAYED = 'audio/mp4;codecs=mp4a.40.2'

/** Ten minutes, in ms: a phone would end after one. */
const LONGEST = 600_000

/** Records with the microphone. Completes with the way to end it, or with nothing where no microphone may be used: that has been said. */
export async function startRecorder({ recorded, failed }: Hearer): Promise<(() => void) | undefined> {
  // #ifdef APP-PLUS
  if (!await requestPermissions('RECORD_AUDIO')) return undefined
  const recorder = uni.getRecorderManager()
  let on = true
  recorder.onStop(({ tempFilePath }: { tempFilePath: string }) => {
    on = false
    recorded(tempFilePath)
  })
  recorder.onError(() => {
    if (!on) return
    on = false
    // the framework takes it for running until then
    recorder.stop()
    failed()
  })
  recorder.start({ duration: LONGEST, format: 'mp3' })
  return () => recorder.stop()
  // #endif
  // #ifndef APP-PLUS
  void [requestPermissions, LONGEST]
  try {
    const sound = await navigator.mediaDevices.getUserMedia({ audio: true })
    const recorder = new MediaRecorder(sound, MediaRecorder.isTypeSupported(PLAYED) ? { mimeType: PLAYED } : {})
    const parts: Blob[] = []
    recorder.ondataavailable = ({ data }) => parts.push(data)
    recorder.onerror = failed
    recorder.onstop = () => {
      for (const track of sound.getTracks()) track.stop()
      recorded(URL.createObjectURL(new Blob(parts, { type: recorder.mimeType })))
    }
    recorder.start()
    return () => recorder.state !== 'inactive' && recorder.stop()
  }
  catch {
    toast('没有可用的麦克风，请在设置中允许使用')
    return undefined
  }
  // #endif
}
