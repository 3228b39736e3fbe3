/*
 * Checks how user_id and customer_id narrow the communication list together, asking through the
 * served API as a logged-in colleague.
 */
import type { CommunicationRecord } from '../../contract/records'
import { expect, it } from 'vitest'
import { serve } from '../calls'

const { world, person, tokenOf, ask } = serve()
const token = tokenOf('林知夏')
const author = person('陈小满')
const [hers, other] = world.customers

it('a customer\'s log that is narrowed to a colleague says nothing of other customers', async () => {
  const [record] = world.records
  // Two customers times two authors give ids 1 to 4: customer at 0 gets 1 and 2, customer at 1
  // gets 3 and 4. The first author of each pair therefore has 1 and 3.
  world.records = [hers, other].flatMap(({ id: customer }, at) => [author.id, person('苏禾').id].map((user_id, nth) => ({ ...record, id: at * 2 + nth + 1, customer, user_id, mch_id: 1, store_id: 11 })))
  const read = async (fields: object) => (await ask(token, '/api/mch/customer/getCommunicationList', { page: 1, limit: 10, type: 0, is_best: false, ...fields })).data as CommunicationRecord[]
  // user_id holds a customer's id here, which the list accepts as well as an author's.
  expect((await read({ user_id: hers.id, customer_id: hers.id })).map(({ id }) => id)).toEqual([1, 2])
  expect((await read({ user_id: author.id, customer_id: hers.id })).map(({ id }) => id)).toEqual([1])
  expect((await read({ user_id: author.id })).map(({ id }) => id)).toEqual([1, 3])
})
