/*
 * Gives the app's payment a stubbed `uni` that answers at once, and checks how its answer is read
 * and what reaches the platform as `orderInfo`.
 */
import { expect, it, vi } from 'vitest'
import { dorvapay } from './payment'

it.each([
  ['success', '', 'paid'],
  ['fail', 'requestPayment:fail [payment微信:-2]User cancelled', 'cancelled'],
  ['fail', 'requestPayment:fail [payment支付宝:6001]用户中途取消', 'cancelled'],
  ['fail', 'requestPayment:fail [payment支付宝:8000]正在处理中', 'pending'],
  ['fail', 'requestPayment:fail service not found', 'failed'],
] as const)('the platform is given the server\'s parameters, and its %s "%s" means %s', async (outcome, errMsg, end) => {
  // the row's first word picks which callback is called
  const requestPayment = vi.fn(options => options[outcome]({ errMsg }))
  vi.stubGlobal('uni', { requestPayment })
  expect(await dorvapay.app_pay('alipay', { url: 'http://server/pay', orderInfo: 'signed' })).toBe(end)
  expect(requestPayment).toHaveBeenCalledWith(expect.objectContaining({ provider: 'alipay', orderInfo: 'signed' }))
  // a string has no fields to take apart, so it goes through whole
  await dorvapay.app_pay('alipay', 'signed')
  expect(requestPayment).toHaveBeenLastCalledWith(expect.objectContaining({ orderInfo: 'signed' }))
  // with no `orderInfo` inside, the object itself is the order
  await dorvapay.app_pay('wxpay', { prepayid: 'wx1' })
  expect(requestPayment).toHaveBeenLastCalledWith(expect.objectContaining({ provider: 'wxpay', orderInfo: { prepayid: 'wx1' } }))
})
