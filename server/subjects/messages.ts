/*
 * Serves staff their messages and the interest labels they pick. Messages of everybody lie in one
 * list in the world, and each message action first narrows it through `own`, so nobody reads,
 * marks or deletes those of others. Labels belong to a shop, while the choice among them is stored
 * for each member under `memberKey`.
 */
import type { MessagesApi } from '../../contract/messages'
import { timeText } from '../../src/rules/dates'
import { num, pageOf, refuse, type Answers } from '../answers'
import type { Session } from '../session'
import { memberKey, workOf } from '../world/members'

/**
 * The array is new but the messages in it are the world's own objects, so setting `read` on them
 * lasts.
 */
const own = ({ world, person }: Session) => world.messages.filter(workOf(person))
/**
 * An id that belongs to somebody else is refused just like one that was deleted.
 */
const one = (session: Session, id: unknown) => own(session).find(message => message.id === num(id)) ?? refuse('消息已被删除')

export const messages: Answers<MessagesApi> = {
  '/api/mch/message/getList': ({ page, page_size }, session) => ({
    count: own(session).length,
    list: pageOf(own(session), page, page_size).map(({ id, read, title, content, jump_url, created }) => ({
      id, title, content, jump_url, is_read: read ? 1 : 0, created_at: timeText(created),
    })),
  }),

  '/api/mch/message/getUnReadMessageCount': (_, session) => ({ count: own(session).filter(({ read }) => !read).length }),

  '/api/mch/message/markReadAll': (_, session) => {
    for (const message of own(session)) message.read = true
    return {}
  },

  '/api/mch/message/markRead': ({ id }, session) => {
    one(session, id).read = true
    return {}
  },

  '/api/mch/message/del': ({ id }, session) => {
    const gone = one(session, id)
    // Puts a new array in place of the old one, so a list taken from the world earlier does not
    // see the deletion.
    session.world.messages = session.world.messages.filter(message => message !== gone)
    return {}
  },

  /** Nobody is asked to choose where there is nothing to choose from. */
  '/api/mch/media/isDiyLabel': (_, { world, person }) => world.interests.has(memberKey(person)) || !world.labels.some(({ mch_id }) => mch_id === person.mch_id),

  '/api/mch/media/labelIndex': ({ page, limit, labelType }, session) => {
    const { world, person } = session
    const interests = world.interests.get(memberKey(person)) ?? []
    const list = world.labels.filter(({ mch_id }) => mch_id === person.mch_id).map(({ id, name, join_id, icon_id }) => {
      const icon = session.picture(`images/care/${icon_id}.svg`)
      return { id, name, join_id, status: interests.includes(id) ? 1 : 0, icon, default_icon: icon, menu_icon: icon }
    })
    // Sorted before paging, so chosen labels come on the first pages; within each half the order
    // stays as it was.
    if (num(labelType) === 0) list.sort((one, other) => other.status - one.status)
    return { list: pageOf(list, page, limit, 100) }
  },

  '/api/mch/media/saveDiyLabel': ({ label_id_list = [] }, { world, person }) => {
    // Replaces the whole earlier choice and drops ids that no label has. An empty choice is stored
    // too, and `isDiyLabel` then counts the question as answered.
    world.interests.set(memberKey(person), label_id_list.map(Number).filter(id => world.labels.some(label => label.id === id)))
    return '保存成功'
  },
}
