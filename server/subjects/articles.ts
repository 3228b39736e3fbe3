/*
 * Looks up an article's content by its key; an unknown key is refused.
 */
import type { ArticlesApi } from '../../contract/articles'
import { open, refuse, type Answers } from '../answers'

export const articles: Answers<ArticlesApi> = {
  '/api/mch/mchArticle/detail': open(({ key = '' }, { world }) => ({ content: world.articles.get(key) ?? refuse('文章不存在') })),
}
