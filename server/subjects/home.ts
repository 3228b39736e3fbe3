/*
 * Builds the home page of the mall and the lists that hang on it: goods by tab, the app update and
 * nearby branches. The page starts from plain defaults, over which one of two variants is laid:
 * configured for shop 2, made of named blocks in styleConfig, and classic for the rest, with its
 * banners, menu and marketing lists. The small builders at the top turn the rows of each kind of
 * offer into the shape the page expects, and the flash sale and group lists feed both variants.
 */
import type { HomeActions, MallHome, Marketing } from '../../contract/home'
import { dayText, timeText } from '../../src/rules/dates'
import { OPEN } from '../../src/rules/flashSales'
import { num, open, pageOf, type Answers } from '../answers'
import { auctionRow, runningAuctions } from '../rules/auctionRows'
import { offeredBargains } from '../rules/bargains'
import { nearestFirst } from '../rules/branches'
import { CLASSES, isOfClass, onSale } from '../rules/catalogue'
import { offeredForPoints } from '../rules/exchanges'
import { flashItemsOf, secondsLeft } from '../rules/flashSales'
import { goodsCard } from '../rules/goodsTiles'
import { groupRows } from '../rules/groupRows'
import { isMember, memberRate } from '../rules/membership'
import { sharedItem, sharedOnSale } from '../rules/sharedGoods'
import { shopperMessagesOf } from '../rules/shopperMessages'
import type { Session } from '../session'

const ORANGE = [{ item: '#FA700E' }, { item: '#FA700E' }]
const GROUND = [{ item: '#F8F8F8' }, { item: '#F8F8F8' }]

/** The first tab shows everything, each of the others a class. */
const TABS = [{ cid: 1, pname: '推荐', english_name: 'FOR YOU' }, ...CLASSES.filter(({ sid }) => !sid)]

/** Sales of the shops: the platform's are opened in another way. */
function flashItems(session: Session) {
  // The slot is taken out of each item and replaced by its end as text and the seconds that
  // remain.
  return flashItemsOf(session, ({ type, sale }) => type === OPEN && !sale.platform_activities_id).map(({ slot, ...item }) => ({ ...item, endtime: timeText(slot.ends), lefttime: secondsLeft(slot.ends) }))
}

function groupItems(session: Session) {
  // The status is checked before the cut, so ended or coming activities don't use up one of the
  // four places. Fields are renamed on the way: min_price becomes kaiprice and sales_volume
  // becomes sum, with 0 where a row has no count.
  return groupRows(session, false, 1).filter(({ product_status }) => product_status === 1).slice(0, 4).map(({ min_price, groupnum = 0, sales_volume = 0, ...goods }) => ({ ...goods, kaiprice: min_price, groupnum, sum: sales_volume }))
}

function bargainItems(session: Session) {
  // Offers whose time has run out are dropped here; unlike the group list, this one has no upper
  // limit.
  return offeredBargains(session).filter(({ leftTime }) => leftTime > 0).map(({ img, title, min_price, price }) => ({ img, title, min_price, price }))
}

function marketing(session: Session): Marketing[] {
  // The xp mark is read from the finished card, so the cards are made before the new products are
  // picked and cut to six.
  const cards = onSale(session.world).map(goods => goodsCard(session, goods))
  // The shapes differ: the flash sales sit in an object under pro_list, the other lists are plain
  // arrays. A block stays in the answer with an empty list when it has nothing to offer.
  return [
    { activity_type: 1, plug_type: 8, name: '限时秒杀', list: { pro_list: flashItems(session) } },
    { activity_type: 1, plug_type: 2, name: '超值拼团', list: groupItems(session) },
    { activity_type: 1, plug_type: 3, name: '好友砍价', list: bargainItems(session) },
    { activity_type: 1, plug_type: 4, name: '限时竞拍', list: runningAuctions(session).slice(0, 5).map(auction => auctionRow(session, auction)) },
    { activity_type: 1, plug_type: 7, name: '积分兑换', list: offeredForPoints(session).slice(0, 6).map(({ imgurl, product_title, money: beside, integral }) => ({ imgurl, product_title, money: beside, integral })) },
    { activity_type: 0, plug_type: 0, name: '新品尝鲜', list: cards.filter(({ xp }) => xp).slice(0, 6) },
  ]
}

function classic(session: Session): Partial<MallHome> {
  // The number picks just the picture; the target is given separately, as in banner 2, which leads
  // to goods 9.
  const banner = (n: number, url: string) => ({ image: session.picture(`images/banner/${n}.svg`), url })
  // Menu names and addresses are two arrays joined by position, so an entry must be added, moved
  // or removed in both: position 3 pairs 拼团 with /pagesA/group/group. Shared goods are narrowed to
  // level 1 before the cut to six, and reductions whose end has passed are left out.
  return {
    banner: [banner(1, '/pages/goods/goodsDetailed?pro_id=1'), banner(2, '/pages/goods/goodsDetailed?pro_id=9'), banner(3, '/pages/goods/goodsDetailed?pro_id=17')],
    nav_list: [
      ['护肤', 'hufu'], ['彩妆', 'caizhuang'], ['领券', 'lingquan'], ['拼团', 'pintuan'], ['签到', 'qiandao'], ['邀请', 'yaoqing'],
    ].map(([name, icon], at) => ({ appimg: session.picture(`images/icon1/${icon}.png`), name, url: ['/pagesA/search/searchResult?cid=2', '/pagesA/search/searchResult?cid=3', '/pagesA/shop/coupon', '/pagesA/group/group', '/pagesA/shop/sign', '/pagesA/shop/invite'][at], status: true })),
    Marketing_list: marketing(session),
    fxBg: session.picture('images/banner/6.svg'),
    distribution_list: sharedOnSale(session).filter(({ level }) => level === 1).slice(0, 6).map(shared => sharedItem(session, shared)),
    subtraction_list: session.world.reductions.filter(({ ends }) => ends.getTime() > Date.now()).map(({ id, title }) => ({ image: session.picture('images/banner/11.svg'), title, id })),
  }
}

