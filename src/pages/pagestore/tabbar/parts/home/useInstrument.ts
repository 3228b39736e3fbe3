import type { InstrumentsApi, ScannedRecord } from '@contract/instruments'
import { ref } from 'vue'
import { toast } from '@/common/feedback'
import { settled } from '@/common/req/answer'
import { SUCCESS } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { settings } from '@/common/settings'
import { useSubmit } from '@/common/submits'
import { scannedRecord } from '@/rules/scans'

type Start = InstrumentsApi['/api/instrument/send/appScanQrCode']

/** Starts the instrument whose code was scanned: once, however often the button is tapped. */
export function useInstrument() {
  const scanned = ref('')
  const taps = ref(0)
  /** The whole last answer, for whoever looks into a fault on the spot. */
  const response = ref('')
  let record: ScannedRecord = {}

  /** Takes over the scanned text; tells whether it is an instrument's. */
  function read(text: string) {
    const found = scannedRecord(text)
    scanned.value = text
    record = { ...found }
    return !!found
  }

  function send(data: Start['fields']) {
    return settled<never>(new Promise((resolve, reject) => {
      uni.request({
        url: `${settings.instruments}/api/instrument/send/appScanQrCode`,
        method: 'POST',
        data,
        success(answer) {
          response.value = JSON.stringify(answer)
          resolve(answer as typeof answer & { data: Start['answer'] & { message: string, data: never } })
        },
        fail: reject,
      })
    }), SUCCESS)
  }

  const { submit, pending } = useSubmit(async () => {
    const answer: Start['answer'] & { ok: boolean, message: string } = await send({ data: { ...record, appType: 'QOLA' }, status: 1 })
    if (!answer.ok) {
      toast(answer.error || answer.message)
      return false
    }
    uni.showToast({ title: '请求成功', icon: 'success' })
    return true
  }, goBack, 1500)

  function start() {
    taps.value++
    void submit()
  }

  return { read, start, scanned, pending, taps, response }
}
