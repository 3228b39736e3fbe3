import type { PaymentAnswer } from '@contract/checkout'

export type Channel = 'wxpay' | 'alipay'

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
  return payInFrame(url)
  // #endif
}

// #ifndef APP-PLUS
function payInFrame(url: string) {
  return new Promise<boolean>((resolve) => {
    const frame = document.createElement('iframe')
    frame.src = url
    frame.title = '支付'
    frame.style.cssText = 'position:fixed;inset:0;z-index:9999;width:100%;height:100%;border:0;background:#fff'
    const end = ({ source, data }: MessageEvent<{ paid?: boolean }>) => {
      if (source !== frame.contentWindow) return
      removeEventListener('message', end)
      frame.remove()
      resolve(data.paid === true)
    }
    addEventListener('message', end)
    document.body.append(frame)
  })
}
// #endif

export const dorvapay = { app_pay }
