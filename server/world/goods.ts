import type { CouponKind } from '../../contract/coupons'
import type { Person } from './people'

/** One choice of every attribute, with its own price and stock. */
export interface Sku {
  id: number
  /** One value of each attribute group, in the groups' order. */
  path: string[]
  price: number
  /** Reference price, struck through. */
  yprice: number
  /** What it costs the merchant. */
  cost: number
  stock: number
  /** The stock that its merchant wrote down last; what was sold since is not in it. */
  entered?: number
  /** A picture of its own. */
  img?: string
}

export interface Goods {
  id: number
  /** The merchant that sells it; 0: the platform, which offers it to merchants. */
  mch_id: number
  name: string
  brand_name: string
  /** Its class, the lowest one that fits. */
  cid: number
  /** One line under the name. */
  subtitle: string
  /** Words that the search finds it by, too. */
  keyword: string
  /** The merchant's own number. */
  code: string
  /** The picture of lists, and those of its own page: places below the static base, or whole addresses. */
  cover: string
  img_arr: string[]
  /** The detail, as HTML. */
  content: string
  /** 1 not yet on the shelf, 2 on the shelf, 3 taken off it. */
  status: number
  /** What the platform says: 1 under review, 2 approved, 3 refused, 4 not submitted. Only what is approved and on the shelf is sold. */
  mch_status: number
  refuse_reasons?: string
  /** Since when it is under review. */
  submitted?: Date
  /** The form that saved it last. */
  attempt?: string
  /** 1 deleted. */
  recycle: number
  /** The platform's product that a shop sells as its own. */
  copied?: number
  /** Units sold. */
  volume: number
  /** 1 member prices, 6 can only be bought at once. */
  active: number
  /** What one piece is called. */
  unit: string
  /** With less in stock the merchant is warned. */
  stockWarn: number
  /** The template that says what sending them costs. */
  freight_id: number
  groups: { attrName: string, values: string[] }[]
  skus: Sku[]
  /** Sizes that it came in before. What was sold or promoted in them still tells of them. */
  former?: Sku[]
  /** Badges of the goods card. */
  rx: boolean
  tj: boolean
  xp: boolean
  created: Date
}

/** Money off: of one shop's goods, or of the whole order when `mch_id` is 0. */
export interface Coupon {
  id: number
  mch_id: number
  name: string
  activity_type: CouponKind
  money: number
  /** Factor such as 0.9. */
  discount: number
  /** Goods amount from which it counts. */
  from: number
  /** How many are left to be received. */
  left: number
  /** Its last day. */
  ends: Date
  begins?: Date
  /** How many there were at first, and how many one shopper may receive: one, unless the shop says more. */
  issued?: number
  each?: number
  /** The goods (2) or classes (3) that it counts for, where these are not all. */
  range?: { type: 2 | 3, ids: number[] }
  /** How it is used, in the shop's words. */
  about?: string
  /** It is offered no more. Who holds it keeps it. */
  gone?: boolean
  /** The coupon that this one is a later form of. */
  first?: number
}

export interface ReceivedCoupon {
  id: number
  coupon_id: number
  user_id: number
  /** Number of the order that it went into, or for the platform's of the payment; empty until then. */
  used: string
  at?: Date
}

export interface CartRow {
  id: number
  user_id: number
  goods_id: number
  sku_id: number
  num: number
}

/** Money off from an amount of some goods, for a time. */
export interface Reduction {
  id: number
  title: string
  goods_ids: number[]
  from: number
  money: number
  begins: Date
  ends: Date
}

/** Goods that earn their sharer a reward, and make whoever buys them a distributor of a level; above the first one they are gift packages. */
export interface SharedGoods {
  id: number
  goods_id: number
  reward: number
  level: number
}

