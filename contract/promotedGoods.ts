import type { Change, Codeless, Id, Nothing, Once } from './envelope'

/** What a comment or a visit is about. */
export interface PromotedProduct {
  /** 1 group buy, 3 flash sale. */
  activity_type: number
  activity_id: Id
  product_id: Id
  sku_id: Id
}

/** A remark that rolls over the goods; no buyer's review. */
export interface Remark { id: Id, avatar: string, comment: string }

export interface PromotedGoodsApi {
  '/api/product/visit': { fields: PromotedProduct, data: Nothing }
  '/api/product/commentList': Codeless<{ fields: PromotedProduct, data: Remark[] }>
  '/api/product/addComment': Once<Change<{ fields: PromotedProduct & { comment: string }, data: Nothing }>, 'comment'>
}
