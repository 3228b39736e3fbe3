import { pack, t } from './pack'

/** A shop's own page. */
export const store = pack({
  title: t('店铺', 'Shop'),
  Closed: t('已打烊', 'Closed'),
  sale: t('件商品在售', ' goods on sale'),
  Store_information: t('门店信息', 'Stores'),
  fracture: t('折', '/10'),
  receive: t('立即领取', 'Get'),
  toUse: t('去使用', 'Use'),
  qiangguang: t('已抢光', 'All gone'),
  Received: t('已领取', 'Received'),
  changeTab: [t('店铺推荐', 'Our picks'), t('全部商品', 'All goods'), t('商品分类', 'Classes')],
  shelf: t('已下架', 'Off the shelf'),
  soldOut: t('已售罄', 'Sold out'),
  none: t('这里暂时没有商品', 'No goods here yet'),
  favourite: t('收藏店铺', 'Save the shop'),
  share: t('分享店铺', 'Share the shop'),
  addCart: t('加入购物车', 'Add to cart'),
})
