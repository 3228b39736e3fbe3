/*
 * Types the request that looks up an article by `key`; its `content` may be absent.
 */
import type { Codeless } from './envelope'

export interface ArticlesApi {
  '/api/mch/mchArticle/detail': Codeless<{ fields: { key: string }, data: { content?: string } }>
}
