import type { ServicesApi } from '../../contract/services'
import { refuse, type Answers } from '../answers'

export const services: Answers<ServicesApi> = {
  '/api/mch/user/getServiceProductList': (_, { world, person }) => ({
    data: world.services
      .filter(({ mch_id }) => mch_id === person.mch_id)
      .map(({ product_id, product_name }) => ({ product_id, product_name })),
  }),

  '/api/mch/mchStore/getServiceProductItemList': (_, { world, person }) => {
    const own = world.services.filter(({ mch_id, gone }) => mch_id === person.mch_id && !gone)
    const within = (item?: number) => own.filter(({ item_id }) => item_id === item).map(({ product_id, product_name }) => ({ product_id, product_name }))
    const items = world.serviceItems.filter(({ mch_id }) => mch_id === person.mch_id)
    return [{ item_id: 0, item_name: '', product_arr: within() }, ...items.map(({ item_id, item_name }) => ({ item_id, item_name, product_arr: within(item_id) }))]
  },

  '/api/mch/user/addServiceProductTag': ({ product_name }, { world, person }) => {
    const name = String(product_name ?? '').trim()
    if (!name) refuse('请输入服务名称')
    if (world.services.some(service => service.mch_id === person.mch_id && service.product_name === name)) refuse('该服务已存在')
    const product_id = Math.max(...world.services.map(service => service.product_id)) + 1
    world.services.push({ product_id, mch_id: person.mch_id, product_name: name, price: 0 })
    return { product_id, product_name: name }
  },
}
