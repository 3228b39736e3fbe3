import type { Id, Nothing, Once } from './envelope'

/** Something to post, as the library hands it out: its caption and the addresses of its files are enciphered. */
export interface MaterialItem {
  mc_id: Id
  /** 2 pictures, 5 a film. */
  type: number
  explain: string
  fileInfo: { path: string[], data: { file_path: string }[] }
  key_iv: { key: string, iv: string }
  /** One of the person's favourites. */
  star_status: boolean | number
  /** The person may delete it. */
  is_del: boolean | number
}

export interface MaterialsApi {
  /** `type` is "favourite", or nothing, as "{}" or empty text. */
  '/api/mch/media/appUpdateData': { fields: { page: number, limit: number, search: string, type: string, label_id: Id | '' }, data: MaterialItem[] }
  '/api/mch/media/random': { fields: Nothing, data: MaterialItem[] }
  /** Answers the text to show. */
  '/api/mch/media/favourite': { fields: { media_catalog_id: Id, type: 'add' | 'del' }, data: string }
  '/api/mch/media/delMediaCatalog': { fields: { mc_id: Id }, data: Nothing }
  /** `file_id` are the addresses of the files, in their order. */
  '/api/mch/media/saveMedia': Once<{ fields: { type: number, file_id: string[], explain: string, label_id: Id[] }, data: Nothing }>
}
