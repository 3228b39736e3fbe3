import { expect, it, vi } from 'vitest'
import { dorvapay } from './payment'

it.each([['success', true], ['fail', false]] as const)('the platform is given the server\'s parameters, and its %s is the answer', async (outcome, paid) => {
  const requestPayment = vi.fn(options => options[outcome]())
  vi.stubGlobal('uni', { requestPayment })
  expect(await dorvapay.app_pay('alipay', { url: 'http://server/pay', orderInfo: 'signed' })).toBe(paid)
  expect(requestPayment).toHaveBeenCalledWith(expect.objectContaining({ provider: 'alipay', orderInfo: 'signed' }))
})
