import type { ListsActions } from '../../contract/lists'
import { num, open, pageOf, type Answers } from '../answers'
import { citiesByLetter, districtsOf } from '../areas'
import { shopOf } from './goods'
import { nearestFirst } from './home'
import { onSale } from './search'
import { goodsTile } from './shops'

const PREFERRED = 20

export const lists: Answers<ListsActions> = {
  'index/city_list': open(() => ({ city_list: citiesByLetter() })),

  'index/area_list': open(({ GroupID }) => ({ area_list: GroupID ? districtsOf(String(GroupID)) : [] })),

  'index/pro_list': open(({ type, page }, session) => {
    const goods = onSale(session.world).filter(({ tj, xp }) => num(type) === 2 ? tj : xp)
    return { list: pageOf(goods, page, 20).map(one => goodsTile(session, one)) }
  }),

  'index/recommend_stores': open(({ longitude, latitude, page }, session) => {
    const shops = new Set(nearestFirst(session.world.branches, longitude, latitude).map(({ branch }) => branch.mch_id))
    return pageOf([...shops], page, PREFERRED).map((id) => {
      const { shop_logo, shop_name, ...counters } = shopOf(session, id)
      return { id, logo: shop_logo, name: shop_name, ...counters }
    })
  }),
}
