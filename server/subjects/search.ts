/*
 * Finds goods on sale by a typed word, either as name suggestions or as pages of full cards that
 * can be narrowed to a shop and a class. Both paths share one match, but an empty word gives no
 * suggestions and yet lets all goods through in the full search.
 */
import type { SearchActions } from '../../contract/search'
import { num, open, pageOf, type Answers } from '../answers'
import { classChain, isOfClass, onSale } from '../rules/catalogue'
import { goodsCard } from '../rules/goodsTiles'
import { isMember } from '../rules/membership'
import type { Goods } from '../world/goods'

const HOT = ['面膜', '防晒', '精华', '唇釉', '眼霜', '护发']

const wordOf = (keyword: unknown) => String(keyword ?? '').trim().toLowerCase()
/**
 * Only the texts are lowercased here, so the word must already have gone through wordOf. Goods
 * also match by the names in their class chain.
 */
const holds = (word: string) => ({ name, brand_name, keyword, cid }: Goods) => [name, brand_name, keyword, ...classChain(cid).map(({ pname }) => pname)].some(text => text.toLowerCase().includes(word))

export const search: Answers<SearchActions> = {
  'search/hot_search': open(() => ({ list: HOT, is_open: 1 })),

  'search/input_search': open(({ keyword }, { world }) => {
    const word = wordOf(keyword)
    // Equal names are merged before the cut to ten, so duplicates do not use up places.
    return word ? [...new Set(onSale(world).filter(holds(word)).map(({ name }) => name))].slice(0, 10) : []
  }),

  'search/goods': open(({ keyword, cid, shop_id, page }, session) => {
    // A shop_id of 0 means goods of all shops.
    const found = onSale(session.world).filter(({ mch_id }) => !num(shop_id) || mch_id === num(shop_id)).filter(isOfClass(num(cid))).filter(holds(wordOf(keyword)))
    return { list: pageOf(found, page, 20).map(goods => goodsCard(session, goods)), is_grade: isMember(session) }
  }),
}
