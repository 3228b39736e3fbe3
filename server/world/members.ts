import type { Person } from './people'

/** Somebody at a merchant: what they do there stays there when they join another one. */
export type Member = Pick<Person, 'id' | 'mch_id'>

/** Tells the records of a member's work here from those of everybody else, and from the same person's at other merchants. */
export const workOf = ({ id, mch_id }: Member) => (record: { user_id: number, mch_id: number }) => record.user_id === id && record.mch_id === mch_id

/** Names a member where a record is found by that alone. */
export const memberKey = ({ id, mch_id }: Member) => `${mch_id} ${id}`
