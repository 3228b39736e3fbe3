import type { Beyond, Change, Code, Id, Listing, Nothing, Once } from './envelope'

export interface ChoiceChip {
  name: string
  /** It is chosen. */
  status: boolean
}

export interface CategoryNode { cid: Id, pname: string }

export interface NamedChoice { id: Id, name: string }

/** What a product varies in, and the values that it comes in. */
export interface AttrGroup { attr_group_name: string, attr_list: { attr_name: string }[] }

/** One choice of every attribute. */
export interface SkuRow {
  /** Carts, orders and promotions know it by this; a new one has none yet. */
  id?: Id
  /** One value of each group, in the groups' order. */
  attr_list: { attr_name: string }[]
  /** Cost, original and selling price. */
  cbj: string
  yj: string
  sj: string
  kucun: string
  img: string
  /** Its stock when it was read: what has been sold or added since still counts. */
  had?: string
}

/** A product as its merchant writes it. The prices and the stock are those of the first choice. */
export interface MerchantProduct {
  proName: string
  vstName: string
  /** Words that shoppers find it by, too. */
  keyWord: string
  proCode: string
  /** Its class and those above it, the highest first. */
  chooseClass: CategoryNode[]
  proBrand: { brand_name: string }
  /** The picture of lists, and those of its own page. */
  cover_map: string
  showImg: string[]
  costM: string
  oldM: string
  sellM: string
  stock: string
  stockWarn: string
  unit: string
  attr_group: AttrGroup[]
  attr_arr: SkuRow[]
  freightSet: NamedChoice
  s_type: ChoiceChip[]
  plugin_list: { active: ChoiceChip[] }
  /** What somebody earns who shares it. */
  distributorsSet: { name: string }
  /** The detail, as HTML. */
  content: string
}

/** What a new product can be given. */
export interface ProductChoices {
  freight_list: (NamedChoice & { is_default: Code })[]
  /** Without any, sharing earns nothing. */
  distributors?: { name: string }[]
  unit: string[]
  s_type: ChoiceChip[]
  plugin_list: { active: ChoiceChip[] }
}

export interface MerchantGoods {
  id: Id
  imgurl: string
  product_title: string
  price: string
  num: number
  stockWarn: number
  volume: number
  /** 1 not yet on the shelf, 2 on the shelf, 3 taken off it. */
  status: Code
  /** 1 under review, 2 approved, 3 refused, 4 not submitted. */
  mch_status: Code
  refuse_reasons: string
}

/** A value of one choice; the first one says how many there are. */
export interface StockCell {
  value: string
  stock?: number
  stockWarn?: number
  /** What is added to it. */
  addStockNum?: Code
}

type Shop = { shop_id: Id | string }
type OneProduct = Shop & { p_id: Id | string }

export interface MerchandiseActions {
  'mch/upload_merchandise_page': { fields: Shop, data: ProductChoices }
  /** All classes, each with the one above it, and the brands. */
  'mch/merchandise_classes': { fields: Shop, data: { classes: (CategoryNode & { sid: Id })[], brands: string[] } }
  /** Names of attributes with the values that they are used with. */
  'mch/attributes': { fields: Shop, data: { list: { text: string, values: string[] }[] } }
  /** One of the merchant's own, or of the platform's. `edited` names its last save. */
  'mch/merchandise': { fields: OneProduct, data: MerchantProduct & { frames_status: Code, edited: string } }
  /** What one attempt saves again takes the place of what it saved before; a detail that is not sent stays. Refused once somebody else has saved after `edited`. */
  'mch/save_merchandise': Change<{
    fields: Shop & { p_id?: Id, attempt: string, edited: string, submit: number, product: Omit<MerchantProduct, 'content'> & { content?: string } }
    data: { p_id: Id }
  }>
  /** `type` 1: what is approved; 2: everything. */
  'mch/my_merchandise': Listing<{ fields: Shop & { type: number }, data: { list: MerchantGoods[] } }>
  'mch/my_merchandise_load': { fields: Shop & { type: number, page: number }, data: { list: MerchantGoods[] } }
  /** Puts it on the shelf, or takes it off: `status` is how it stands. */
  'mch/my_merchandise_status': Change<{ fields: OneProduct & { status: Code }, data: Nothing }>
  /** Submits what is not submitted, and withdraws what is under review: `mch_status` is how it stands. */
  'mch/submit_audit': Change<{ fields: OneProduct & { mch_status: Beyond<Code> }, data: Nothing }>
  'mch/del_my_merchandise': Change<{ fields: OneProduct, data: Nothing }>
  /** A product with a single attribute has one cell a row. */
  'mch/up_stock_page': { fields: OneProduct, data: { attr: { attrName: string[] }[], attrList: (StockCell | StockCell[])[] } }
  /** `number`: what is added to each of the `choices`, joined by ","; these are named by their values. */
  'mch/up_stock': Once<Change<{ fields: OneProduct & { number: string, choices: Beyond<string[]> }, data: Nothing }>, 'number'>
}
