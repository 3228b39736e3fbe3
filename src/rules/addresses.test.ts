/*
 * Checks for which fault an address is refused, and that one split into region and street joins to
 * the same text again.
 */
import { expect, it } from 'vitest'
import { addressFault, addressParts, wholeAddress } from './addresses'

const good = { user_name: '林知夏_A1', mobile: '13800138000', place: '浙江省-杭州市-西湖区', address: '文三路 268 号' }

// Each row after the first spoils one field, so the fault comes from that alone: ten digits
// instead of eleven give 'telephone'.
it.each([
  [{}, undefined],
  [{ address: '  ' }, 'complete_info'],
  [{ user_name: '林 知夏' }, 'Receiving_verification'],
  [{ user_name: '知夏🌸' }, 'Receiving_verification'],
  [{ mobile: '1380013800' }, 'telephone'],
])('%o', (fields, fault) => expect(addressFault({ ...good, ...fields })).toBe(fault))

// A region needs a hyphen between Chinese characters at the start; the one in '3-501' makes none.
it.each([
  ['浙江省-杭州市-西湖区 文三路 268 号', '浙江省-杭州市-西湖区', '文三路 268 号'],
  ['浙江省-杭州市-西湖区', '浙江省-杭州市-西湖区', ''],
  ['文三路 268 号 3-501', '', '文三路 268 号 3-501'],
  ['', '', ''],
])('the address %s has a region and a street', (address, region, street) => {
  expect(addressParts(address)).toEqual({ region, street })
  expect(wholeAddress(region, street)).toBe(address)
})
