/*
 * Checks that only a JSON object gives a record; numbers, null, arrays and unreadable text give
 * undefined.
 */
import { expect, it } from 'vitest'
import { scannedRecord } from './scans'

it.each([
  ['{"sn":"QH-1001"}', { sn: 'QH-1001' }],
  ['6901234567892', undefined],
  ['null', undefined],
  ['["QH-1001"]', undefined],
  ['https://example.com', undefined],
])('%s', (text, record) => expect(scannedRecord(text)).toEqual(record))
