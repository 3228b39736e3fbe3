/** How an icon is drawn: a line drawing in a colour, or in white on a round ground. */
export interface Icon {
  drawing: string
  colour?: string
  ground?: string
  filled?: boolean
}

const INK = '#1d1b19'
const GREY = '#9a958f'
const PALE = '#d8d2ca'
const GOLD = '#b7905b'
const MALL = '#fa700e'

const line = (drawing: string, colour = INK): Icon => ({ drawing, colour })
const round = (drawing: string, ground: string): Icon => ({ drawing, colour: '#fff', ground })

/** The icons that pages and records name, by file name without its ending. */
export const icons: Record<string, Icon> = {
  // signs and arrows
  'guanbi2x': line('x'),
  'delete2x': line('circle-x', GREY),
  'deletes2x': line('trash-2', GREY),
  'jiantou2x': line('chevron-right', GREY),
  'gouhei': line('check'),
  'xuanzehei2x': round('check', MALL),
  'xuanzehui2x': line('circle', PALE),
  'pwHide': line('eye-off', GREY),
  'pwShow': line('eye', GREY),
  'hide1': line('eye-off', GREY),
  'show1': line('eye', GREY),
  // money
  'yuezhifu2x': round('wallet', '#f6a531'),
  'weixinzhifu2x': round('message-circle-more', '#3eb35d'),
  'zhifubaozhifu2x': round('credit-card', '#2f86e5'),
  'baiduzhifu2x': round('landmark', '#d94c3d'),
  'integral': line('coins', '#f6a531'),
  'integral_bai': line('coins', '#fff'),
  // orders and goods
  'wuliu2x': line('truck', MALL),
  'tuikuan2x': line('undo-2', MALL),
  'tuihuo2x': line('package-open', MALL),
  'vip_v': line('crown', GOLD),
  // flash sale and membership
  'seckill_rule': line('circle-help', '#fff'),
  'vip/silver': line('crown', '#7b8694'),
  'vip/gold': line('crown', '#b58526'),
  'vip/black': line('crown', '#f0d9b0'),
  'vip/wechat': round('message-circle-more', '#3eb35d'),
  'vip/alipay': round('credit-card', '#2f86e5'),
  'vip/yue': round('wallet', '#f6a531'),
  // entries of the mall home
  'hufu': round('droplets', '#f29c6b'),
  'caizhuang': round('palette', '#e4738b'),
  'lingquan': round('ticket-percent', '#f6a531'),
  'pintuan': round('users-round', '#7f9ee0'),
  'qiandao': round('calendar-check', '#5fb98e'),
  'yaoqing': round('user-round-plus', '#e58aa0'),
  // whoever has no face
  'noLogin': round('user-round', '#c9c2b8'),
}
