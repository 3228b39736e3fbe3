import type { ShopApplication } from '../../contract/openings'
import type { Scope } from '../../contract/staff'
import { seal } from '../secrets'

/** How far a merchant is with a shop in the mall. */
export const SHOP = { none: 0, asked: 1, open: 2, refused: 3 } as const

export interface Application extends ShopApplication {
  /** Who sent it, and when. */
  user_id: number
  sent: Date
  refused: string
}

export interface Merchant {
  id: number
  name: string
  logo: string
  /** Whose account it is. */
  realname: string
  tel: string
  /** Province, city and county joined by "-", a blank, and the street. */
  address: string
  /** 1: approved. */
  mch_status: number
  /** Since when somebody looks at what it registered with. */
  registered?: Date
  mch_status_msg: string
  /** How far the merchant is with a shop in the mall: one of `SHOP`. */
  shop: number
  /** What was sent to get it. */
  application?: Application
  /** The merchant has closed the shop for a while. */
  closed?: boolean
  /** What the shop says of itself, and what it sells. */
  shop_information: string
  shop_range: string
  /** Lines of business. */
  scope_ids: number[]
  /** Goods of an order are ticked in the list when only some are sent. */
  ticksGoods?: boolean
}

export interface Branch {
  id: number
  mch_id: number
  name: string
  manager: string
  manager_mobile: string
  mobile: string
  img: string
  /** Opening and closing time joined by "~". */
  business_hours: string
  /** "1" open, "0" closed. */
  business_status: string
  sheng: string
  shi: string
  xian: string
  address: string
  longitude: string
  latitude: string
  is_default: number
  /** Who opened it in the app. */
  opened_by?: number
}

/** What somebody is in the store. Only registering makes a boss. */
export const ROLES = [{ id: 1, name: '员工' }, { id: 2, name: '老板' }, { id: 3, name: '店长' }, { id: 4, name: '主管' }]

/** What the staff can be good at. */
export const SPECIALTIES = ['面部护理', '身体养护', '肩颈调理', '皮肤管理', '美甲美睫', '纹绣', '头皮养护', '产后修复'].map((name, at) => ({ id: at + 1, name }))

/** Special rights, as the boss reads them and as the app knows them. */
export const RIGHTS = [
  { title: '客户分配', name: 'work' },
  { title: '门店与员工管理', name: 'storeInformation' },
  { title: '学习管理', name: 'collegeManagement' },
  { title: '素材管理', name: 'media' },
  { title: '最美代言人', name: 'spokeman' },
  { title: '品项馆', name: 'itemHall' },
  { title: '自营商品', name: 'mallManagement' },
]

/** An account. It serves the staff side and the mall alike. */
export interface Person {
  id: number
  mobile: string
  password: string
  nickname: string
  headimgurl: string
  /** 0 once the store has removed the person. */
  mch_id: number
  /** The person's own store; 0 without one. */
  mch_store_id: number
  is_boss: Scope
  /** Whom a team leader looks after, and the stores of a patrol manager or partner. */
  team: number[]
  stores: number[]
  /** One of `ROLES`. */
  role: number
  job_title: string
  rights: string[]
  total_score: number
  /** The WeChat identity that is bound to the account. */
  wechat?: string
  /** Where push messages go. */
  cid?: string
  birthday?: string
  zodiac?: string
  constellation?: string
  joined?: string
  /** First year in the trade. */
  since?: number
  specialties?: number[]
  /** What the business card says. */
  introduction?: string
  /** Unless they say no, the staff accept both, and stand on the store's card. */
  noAppointments?: boolean
  noPush?: boolean
  noCard?: boolean
  /** An employee who keeps the appointments of the whole store. */
  wholeBook?: boolean
  /** What the own appointment book is drawn in, such as "#ff0000". */
  color?: string
}

export interface People {
  merchants: Merchant[]
  branches: Branch[]
  people: Person[]
  /** Login tokens and whose they are. */
  logins: Map<string, number>
  /** SMS codes under way, by phone and purpose. */
  codes: Map<string, { code: string, until: number }>
  /** Everybody who can be picked on the stand-in of WeChat's authorisation page. */
  wechatUsers: { id: string, nickname: string }[]
  /** WeChat authorisations under way: whose the code is. */
  wechatCodes: Map<string, string>
  /** Phone numbers that WeChat tells in a sealed form, and who has had one opened. */
  wechatPhones: { sealed: string, phone: string, user_id?: number }[]
  /** WeChat identities that wait for an account, by the key the app was given. */
  strangers: Map<string, string>
}

/** The password of every demo account. */
export const DEMO_PASSWORD = 'Abc123'

