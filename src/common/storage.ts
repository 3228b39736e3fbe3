import type { ShippingAddress } from '@contract/addresses'
import type { PayResult } from '@contract/checkout'
import type { ContractUser } from '@contract/contracts'
import type { Code, Id } from '@contract/envelope'
import type { ActivityProduct, CheckedProduct } from '@contract/platformActivities'
import type { MallPlugins } from '@contract/shopper'
import type { StaffUser } from '@contract/staff'

/**
 * What the app keeps on the device. Names and forms outlive updates of the app:
 * change one and everybody who has it installed is logged out or loses a setting. So a few are still written or removed
 * here though nothing in this app reads them, such as `newApi`, `signFlag` and `canshu`.
 */
export interface Stored {
  // the login
  access_id: string
  login: number
  store_type: string
  mch_id: Id | string
  shop_id: Id | string
  recommend_en: string
  // who is logged in
  bind_mch_id: Id | string
  orgId: Id | string
  authority: Record<string, true>
  userinfo: StaffUser
  /** The same person as shared links name them. */
  user_id: Id
  /** The stores to choose from, as this login read them last. */
  stores: { value: Id, label: string, name: string }[]
  /** Who signs contracts: the contract service's own login writes it, outside of this app. */
  userInfo: ContractUser
  /** The tab that the list of contracts opens on. */
  contractType: number
  // how the person came in
  policyStorageKey: boolean
  fatherId: string
  /** A shared link that was followed, until the person is bound to whoever shared it. */
  followed: { isfx: string, fatherId: string }
  LoingByHand: boolean
  /** Written outside of this app, where visitors may go on without a login. */
  needRegister: string
  // while a browser is away on WeChat's authorisation page, and when it comes back
  wx_h5_auth_orgin_url: string
  wx_h5_auth_state: string
  wx_h5_auth_code: string
  /** Names the person's own WeChat, which has no account yet: the next login or registration that was chosen for it binds it. */
  wechat_key: string
  signFlag: string
  // written at every start
  url: string
  h5_url: string
  endurl: string
  data_height: number
  newApi: boolean
  hasGrade: string
  language: string
  cid: string
  /** How far the level badge stands above the bottom, in px. */
  logoBottom: number
  /** A text with pictures, between a form and the editor. */
  html: string
  /** Chapters of a channel or stages of a camp, as JSON text, on their way to the page that edits them; and whose they are. */
  chapterList: string
  chapterOwner: string
  /** What the operator had switched on for the shopper last. */
  plugin: Partial<MallPlugins>
  // the merchant of this login, and its mall
  categoryPath: string
  shopData: { mch_id: Id | string, mch_name: string }
  // looking for goods in the mall
  /** Words that were searched for, the newest first. */
  history: string[]
  /** What the staff searched for: JSON text of a list, the newest first. */
  OldKeys: string
  /** The popular words are shown. */
  hotStatu: boolean
  /** The number of whoever is logged in, also of the staff; empty while none is bound. */
  user_phone: string
  /** A number whose account the shopper may take over; written outside of this app. */
  phoneNumbers: string
  /** A purchase that a shared link led to, and who is credited with it. */
  isfx: string
  tui_id: string
  // the paid membership: what the purchase page opens for (1 buy, 2 renew, 3 upgrade), and the member's grade
  edit_flag: number
  edit_grade: string
  /** Until then, in ms, nobody is reminded that the membership ends. */
  vip_model_close_time: number
  /** The day on which somebody was reminded last to sign in. */
  sign_reminded: string
  /** A member's gift on its way to its order, and the grade that it belongs to. */
  order_list: unknown
  level: Code
  // the merchant's back office
  /** The merchant sells goods of the platform, and goods of its own. */
  _up1: boolean
  _up2: boolean
  /** 0: plain staff; anybody else looks after the merchant. */
  is_boss: number
  // handed from page to page of the mall
  dvn_address_id_def: Id
  /** Whole, or from an auction's address book the bare id. */
  chooseAddress: ShippingAddress | Id | ''
  address_default: number
  canshu: string
  shop_address_id: Id
  longitude: number
  latitude: number
  /** Goods on their way into an activity, and one whose entry is changed. */
  checkProList: CheckedProduct[]
  proObject: ActivityProduct
  /** The last payment: JSON text, or for points the record itself. */
  payRes: string | PayResult
}

/** What a full device does not keep lasts while the app runs. */
const unkept = new Map<keyof Stored, unknown>()

/** A key that was never written, or was removed, reads as empty text. */
function get<Key extends keyof Stored>(key: Key): Stored[Key] | '' {
  return unkept.has(key) ? unkept.get(key) as Stored[Key] : uni.getStorageSync(key)
}

/** A phone that keeps nothing does not say so, and still has what stood there before: only what reads as it was written is kept. */
function check(key: keyof Stored, value: unknown) {
  if (JSON.stringify(uni.getStorageSync(key) ?? '') === JSON.stringify(value ?? '')) unkept.delete(key)
  else unkept.set(key, value)
}

function set<Key extends keyof Stored>(key: Key, value: Stored[Key]) {
  try {
    uni.setStorageSync(key, value)
  }
  catch {}
  check(key, value)
  // an older value, such as somebody's login, must not come back when the app is opened again
  if (unkept.has(key)) uni.removeStorageSync(key)
}

function remove(...keys: (keyof Stored)[]) {
  for (const key of keys) {
    uni.removeStorageSync(key)
    check(key, '')
  }
}

/** Whether it is still there when the app is opened again. */
const keeps = (key: keyof Stored) => !unkept.has(key)

export const stored = { get, set, remove, keeps }
