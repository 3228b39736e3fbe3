import { seal } from '../secrets'
import type { Person } from './people'

export interface Address {
  id: number
  user_id: number
  name: string
  tel: string
  province: string
  city: string
  county: string
  /** Street and house. */
  address: string
  is_default: number
}

export interface Wallet {
  user_id: number
  balance: number
  /** Sealed; empty while the person has none. */
  pay_password: string
}

export interface OrderLine {
  id: number
  goods_id: number
  sku_id: number
  name: string
  size: string
  /** Below the static base. */
  img: string
  price: number
  num: number
  comments_type: number
  r_status: number
  re_type: number
  r_type: number | null
}

/** One order of one shopper with one shop. Amounts are what was charged, whatever the goods cost today. */
export interface Order {
  id: number
  sNo: string
  user_id: number
  /** The merchant. */
  shop_id: number
  status: number
  otype: string
  lines: OrderLine[]
  freight: number
  /** What coupons took off. */
  coupon_money: number
  coupon_name: string
  z_price: number
  remark: string
  /** 1: the shopper collects it at `branch_id`, against `extraction_code`. */
  self_lifting: number
  branch_id: number
  extraction_code: string
  consignee: { name: string, tel: string, address: string }
  /** 1: the shopper has asked the shop to ship. */
  delivery_status: number
  created: Date
  paid?: Date
  /** Orders that were placed together are paid together. */
  payment: string
}

export interface Orders {
  addresses: Address[]
  wallets: Wallet[]
  orders: Order[]
}

/** The wallet password of the demo accounts. */
export const DEMO_PAY_PASSWORD = '123456'

export function seedOrders(people: Person[]): Orders {
  const pay_password = seal(DEMO_PAY_PASSWORD)
  const [boss] = people
  return {
    addresses: [
      { id: 1, user_id: boss.id, name: boss.nickname, tel: boss.mobile, province: '浙江省', city: '杭州市', county: '西湖区', address: '文三路 268 号 3 幢 501', is_default: 1 },
      { id: 2, user_id: boss.id, name: '周予安', tel: '13800138001', province: '浙江省', city: '杭州市', county: '滨江区', address: '江南大道 588 号 1201', is_default: 0 },
    ],
    wallets: people.map(({ id }) => ({ user_id: id, balance: 1000, pay_password })),
    orders: [],
  }
}
