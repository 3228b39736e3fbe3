import { addDays } from '../../src/rules/dates'
import type { Person } from './people'

/** A kind of paid membership. */
export interface Grade {
  id: number
  name: string
  /** The higher, the less its members pay. */
  level: number
  /** What a member pays of the price, such as 0.92. */
  rate: number
  /** Prices of a month, a season and a year; one that is not offered is missing. */
  prices: { 1?: number, 2?: number, 3: number }
  /** What members get with each purchase, at this price. */
  gift: { goods_id: number, sku_id: number, price: number }
  /** Its card and its badge, and the colour of what is written on the card. */
  img: string
  badge: string
  color: string
}

/** What somebody has paid for. Once it is over the person is nobody special again. */
export interface Membership {
  user_id: number
  grade_id: number
  ends: Date
  /** The member wants no reminder that it ends. */
  quiet?: boolean
}

/** A membership on its way to who pays for it. */
export interface GradeOrder {
  id: number
  sNo: string
  /** Sent again it is the same purchase. */
  attempt: string
  user_id: number
  grade_id: number
  /** For how long: 1 a month, 2 a season, 3 a year. */
  method: number
  /** 1 the first one, 2 the same again, 3 a higher grade for the time that is left. */
  flag: number
  money: number
  /** Who is credited with it. */
  referrer?: number
  created: Date
  paid?: Date
}

/** A member's gift, until it is ordered. */
export interface Gift {
  id: number
  user_id: number
  grade_id: number
  ends: Date
  order_id?: number
}

export interface Memberships {
  grades: Grade[]
  memberships: Membership[]
  gradeOrders: GradeOrder[]
  gifts: Gift[]
}

export function seedMemberships([boss]: Person[], now: Date): Memberships {
  return {
    grades: [
      { id: 1, name: '银卡会员', level: 1, rate: 0.95, prices: { 1: 19.9, 2: 49.9, 3: 168 }, gift: { goods_id: 3, sku_id: 300, price: 0 }, img: 'images/vip/silver.svg', badge: 'images/icon1/vip/silver.png', color: '#3f4650' },
      { id: 2, name: '金卡会员', level: 2, rate: 0.92, prices: { 1: 39.9, 2: 99.9, 3: 368 }, gift: { goods_id: 1, sku_id: 100, price: 9.9 }, img: 'images/vip/gold.svg', badge: 'images/icon1/vip/gold.png', color: '#5c4216' },
      { id: 3, name: '黑金会员', level: 3, rate: 0.88, prices: { 2: 199, 3: 698 }, gift: { goods_id: 4, sku_id: 400, price: 0 }, img: 'images/vip/black.svg', badge: 'images/icon1/vip/black.png', color: '#f0d9b0' },
    ],
    memberships: [{ user_id: boss.id, grade_id: 2, ends: addDays(new Date(now.getFullYear(), now.getMonth(), now.getDate()), 60) }],
    gradeOrders: [],
    gifts: [],
  }
}
