import type { PaymentAnswer } from '@contract/checkout'
import { languageType } from '@/language/pack'

export type Channel = 'wxpay' | 'alipay' | 'baidu'

/**
 * Starts the platform's own payment with what the server returned for it, and tells whether it went through.
 * A browser shows the payment's page over the app.
 */
function app_pay(channel: Channel, { url, orderInfo }: PaymentAnswer): Promise<boolean> {
  // #ifdef APP-PLUS
  return new Promise((resolve) => {
    uni.requestPayment({ provider: channel, orderInfo, success: () => resolve(true), fail: () => resolve(false) })
  })
  // #endif
  // #ifndef APP-PLUS
  void [channel, orderInfo]
  return payInFrame(`${url}?language=${languageType.value}`)
  // #endif
}

// #ifndef APP-PLUS
function payInFrame(url: string) {
  return new Promise<boolean>((resolve) => {
    const frame = document.createElement('iframe')
    frame.src = url
    frame.title = 'payment'
    frame.style.cssText = 'position:fixed;inset:0;z-index:9999;width:100%;height:100%;border:0;background:#fff'
    const end = (paid: boolean) => {
      removeEventListener('message', answered)
      removeEventListener('popstate', left)
      frame.remove()
      resolve(paid)
    }
    const answered = ({ source, data }: MessageEvent<{ paid?: boolean }>) => source === frame.contentWindow && end(data.paid === true)
    // the browser's own way back
    const left = () => end(false)
    addEventListener('message', answered)
    addEventListener('popstate', left)
    document.body.append(frame)
  })
}
// #endif

export const dorvapay = { app_pay }
