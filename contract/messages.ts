import type { Id, Nothing } from './envelope'

export interface StaffMessage {
  id: Id
  /** 0 unread, 1 read. */
  is_read: number
  title: string
  content: string
  created_at: string
  /** The page that it is about. */
  jump_url: string
}

export interface MediaLabel {
  id: Id
  name: string
  /** Chosen. */
  status: boolean | number
  /** Pictures while chosen and while not. */
  icon: string
  default_icon: string
  /** Its picture in the material library. */
  menu_icon: string
  /** Set: belongs to another label, and is not shown for choosing. */
  join_id?: Id
}

export interface MessagesApi {
  '/api/mch/message/getList': { fields: { page: number, page_size: number }, data: { list: StaffMessage[], count?: number } }
  '/api/mch/message/getUnReadMessageCount': { fields: Nothing, data: { count: number } }
  '/api/mch/message/markReadAll': { fields: Nothing, data: Nothing }
  '/api/mch/message/markRead': { fields: { id: Id }, data: Nothing }
  '/api/mch/message/del': { fields: { id: Id }, data: Nothing }
  '/api/mch/media/isDiyLabel': { fields: Nothing, data: boolean }
  /** 0 for the material library, with those that the person is interested in first, 1 to add material, 2 to choose interests. */
  '/api/mch/media/labelIndex': { fields: { page: number, limit: number, labelType: number }, data: { list: MediaLabel[] } }
  /** Answers the text to show. */
  '/api/mch/media/saveDiyLabel': { fields: { label_id_list: Id[] }, data: string }
}