function configured(session: Session): Partial<MallHome> {
  const size = (val: number) => ({ val })
  // Here picture and target come from one number: link(4) shows banner 4 and leads to goods 12,
  // link(5) to goods 15. Changing a number changes both.
  const link = (n: number) => ({ image: session.picture(`images/banner/${n}.svg`), url: `/pages/goods/goodsDetailed?pro_id=${n * 3}` })
  // The first goods of shop 2 become the target of the homeAdv block. Its id is read directly, so
  // the shop must have at least one.
  const [first, ...goods] = session.world.goods.filter(({ mch_id }) => mch_id === 2)
  // The menus block takes its entries from classic, so a change to that menu shows in both
  // variants. The seckill and combination blocks likewise share their lists with the marketing
  // blocks of the classic page.
  return {
    is_diy: true,
    bgColor: GROUND,
    styleConfig: [
      { name: 'headerSerch', placeholder: '搜索商品', bgColor: { color: ORANGE } },
      { name: 'swiperBg', mbConfig: size(0), bgColor: { color: ORANGE }, list: [link(4), link(5)] },
      { name: 'menus', mbConfig: size(20), list: classic(session).nav_list ?? [] },
      {
        name: 'seckill', mbConfig: size(20), numberConfig: size(2), bgColor: { color: GROUND }, themeColor: { color: ORANGE },
        imgConfig: { url: session.picture('images/icon1/msTitle.png') }, seckillBtnImgConfig: { url: session.picture('images/icon1/msBtn.png') },
        list: flashItems(session),
      },
      { name: 'homeAdv', mbConfig: size(20), imgConfig: { url: session.picture('images/banner/7.svg') }, link: `/pages/goods/goodsDetailed?pro_id=${first.id}` },
      {
        name: 'combination', mbConfig: size(20), bgColor: { color: GROUND }, title: '好友拼团', titleBg: { url: session.picture('images/icon1/titleBg.png') },
        txtColor: { color: [{ item: '#1D1B19' }] }, priceTxtColor: { color: ORANGE }, list: groupItems(session),
      },
      { name: 'guide', mbConfig: size(20), bgColor: { color: [{ item: '#EEEBE7' }] } },
      { name: 'homeStore', mbConfig: size(0), title: '附近门店', list: [{ logo: session.picture('images/care/21.svg'), name: '南枝总店', distance: '1.2', url: '/pagesB/home/mchList' }] },
      { name: 'swiperPicture', mbConfig: size(20), list: goods.slice(0, 2).map((_, at) => link(8 + at)) },
      { name: 'homeVideo', mbConfig: size(20), video: session.picture('videos/2.mp4'), imgConfig: { url: session.picture('images/banner/12.svg') } },
      { name: 'richText', mbConfig: size(20), html: '<p style="text-align:center;color:#9a958f">正品保证 · 七天无理由 · <a href="/pagesB/home/mchList">门店自提</a></p>' },
      { name: 'blankPage', mbConfig: size(40) },
    ],
  }
}

/**
 * The chosen variant is spread last in index/index, so its fields replace the defaults above it; a
 * default placed after the spread would overwrite the variant. The defaults also fill what a
 * variant leaves out, such as the empty banner of the configured page. For a visitor xxnum is 0
 * and is_sign false, without looking into messages or sign-ins. For a known person is_sign is true
 * as long as today has no sign-in of theirs. typeEmpty is true when at least one product is on
 * sale.
 */
export const home: Answers<HomeActions> = {
  'index/index': open(({ mch_id }, session) => ({
    is_diy: false,
    typeEmpty: onSale(session.world).length > 0,
    styleConfig: [],
    bgColor: GROUND,
    onReachBottomBg: GROUND,
    backheadColor: ORANGE,
    region: { district: '西湖区', GroupID: '330106' },
    xxnum: session.visitor ? 0 : shopperMessagesOf(session).filter(({ read }) => !read).length,
    banner: [],
    nav_list: [],
    Marketing_list: [],
    is_grade: isMember(session),
    grade_rate: memberRate(session),
    fxBg: '',
    distribution_list: [],
    subtraction_list: [],
    bottom_list: TABS.map(({ cid, pname, english_name = '' }) => ({ id: cid, pname, english_name })),
    is_sign: !session.visitor && !session.world.signIns.some(({ user_id, day }) => user_id === session.person.id && day === dayText(new Date())),
    ...(num(mch_id) === 2 ? configured(session) : classic(session)),
  })),

  'index/goods': open(({ id, page }, session) => ({
    class_pro: pageOf(onSale(session.world).filter(isOfClass(num(id))), page, 20).map(goods => goodsCard(session, goods)),
  })),

  'index/newapp': open((_, { world }) => ({ newapp: world.appUpdate })),

  'index/near': open(({ longitude, latitude }, session) => {
    // The branches are sorted by distance before the cut, so the six that remain are the nearest.
    const stores = nearestFirst(session.world.branches, longitude, latitude)
    return { r_mch: stores.slice(0, 6).map(({ branch, distance }) => ({ logo: session.picture(branch.img), name: branch.name, distance })) }
  }),
}
