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

/** The icons that pages name, by file name without its ending. */
export const icons: Record<string, Icon> = {
  // signs and arrows
  'guanbi2x': line('x'),
  'close2x': line('x', GREY),
  'qiandaoguanbi2x': line('circle-x', '#fff'),
  'delete2x': line('circle-x', GREY),
  'deletes2x': line('trash-2', GREY),
  'jiantou': line('chevron-right', GREY),
  'jiantou2x': line('chevron-right', GREY),
  'jiantouhei2x': line('chevron-right'),
  'jiantouBottom': line('chevron-down', GREY),
  'jiantouTop': line('chevron-up', GREY),
  'gouhei': line('check'),
  'chooseMe': line('circle-check', MALL),
  'xuanzehei2x': round('check', MALL),
  'xuanzehui2x': line('circle', PALE),
  'add_1': line('plus'),
  'jianX': line('minus'),
  'searchNew': line('search', GREY),
  'storeEdit': line('pencil', GREY),
  'pwHide': line('eye-off', GREY),
  'pwShow': line('eye', GREY),
  'hide1': line('eye-off', GREY),
  'show1': line('eye', GREY),
  // money
  'yuezhifu2x': round('wallet', '#f6a531'),
  'weixinzhifu2x': round('message-circle-more', '#3eb35d'),
  'zhifubaozhifu2x': round('credit-card', '#2f86e5'),
  'baiduzhifu2x': round('landmark', '#d94c3d'),
  'qianbaochongzhi': line('wallet', GOLD),
  'qianbaotixian': line('hand-coins', GOLD),
  'tixian': line('hand-coins', GOLD),
  'mingxi': line('receipt-text', GOLD),
  'add-bank-card': line('credit-card', GOLD),
  'integral': line('coins', '#f6a531'),
  'integral_bai': line('coins', '#fff'),
  'integral_hei': line('coins'),
  'integral_hui': line('coins', GREY),
  // orders and goods
  'store': line('store'),
  'fenlei': line('layers'),
  'wuliu2x': line('truck', MALL),
  'tuikuan2x': line('undo-2', MALL),
  'tuihuo2x': line('package-open', MALL),
  'daifukuan': line('wallet'),
  'daifahuo': line('package'),
  'daishouhuo': line('truck'),
  'daipingjia': line('message-circle-more'),
  'shouhou': line('undo-2'),
  'gd_inner': line('history', MALL),
  'fx_bottom': line('map-pin', MALL),
  'vip_v': line('crown', GOLD),
  // ways to share
  'wechat': round('message-circle-more', '#3eb35d'),
  'fdc': round('aperture', '#5b9fd6'),
  'ewmShare': round('qr-code', '#b7905b'),
  // the merchant's back office
  'mystore_qr': line('scan-line', '#fff'),
  'commodity_up2x': round('package-plus', '#f29c6b'),
  'myPro': round('package', '#b7905b'),
  'myOrder': round('clipboard-list', '#7f9ee0'),
  'ULPro': round('chart-column', '#5fb98e'),
  'myCha': round('wallet', '#8c7fa8'),
  'myCli': round('users-round', '#c98a7d'),
  'mch_freight': round('truck', '#6f9aa8'),
  'storeSet': round('settings', '#7f8fa8'),
  'storeSite': round('map-pin', '#86a08c'),
  'mch/ecode': line('qr-code', GOLD),
  'mch/skrcord': line('receipt-text', GOLD),
  'mch/refresh': line('refresh-cw', GOLD),
  'mch/edit': line('pencil', GREY),
  // sign-in, flash sale and membership
  'sign_core': line('coins', '#f6a531'),
  'sign_right': round('check', '#f6a531'),
  'sign_gift': line('gift', MALL),
  'sign_rule': line('circle-help', '#fff'),
  'sign_suc': round('calendar-check', '#f6a531'),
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
  'gengxin': round('rocket', '#fa700e'),
  'homeNew': line('sparkles', MALL),
  'homePick': line('gift', MALL),
  // areas of the staff home
  'tileAppointment': round('calendar-clock', '#b7905b'),
  'tileReport': round('notebook-pen', '#7f8fa8'),
  'tileCustomers': round('users-round', '#c98a7d'),
  'tileGuide': round('book-open', '#86a08c'),
  'tileDiary': round('sparkles', '#d49a6a'),
  'tileModel': round('trophy', '#c9a24a'),
  'tileShopCard': round('store', '#8c7fa8'),
  'tilePlan': round('target', '#6f9aa8'),
  // nothing there
  'noOrder': line('inbox', PALE),
  'noPro': line('package-x', PALE),
  'noFind': line('search-x', PALE),
  'noFreight': line('truck', PALE),
  'noRecord': line('receipt-text', PALE),
  'no_active': line('calendar-check', PALE),
  'exchangeNo': line('gift', PALE),
  'wukehu': line('users-round', PALE),
  'zwwl': line('truck', PALE),
  'noStore': line('store', PALE),
  'checkIng': line('hourglass', PALE),
  'noLogin': round('user-round', '#c9c2b8'),
}
