import type { Change, Extra, Id, Nothing, RefusesInside } from './envelope'

export interface ShopperMessage {
  id: Id
  time: string
  content: string
  /** 1: not read yet. */
  type: number
}

export interface ShopperMessagesActions {
  'message/index': { fields: { page: number }, data: { total?: number, noread?: number, list: ShopperMessage[] } }
  /** Every message, also those that the list has not come to. */
  'message/ids': Extra<{ fields: Nothing, data: { ids: Id[] } }>
  /** Opening a message reads it. */
  'message/oneindex': RefusesInside<{ fields: { id: Id | string, type: number }, data: { message: { title: string, time: string, content: string }[] } }>
  'message/read_all': Change<{ fields: Nothing, data: Nothing }>
  /** `ids` is the JSON text of a list. */
  'message/del': Change<{ fields: { ids: string }, data: Nothing }>
}
