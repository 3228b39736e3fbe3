import type { GoodsCard, HomeActions, MallHome, Marketing } from '../../contract/home'
import { timeText } from '../../src/rules/dates'
import { money, times } from '../../src/rules/money'
import { num, open, pageOf, type Answers } from '../answers'
import { walletOf } from '../checkout'
import type { Session } from '../session'
import type { Goods } from '../world/goods'
import { cheapest, stockOf } from './goods'

const ORANGE = [{ item: '#FA700E' }, { item: '#FA700E' }]
const WHITE = [{ item: '#FFFFFF' }, { item: '#FFFFFF' }]

const TABS = [
  { id: 1, pname: '推荐', english_name: 'FOR YOU', of: () => true },
  { id: 2, pname: '护肤', english_name: 'SKIN', of: ({ cat_name }: Goods) => ['精华', '面膜', '洁面', '眼部', '防晒'].includes(cat_name) },
  { id: 3, pname: '彩妆', english_name: 'MAKE-UP', of: ({ cat_name }: Goods) => cat_name === '彩妆' },
  { id: 4, pname: '身体', english_name: 'BODY', of: ({ cat_name }: Goods) => ['护发', '内调'].includes(cat_name) },
]

export function goodsCard(session: Session, goods: Goods): GoodsCard {
  const { price, vip_price } = cheapest(goods)
  const shop = session.world.merchants.find(({ id }) => id === goods.mch_id)
  return {
    id: goods.id,
    cover_map: session.picture(goods.img_arr[0]),
    product_title: goods.name,
    status: goods.status,
    num: stockOf(goods),
    rx: goods.rx,
    tj: goods.tj,
    xp: goods.xp,
    vip_price: money(vip_price),
    vip_yprice: money(price),
    volume: goods.volume,
    logo: session.picture(`images/people/${goods.mch_id + 40}.svg`),
    mch_name: shop?.name ?? '',
  }
}

function flashItems(session: Session) {
  return session.world.flashSales.flatMap(sale => session.world.goods.filter(({ id }) => id === sale.goods_id).map(goods => ({
    pro_id: goods.id,
    type: 'MS',
    id: sale.id,
    imgurl: session.picture(goods.img_arr[0]),
    product_title: goods.name,
    seconds_price: money(sale.price),
    price: money(cheapest(goods).price),
    endtime: timeText(sale.ends),
  })))
}

function groupItems(session: Session) {
  return session.world.goods.slice(20, 24).map((goods, at) => ({
    product_id: goods.id,
    activity_no: at + 1,
    platform_activities_id: 1,
    imgurl: session.picture(goods.img_arr[0]),
    pro_name: goods.name,
    kaiprice: money(times(cheapest(goods).price, 0.8)),
    market_price: money(cheapest(goods).price),
    groupnum: 2 + at % 2,
    sum: goods.volume,
  }))
}

function marketing(session: Session): Marketing[] {
  return [
    { activity_type: 1, plug_type: 8, name: '限时秒杀', list: { pro_list: flashItems(session) } },
    { activity_type: 1, plug_type: 2, name: '超值拼团', list: groupItems(session) },
    { activity_type: 0, plug_type: 0, name: '新品尝鲜', list: session.world.goods.filter(({ xp, status }) => xp && status === 2).slice(0, 6).map(goods => goodsCard(session, goods)) },
  ]
}

function classic(session: Session): Partial<MallHome> {
  const banner = (n: number, url: string) => ({ image: session.picture(`images/banner/${n}.svg`), url })
  return {
    banner: [banner(1, '/pages/goods/goodsDetailed?pro_id=1'), banner(2, '/pages/goods/goodsDetailed?pro_id=9'), banner(3, '/pages/goods/goodsDetailed?pro_id=17')],
    nav_list: [
      ['护肤', 'hufu'], ['彩妆', 'caizhuang'], ['领券', 'lingquan'], ['拼团', 'pintuan'], ['签到', 'qiandao'],
    ].map(([name, icon], at) => ({ appimg: session.picture(`images/icon1/${icon}.png`), name, url: ['/pagesA/search/searchResult?cid=1', '/pagesA/search/searchResult?cid=2', '/pagesA/shop/coupon', '/pagesA/group/group', '/pagesA/shop/sign'][at], status: true })),
    Marketing_list: marketing(session),
    subtraction_list: [{ image: session.picture('images/banner/7.svg'), title: '满 200 减 30', id: 1 }],
  }
}

