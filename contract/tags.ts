import type { Id, Nothing, Once } from './envelope'

/** A coloured word that describes customers. */
export interface CustomerTag {
  tag_id: Id
  tag_name: string
  /** "#" and six hexadecimal digits. */
  color: string
}

/** A tag of one customer; there its name may stand under `name`. */
export type OwnTag = Omit<CustomerTag, 'tag_name'> & { tag_name?: string, name?: string }

export interface TagGroup {
  group_id: Id
  group_name: string
  color: string
  /** Only where it was asked for. */
  tag_list?: CustomerTag[]
}

type Page = { page: number, limit: number, search?: string }

export interface TagsApi {
  '/api/mch/user/getTagGroupList': { fields: Page & { is_tag_list?: 1 }, data: TagGroup[] }
  /** The tags of a group; those of group 0 are in none. */
  '/api/mch/user/getTagList': { fields: Page & { group_id: Id }, data: CustomerTag[] }
  '/api/mch/user/addTagGroupInfo': Once<{ fields: { group_name: string, color: string }, data: Nothing }>
  '/api/mch/user/addTagInfo': Once<{ fields: { tag_name: string, color: string, group_id: Id }, data: { tag_id: Id } }, 'tag_name'>
  '/api/mch/user/editTagGroupInfo': { fields: { group_name: string, color: string, group_id: Id }, data: Nothing }
  '/api/mch/user/editTagInfo': { fields: { tag_name: string, color: string, group_id: Id | null, tag_id: Id }, data: Nothing }
  '/api/mch/user/delTagGroupInfo': { fields: { group_id: Id }, data: Nothing }
  '/api/mch/user/delTagInfo': { fields: { tag_id: Id }, data: Nothing }
  '/api/mch/user/getCustomerTag': { fields: { user_id: Id }, data: { info?: OwnTag[], tag_ids?: Id[] } }
  '/api/mch/user/setCustomerTag': { fields: { user_id: Id, add_tag_ids: Id[], del_tag_ids: Id[] }, data: Nothing }
}