export const IN_REVIEW = '门店资料审核中，请耐心等待'

/** An approved merchant without a shop in the mall, as a registration leaves it. */
export function merchant(id: number, name: string, realname: string, tel: string, address = '', scope_ids = [1, 2]): Merchant {
  return { id, name, realname, tel, address, scope_ids, logo: `images/logo/${id}.svg`, mch_status: 1, mch_status_msg: '', shop: SHOP.none, shop_information: '', shop_range: '' }
}

function branch(id: number, mch_id: number, name: string, manager: string, xian: string, address: string): Branch {
  return {
    id, mch_id, name, manager, xian, address,
    manager_mobile: `1380013${8000 + id}`,
    mobile: `0571-8800${1000 + id}`,
    img: `images/care/${id}.svg`,
    business_hours: '09:30~21:00',
    business_status: '1',
    sheng: '浙江省',
    shi: '杭州市',
    longitude: (120.15 + id / 100).toFixed(6),
    latitude: (30.25 + id / 100).toFixed(6),
    is_default: id % 10 === 1 ? 1 : 0,
  }
}

export function seedPeople(): People {
  const password = seal(DEMO_PASSWORD)
  let id = 100

  function person(mobile: string, nickname: string, mch_id: number, mch_store_id: number, is_boss: Scope, job_title: string, more: Partial<Person> = {}): Person {
    id++
    return {
      id, mobile, password, nickname, mch_id, mch_store_id, is_boss, job_title,
      role: is_boss + 1,
      team: [],
      stores: [],
      headimgurl: `images/people/${id}.svg`,
      rights: is_boss === 1 ? RIGHTS.map(({ name }) => name) : [],
      total_score: 400 + id % 9 * 130,
      ...more,
    }
  }

  return {
    merchants: [
      { ...merchant(1, '栖禾美学', '林知夏', '13800138000', '浙江省-杭州市-西湖区 文三路 268 号一层'), ticksGoods: true, shop: SHOP.open, shop_information: '门店同款护理，到店用、回家用都放心', shop_range: '护肤、彩妆、身体护理' },
      { ...merchant(2, '南枝皮肤管理', '沈南枝', '13900139000', '浙江省-杭州市-上城区 解放路 88 号'), shop: SHOP.open, shop_information: '敏感肌也能安心的日常护理', shop_range: '护肤、防晒' },
      { ...merchant(3, '青屿养肤馆', '叶青', '13800138009', ''), mch_status: 0, mch_status_msg: IN_REVIEW },
      merchant(4, '初见美容', '初见', '13800138008', ''),
    ],
    branches: [
      branch(11, 1, '西湖店', '林知夏', '西湖区', '文三路 268 号一层'),
      branch(12, 1, '滨江店', '周予安', '滨江区', '江南大道 588 号二层'),
      branch(13, 1, '拱墅店', '许清和', '拱墅区', '莫干山路 1165 号'),
      branch(21, 2, '南枝总店', '沈南枝', '上城区', '解放路 88 号'),
      branch(31, 3, '青屿一店', '叶青', '余杭区', '五常大道 175 号'),
    ],
    people: [
      person('13800138000', '林知夏', 1, 11, 1, '老板', { total_score: 1280, wechat: 'wx-boss' }),
      person('13800138001', '周予安', 1, 11, 2, '店长', { rights: ['work', 'media'], wechat: 'wx-manager' }),
      person('13800138002', '陈小满', 1, 11, 0, '美容师', { total_score: 490, introduction: '从业六年，擅长面部补水与舒缓护理，手法轻柔，愿意花时间听您说皮肤的故事。' }),
      person('13800138003', '苏禾', 1, 11, 0, '美容师', { introduction: '专注身体养护，肩颈调理口碑很好。' }),
      person('13800138004', '唐糖', 1, 11, 0, '顾问'),
      person('13800138005', '许清和', 1, 12, 2, '店长'),
      person('13800138006', '江晚', 1, 12, 0, '美容师'),
      person('13800138007', '何其乐', 1, 13, 0, '顾问'),
      person('13900139000', '沈南枝', 2, 21, 1, '老板'),
      person('13800138009', '叶青', 3, 31, 1, '老板'),
      person('13800138008', '初见', 4, 0, 1, '老板'),
    ],
    logins: new Map(),
    codes: new Map(),
    wechatUsers: [
      { id: 'wx-boss', nickname: '知夏' },
      { id: 'wx-manager', nickname: '予安' },
      { id: 'wx-guest', nickname: '云朵朵' },
      { id: 'wx-newcomer', nickname: '阿初的小店' },
    ],
    wechatCodes: new Map(),
    wechatPhones: [],
    strangers: new Map(),
  }
}