function configured(session: Session): Partial<MallHome> {
  const size = (val: number) => ({ val })
  const link = (n: number) => ({ image: session.picture(`images/banner/${n}.svg`), url: `/pages/goods/goodsDetailed?pro_id=${n * 3}` })
  const [first, ...goods] = session.world.goods.filter(({ mch_id }) => mch_id === 2)
  return {
    is_diy: true,
    styleConfig: [
      { name: 'headerSerch', placeholder: '搜索商品', bgColor: { color: ORANGE } },
      { name: 'swiperBg', mbConfig: size(0), bgColor: { color: ORANGE }, list: [link(4), link(5)] },
      { name: 'menus', mbConfig: size(20), list: classic(session).nav_list ?? [] },
      {
        name: 'seckill', mbConfig: size(20), numberConfig: size(2), bgColor: { color: WHITE }, themeColor: { color: ORANGE },
        imgConfig: { url: session.picture('images/icon1/msTitle.png') }, seckillBtnImgConfig: { url: session.picture('images/icon1/msBtn.png') },
        list: flashItems(session),
      },
      { name: 'homeAdv', mbConfig: size(20), imgConfig: { url: session.picture('images/banner/6.svg') }, link: `/pages/goods/goodsDetailed?pro_id=${first.id}` },
      {
        name: 'combination', mbConfig: size(20), bgColor: { color: WHITE }, title: '好友拼团', titleBg: { url: session.picture('images/icon1/titleBg.png') },
        txtColor: { color: [{ item: '#1D1B19' }] }, priceTxtColor: { color: ORANGE }, list: groupItems(session),
      },
      { name: 'guide', mbConfig: size(20), bgColor: { color: [{ item: '#EEEBE7' }] } },
      { name: 'homeStore', mbConfig: size(0), title: '附近门店', list: [{ logo: session.picture('images/care/21.svg'), name: '南枝总店', distance: '1.2', url: '/pagesB/home/mchList' }] },
      { name: 'swiperPicture', mbConfig: size(20), list: goods.slice(0, 2).map((_, at) => link(8 + at)) },
      { name: 'homeVideo', mbConfig: size(20), video: session.picture('videos/2.mp4'), imgConfig: { url: session.picture('images/poster.svg') } },
      { name: 'richText', mbConfig: size(20), html: '<p style="text-align:center;color:#9a958f">正品保证 · 七天无理由 · 门店自提</p>' },
      { name: 'blankPage', mbConfig: size(40) },
    ],
  }
}

export const home: Answers<HomeActions> = {
  'index/index': open(({ mch_id }, session) => ({
    is_diy: false,
    typeEmpty: true,
    styleConfig: [],
    bgColor: WHITE,
    onReachBottomBg: [{ item: '#F8F8F8' }, { item: '#F8F8F8' }],
    backheadColor: ORANGE,
    region: { district: '西湖区' },
    xxnum: session.visitor ? 0 : 2,
    banner: [],
    nav_list: [],
    Marketing_list: [],
    is_grade: !session.visitor && walletOf(session).grade_rate < 1,
    fxBg: '',
    distribution_list: [],
    subtraction_list: [],
    bottom_list: TABS.map(({ id, pname, english_name }) => ({ id, pname, english_name })),
    is_sign: false,
    ...(num(mch_id) === 2 ? configured(session) : classic(session)),
  })),

  'index/goods': open(({ id, page }, session) => {
    const tab = TABS.find(one => one.id === num(id)) ?? TABS[0]
    return { class_pro: pageOf(session.world.goods.filter(tab.of), page, 20).map(goods => goodsCard(session, goods)) }
  }),

  'index/near': open(({ longitude, latitude }, session) => ({
    r_mch: session.world.branches
      .map(branch => ({ branch, km: Math.hypot((Number(branch.longitude) - num(longitude)) * 95, (Number(branch.latitude) - num(latitude)) * 111) }))
      .sort((one, other) => one.km - other.km)
      .slice(0, 6)
      .map(({ branch, km }) => ({ logo: session.picture(branch.img), name: branch.name, distance: km.toFixed(1) })),
  })),
}
