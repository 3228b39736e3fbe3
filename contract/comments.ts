import type { Change, Id, Nothing, Once } from './envelope'

interface Picture { url: string }

export interface CommentRow {
  id: Id
  /** Null when the buyer is gone. */
  user_name: string | null
  headimgurl: string
  anonymous: number
  add_time: string
  /** The bought size and colour. */
  attribute_str: string
  /** 1 to 5. */
  star: number
  content: string
  images: Picture[]
  /** The shop's answer. */
  reply: string
  /** What the buyer added later. */
  review: string
  review_time: string
  review_images: Picture[]
}

/** A bought item that waits for its comment. */
export interface CommentedItem {
  id: Id
  commodityIcon: string
  commodityId: Id
  product_title: string
  size: string
}

export interface NewComment { id: Id, star: number, content: string, images: string[] }

export interface CommentsActions {
  /** `type`: "全部", "好评", "中评", "差评" or "有图". */
  'comment/index': {
    fields: { pid: Id | string, type: string, page: number }
    data: { list: CommentRow[], comments_hao?: number, comments_zhong?: number, comments_cha?: number, comments_image?: number }
  }
  'comment/goods': { fields: { order_details_id: Id | string, num: string, add: number }, data: { goods: CommentedItem[], is_show: boolean } }
  /** `comments` is the JSON text of a `NewComment` list. */
  'comment/save': Once<Change<{ fields: { comments: string, add: number, anonymous: number }, data: Nothing }>>
}
