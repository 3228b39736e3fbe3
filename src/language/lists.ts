/*
 * Texts for pages that list goods, shops, areas and favourites. `pack` swaps the texts of a table
 * for getters on that same object, so a lookup gives a plain string in the active language. Look
 * texts up inside a template or a computed value: a string kept in a variable does not follow a
 * later change of language.
 */
import { pack, t } from './pack'

export const proList = pack({
  all: t('全部商品', 'All goods'),
  New: t('新品上市', 'New arrivals'),
  picks: t('店长推荐', 'Our picks'),
  none: t('这里暂时没有商品', 'No goods here yet'),
})

export const mchList = pack({
  title: t('优选店铺', 'Shops for you'),
  Closed: t('已打烊', 'Closed'),
  store: t('进店', 'Visit'),
  sale: t('在售商品', 'On sale'),
  Sold: t('已售', 'Sold'),
  collectors: t('关注', 'Followers'),
  none: t('附近还没有优选店铺', 'No shops here yet'),
})

export const substration = pack({
  time: t('活动时间：', 'From '),
  buy: t('去抢购', 'Buy'),
  none: t('活动暂时没有商品', 'No goods here yet'),
})

export const chooseArea = pack({
  title: t('选择地区', 'Choose your area'),
  search_placeholder: t('输入城市名', 'Name of a city'),
  search: t('搜索', 'Search'),
  current_location: t('当前地区', 'Your area'),
  change_address: t('请选择', 'Choose one'),
  Switch: t('选择区县', 'Districts'),
  none: t('没有这样的城市', 'No such city'),
})

export const discover = pack({
  title: t('发现', 'Discover'),
  recommend: t('相似推荐', 'Similar goods'),
  shop: t('店铺', 'Shop'),
  nofind: t('没有找到相似的商品', 'Nothing similar was found'),
  addCart: t('加入购物车', 'Add to cart'),
})

/**
 * `people_collection` comes right after a number: 12 reads "12人收藏" or "12 followers", so the
 * leading space of the English belongs to the text.
 */
export const collection = pack({
  title: t('收藏', 'Favourites'),
  manage: t('管理', 'Edit'),
  done: t('完成', 'Done'),
  commodity_collection: t('商品', 'Goods'),
  shop_collection: t('店铺', 'Shops'),
  isDel: t('商品已删除', 'No longer sold'),
  shop: t('店铺', 'Shop'),
  be_similar: t('找相似', 'Similar'),
  commodity_Tips: t('还没有收藏的商品', 'No favourite goods yet'),
  people_collection: t('人收藏', ' followers'),
  shop_Tips: t('还没有收藏的店铺', 'No favourite shops yet'),
  Select_all: t('全选', 'All'),
  Cancel_collection: t('取消收藏', 'Remove'),
  pick: t('请先选择', 'Choose some first'),
})