/** What a buyer says about goods. */
export interface GoodsComment {
  id: number
  goods_id: number
  sku_id: number
  user_id: number
  /** 1: without the name. */
  anonymous: number
  /** 1 to 5. */
  stars: number
  content: string
  /** Addresses of uploaded pictures. */
  images: string[]
  /** The shop's answer. */
  reply: string
  created: Date
  /** What the buyer added later. */
  review?: { content: string, images: string[], created: Date }
  /** The order line that it is about. */
  line_id?: number
}

export interface Mall {
  goods: Goods[]
  coupons: Coupon[]
  reductions: Reduction[]
  sharedGoods: SharedGoods[]
  goodsComments: GoodsComment[]
  received: ReceivedCoupon[]
  cart: CartRow[]
  /** Goods that a person keeps as favourites. */
  favourites: { user_id: number, goods_id: number }[]
  /** Merchants that a person keeps as favourites. */
  followed: { user_id: number, mch_id: number }[]
  /** Who signed in on which day, such as "2024-05-01". */
}

type Kind = [name: string, cid: number, price: number, groups: Goods['groups'], use: string]

const SIZES = { attrName: '规格', values: ['30ml', '50ml', '100ml'] }
const KINDS: Kind[] = [
  ['玻尿酸保湿精华', 21, 168, [SIZES], '洁面后取适量均匀涂抹，轻柔按摩至吸收'],
  ['舒缓修护面膜', 22, 89, [{ attrName: '规格', values: ['5片', '10片'] }], '洁面后敷 15 分钟，揭下后轻拍至吸收'],
  ['丝绒唇釉', 31, 79, [{ attrName: '颜色', values: ['豆沙', '正红', '蜜桃'] }, { attrName: '规格', values: ['单支', '礼盒'] }], '由唇中央向外薄涂，叠涂颜色更饱满'],
  ['氨基酸洁面乳', 23, 65, [{ attrName: '规格', values: ['100g', '150g'] }], '加水揉出泡沫，轻柔清洁后洗净'],
  ['紧致抗皱眼霜', 24, 259, [{ attrName: '规格', values: ['15g', '30g'] }], '早晚取米粒大小，由内向外轻点眼周'],
  ['玫瑰精油护发素', 41, 99, [SIZES], '洗发后涂于发梢，停留 3 分钟再冲净'],
  ['清透防晒乳', 25, 128, [{ attrName: '倍数', values: ['SPF30', 'SPF50'] }], '出门前 20 分钟均匀涂抹，每 2 小时补涂'],
  ['胶原蛋白饮', 42, 198, [{ attrName: '规格', values: ['7瓶', '14瓶'] }], '每日一瓶，饭后饮用，冷藏口感更佳'],
]
const SERIES = ['晨露', '月白', '山茶', '雪绒']
const OPINIONS = [
  '质地很轻薄，上脸不黏，已经回购第二次了。',
  '店里护理时用过，买回家接着用，效果一样好。',
  '包装严实，第二天就到了，味道淡淡的很舒服。',
  '用了两周，皮肤稳定了不少。',
  '送给妈妈的，她很喜欢。',
]
const HOUR = 3_600_000
const DAY = 24 * HOUR

function combinations(groups: Goods['groups']): string[][] {
  return groups.reduce<string[][]>((paths, { values }) => paths.flatMap(path => values.map(value => [...path, value])), [[]])
}

