import type { Code, Codeless, Id, Listing } from './envelope'
import type { GoodsCard } from './home'

export interface SearchActions {
  /** The words that many look for; `is_open` 1 shows them. */
  'search/hot_search': Listing<{ fields: { type: number }, data: { list: string[], is_open: Code } }>
  /** Words that begin like `keyword`. */
  'search/input_search': Codeless<{ fields: { type: number, keyword: string }, data: string[] }>
  /** Goods by a word, of one class, of one shop, or all of it. */
  'search/goods': { fields: { keyword: string, cid: Id | string, shop_id: Id | string, page: number }, data: { list: GoodsCard[], is_grade?: boolean } }
}
