import type { PaymentAnswer } from '@contract/checkout'
import { languageType } from '@/language/pack'
import { standBeside } from './beside'

export type Channel = 'wxpay' | 'alipay' | 'baidu'

/** How a payment ended as far as the device knows. While it is pending the money may have gone out. */
export type PaymentEnd = 'paid' | 'cancelled' | 'failed' | 'pending'

/**
 * Starts the platform's own payment with what the server returned for it, and tells how it ended.
 * A browser shows the payment's page over the app.
 */
function app_pay(channel: Channel, payment: PaymentAnswer): Promise<PaymentEnd> {
  const { url = undefined, orderInfo = payment } = typeof payment === 'string' ? {} : payment
  // #ifdef APP-PLUS
  void url
  return new Promise((resolve) => {
    uni.requestPayment({ provider: channel, orderInfo: orderInfo as string, success: () => resolve('paid'), fail: ({ errMsg }) => resolve(endOf(errMsg)) })
  })
  // #endif
  // #ifndef APP-PLUS
  void [channel, orderInfo]
  return url ? payInFrame(`${url}?language=${languageType.value}`) : Promise.resolve('failed')
  // #endif
}

// #ifdef APP-PLUS
/** WeChat Pay and Alipay say in numbers of their own that somebody has cancelled, or that they do not know yet. */
function endOf(reason: string): PaymentEnd {
  if (/:(-2|6001)\]|cancel|取消/i.test(reason)) return 'cancelled'
  return /:(8000|6004)\]/.test(reason) ? 'pending' : 'failed'
}
// #endif

// #ifndef APP-PLUS
function payInFrame(url: string) {
  return new Promise<PaymentEnd>((resolve) => {
    const frame = document.createElement('iframe')
    frame.src = url
    frame.title = 'payment'
    frame.style.cssText = 'position:fixed;top:0;left:0;z-index:9999;width:100%;height:100%;border:0;background:#fff'
    const end = (how: PaymentEnd) => {
      removeEventListener('message', answered)
      gone()
      frame.remove()
      resolve(how)
    }
    const answered = ({ source, data }: MessageEvent<{ payment: PaymentEnd }>) => source === frame.contentWindow && end(data.payment)
    const gone = standBeside(() => end('cancelled'))
    addEventListener('message', answered)
    document.body.append(frame)
  })
}
// #endif

export const dorvapay = { app_pay }
