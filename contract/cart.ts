import type { Change, Id, Nothing, Once } from './envelope'
import type { AttrGroup, SkuBean } from './goods'

export interface CartShop {
  id: Id
  name: string
}

export interface CartItem {
  id: Id
  pid: Id
  mch_id: Id
  pro_name: string
  imgurl: string
  price: string
  num: number
  stock: number
  /** The chosen SKU. */
  attribute_id: Id
  skuBeanList: { name: string }[]
}

export interface CartActions {
  'cart/index': {
    fields: { cart_id: string, page: number }
    /** `list` are goods that can no longer be bought. */
    data: { data: CartItem[], list: CartItem[], mch_list: CartShop[], login_status?: number, grade?: number }
  }
  'cart/add': Once<Change<{ fields: { pro_id: Id, attribute_id: Id, num: number }, data: { cart_num: number } }>, 'attribute_id'>
  'cart/num': Change<{ fields: { cart_id: Id, num: number }, data: Nothing }>
  /** The other sizes and colours of a row's goods. */
  'cart/attribute': { fields: { cart_id: Id }, data: { attrList: AttrGroup[], attribute_list: SkuBean[] } }
  'cart/change': Change<{ fields: { cart_id: Id, attribute_id: Id }, data: Nothing }>
  /** Ids joined by ",". */
  'cart/del': Change<{ fields: { cart_id: string }, data: Nothing }>
  'cart/clear': Change<{ fields: Nothing, data: Nothing }>
}
