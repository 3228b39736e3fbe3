import type { Id, Nothing, Once } from './envelope'

/** A label that the material library is sorted by. */
export interface LibraryLabel {
  id: Id
  name: string
  icon_id: Id
  /** Its picture. */
  menu_icon: string
}

export interface LabelIcon {
  id: Id
  /** Pictures while chosen and while not. */
  icon: string
  default_icon: string
  /** Set: it is not to be offered. */
  join_id?: Id
}

export interface MediaLabelsApi {
  '/api/mch/media/getMchMediaLabelList': { fields: { page: number, limit: number }, data: { list: LibraryLabel[] } }
  '/api/mch/media/delMchMediaLabelInfo': { fields: { label_id: Id }, data: Nothing }
  '/api/mch/common/getIconList': { fields: { source: 'media' }, data: LabelIcon[] }
  /** Without an id it is a new one. Answers the text to show. */
  '/api/mch/media/saveMchMediaLabelInfo': Once<{ fields: { id?: Id, name?: string, icon_id?: Id }, data: string }>
}
