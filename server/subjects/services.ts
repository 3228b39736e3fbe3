/*
 * Manages a merchant's services and the categories they are sorted into. A service points to its
 * category through item_id, and having none means it is unsorted. Saving a category first settles
 * the category itself and then lets fill rewrite these pointers from the sent list. Removed
 * services stay in the world marked as gone, and the lists leave them out.
 */
import type { ServicesApi } from '../../contract/services'
import { num, refuse, type Answers } from '../answers'
import { keep, once } from '../once'
import { guideEditor } from '../rules/guides'
import type { Session } from '../session'
import { nextId } from '../world'

/** The services that a category takes up: those in none, and its own. */
function fill(session: Session, item_id: number, ids?: unknown[]) {
  // A missing list counts as an empty one, which frees everything the category holds.
  const wanted = (ids ?? []).map(id => num(id))
  for (const service of session.world.services) {
    // Services of other merchants, removed ones and those in another category are passed over, so
    // one category cannot pull a service out of another.
    if (service.mch_id !== session.person.mch_id || service.gone || (service.item_id && service.item_id !== item_id)) continue
    // The list is the full selection, not an addition. If category 5 holds services 1 and 2 and
    // the list is 2 and 3, with 3 unsorted, then 1 is freed, 2 stays and 3 joins.
    service.item_id = wanted.includes(service.product_id) ? item_id : undefined
  }
}

/**
 * Finds a category only within the merchant that guideEditor returns, so an id from another
 * merchant is answered like a deleted one.
 */
function categoryOf(session: Session, id: unknown) {
  const { mch_id } = guideEditor(session)
  return session.world.serviceItems.find(item => item.mch_id === mch_id && item.item_id === num(id)) ?? refuse('该品项已被删除')
}

const named = (name: unknown) => String(name ?? '').trim() || refuse('请输入品项大类名称')

export const services: Answers<ServicesApi> = {
  '/api/mch/user/getServiceProductList': (_, { world, person }) => ({
    data: world.services
      .filter(({ mch_id, gone }) => mch_id === person.mch_id && !gone)
      .map(({ product_id, product_name }) => ({ product_id, product_name })),
  }),

  '/api/mch/mchStore/getServiceProductItemList': (_, { world, person }) => {
    const own = world.services.filter(({ mch_id, gone }) => mch_id === person.mch_id && !gone)
    // Called without an argument, it compares with undefined and so collects the services that are
    // in no category.
    const within = (item?: number) => own.filter(({ item_id }) => item_id === item).map(({ product_id, product_name }) => ({ product_id, product_name }))
    const items = world.serviceItems.filter(({ mch_id }) => mch_id === person.mch_id)
    // The unsorted services come first under item_id 0, which stands for no stored category.
    return [{ item_id: 0, item_name: '', product_arr: within() }, ...items.map(({ item_id, item_name }) => ({ item_id, item_name, product_arr: within(item_id) }))]
  },

  '/api/mch/user/addServiceProductTag': once(({ product_name }, { world, person }) => {
    const name = String(product_name ?? '').trim()
    if (!name) refuse('请输入服务名称')
    // Only services still in use block a name, so the name of a removed one can be given again.
    if (world.services.some(service => service.mch_id === person.mch_id && !service.gone && service.product_name === name)) refuse('该服务已存在')
    // nextId is given objects with an id, hence the renaming of product_id.
    const product_id = nextId(world.services.map(({ product_id: id }) => ({ id })))
    world.services.push({ product_id, mch_id: person.mch_id, product_name: name, price: 0 })
    return { product_id, product_name: name }
  }),

  '/api/mch/user/delServiceProductTag': ({ product_id }, session) => {
    const { mch_id } = guideEditor(session)
    const service = session.world.services.find(known => known.mch_id === mch_id && known.product_id === num(product_id)) ?? refuse('该服务已被删除')
    service.gone = true
    return {}
  },

  '/api/mch/mchStore/addServiceProductItem': once(({ name, product_ids }, session) => {
    const { mch_id } = guideEditor(session)
    const { serviceItems } = session.world
    // The category has to exist before fill runs, because its item_id is what the services are
    // given.
    const { item_id } = keep(session, serviceItems, { item_name: named(name) }, () => ({ item_id: nextId(serviceItems.map(({ item_id: id }) => ({ id }))), mch_id }))
    fill(session, item_id, product_ids)
    return {}
  }),

  '/api/mch/mchStore/setServiceProductItem': ({ item_id, name, product_ids }, session) => {
    const category = categoryOf(session, item_id)
    // A blank name is refused before the assignment and before fill, so neither the name nor the
    // services change.
    category.item_name = named(name)
    fill(session, category.item_id, product_ids)
    return {}
  },

  '/api/mch/mchStore/delServiceProductItem': ({ item_id }, session) => {
    const category = categoryOf(session, item_id)
    session.world.serviceItems = session.world.serviceItems.filter(item => item !== category)
    // Without this step the services would keep the id of a deleted category: they would appear in
    // no group of the list, and fill would pass them over for every other category.
    fill(session, category.item_id)
    return {}
  },
}