function goods(id: number, mch_id: number, now: Date): Goods {
  const [kind, cid, price, groups, use] = KINDS[id % KINDS.length]
  const series = SERIES[Math.floor(id / KINDS.length) % SERIES.length]
  const paths = combinations(groups)
  return {
    id, mch_id, cid, groups,
    name: `${series}${kind}`,
    brand_name: series,
    subtitle: '门店同款，天天可用',
    keyword: kind,
    code: `QH${String(id).padStart(5, '0')}`,
    cover: `images/goods/${id * 3}.svg`,
    img_arr: [0, 1, 2].map(view => `images/goods/${id * 3 + view}.svg`),
    content: `<p>${series}系列${kind}，门店同款，温和配方，适合日常护理。</p><img src="/operator/images/goods/${id * 3 + 1}.svg"><p>使用方法：${use}。</p>`,
    status: id % 31 === 30 ? 3 : 2,
    mch_status: 2,
    recycle: 0,
    volume: id * 37 % 900,
    active: id % 9 === 8 ? 6 : 1,
    unit: '件',
    stockWarn: 10,
    freight_id: mch_id,
    skus: paths.map((path, at) => ({
      id: id * 100 + at,
      path,
      price: price + at * 30,
      yprice: Math.round(price * 1.3) + at * 30,
      cost: Math.round(price * 0.4) + at * 10,
      stock: (id + at) % 11 === 10 ? 0 : 12 + (id * 7 + at * 5) % 60,
    })),
    rx: id % 5 === 0,
    tj: id % 4 === 1,
    xp: id % 6 === 2,
    created: new Date(now.getTime() - id * DAY),
  }
}

function comments(buyers: Person[], now: Date): GoodsComment[] {
  return Array.from({ length: 60 }, (_, at) => ({
    id: at + 1,
    goods_id: 1 + at * 7 % 24,
    sku_id: (1 + at * 7 % 24) * 100,
    user_id: buyers[at % buyers.length].id,
    anonymous: at % 5 === 3 ? 1 : 0,
    stars: at % 6 === 5 ? 3 : 5,
    content: OPINIONS[at % OPINIONS.length],
    images: [],
    reply: at % 4 === 1 ? '感谢您的喜欢，护肤贵在坚持。使用中有任何问题，都可以到店里找美容师聊聊，我们为您做一次免费的皮肤检测，再一起调整日常护理的步骤。' : '',
    created: new Date(now.getTime() - at * 9 * HOUR),
  }))
}

export function seedMall(people: Person[], now: Date): Mall {
  const inHours = (hours: number) => new Date(now.getTime() + hours * HOUR)
  const all = Array.from({ length: 520 }, (_, at) => goods(at + 1, at % 3 === 2 ? 2 : 1, now))
  // one that the platform has refused
  Object.assign(all[60], { status: 1, mch_status: 3, refuse_reasons: '商品主图不清晰，请更换后重新提交' })
  return {
    goods: [
      ...all,
      // what the platform offers to shops stands on no shelf of its own
      ...Array.from({ length: 30 }, (_, at) => ({ ...goods(601 + at, 0, now), status: 1 })),
    ],
    coupons: [
      { id: 1, mch_id: 1, name: '满200减30', activity_type: 2, money: 30, discount: 1, from: 200, left: 50, ends: inHours(24 * 30) },
      { id: 2, mch_id: 2, name: '满100减10', activity_type: 2, money: 10, discount: 1, from: 100, left: 50, ends: inHours(24 * 30) },
      { id: 3, mch_id: 0, name: '平台九五折', activity_type: 3, money: 0, discount: 0.95, from: 0, left: 50, ends: inHours(24 * 30) },
      { id: 4, mch_id: 1, name: '免邮券', activity_type: 1, money: 0, discount: 1, from: 0, issued: 20, left: 0, ends: inHours(24 * 30) },
    ],
    reductions: [{ id: 1, title: '满 200 减 30', from: 200, money: 30, goods_ids: Array.from({ length: 24 }, (_, at) => 1 + at * 3), begins: inHours(-48), ends: inHours(24 * 28) }],
    // a purchase names them as it names a flash sale
    sharedGoods: [2, 7, 10, 14, 16, 21, 32, 40, 37, 45].map((goods_id, at) => ({ id: at + 501, goods_id, reward: at < 6 ? 6 + at * 2 : 60, level: at < 6 ? 1 : at < 8 ? 2 : 3 })),
    goodsComments: comments(people, now),
    received: [],
    cart: [],
    favourites: [],
    followed: people.slice(3, 8).flatMap(({ id }, at) => [1, 2].slice(at % 2).map(mch_id => ({ user_id: id, mch_id }))),
  }
}
