/*
 * Lists a shopper's messages, marks them as read and deletes them. Every handler starts from
 * shopperMessagesOf, so ids are matched only among the messages it returns for the session.
 */
import type { ShopperMessagesActions } from '../../contract/shopperMessages'
import { timeText } from '../../src/rules/dates'
import { num, pageOf, refuse, type Answers } from '../answers'
import { shopperMessagesOf } from '../rules/shopperMessages'

/**
 * Accepts a single id or a list as JSON text: "5" gives 5 alone, and "[5,6]" is flattened to 5 and
 * 6. Text that cannot be parsed gives an empty list, so nothing is deleted.
 */
function idsOf(text: unknown): number[] {
  try {
    return [JSON.parse(String(text))].flat().map(Number)
  }
  catch {
    return []
  }
}

export const shopperMessages: Answers<ShopperMessagesActions> = {
  'message/index': ({ page }, session) => {
    const own = shopperMessagesOf(session)
    return {
      total: own.length,
      noread: own.filter(({ read }) => !read).length,
      list: pageOf(own, page, 10).map(({ id, content, read, created }) => ({ id, content, time: timeText(created), type: read ? 0 : 1 })),
    }
  },

  'message/ids': (_, session) => ({ ids: shopperMessagesOf(session).map(({ id }) => id) }),

  'message/oneindex': ({ id }, session) => {
    const message = shopperMessagesOf(session).find(one => one.id === num(id)) ?? refuse('消息已删除')
    // Opening a message is what marks it as read; listing it does not.
    message.read = true
    return { message: [{ title: message.title, time: timeText(message.created), content: message.content }] }
  },

  'message/read_all': (_, session) => {
    for (const message of shopperMessagesOf(session)) message.read = true
    return {}
  },

  'message/del': ({ ids }, session) => {
    const gone = idsOf(ids)
    const own = shopperMessagesOf(session)
    // Both conditions are needed: without the first, a sent id could remove somebody else's
    // message. Messages are compared as objects, so shopperMessagesOf must return the same objects
    // that the world holds.
    session.world.shopperMessages = session.world.shopperMessages.filter(message => !(own.includes(message) && gone.includes(message.id)))
    return {}
  },
}
