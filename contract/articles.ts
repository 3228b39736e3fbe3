export interface ArticlesApi {
  '/api/mch/mchArticle/detail': { fields: { key: string }, data: { content?: string } }
}
