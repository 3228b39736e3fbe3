import { pack, t } from './pack'

/** Looking for goods. */
export const search = pack({
  title: t('搜索商品', 'Search goods'),
  search: t('搜索', 'Search'),
  History: t('历史搜索', 'Recent'),
  Hot: t('热门搜索', 'Popular'),
  Tips: [
    t('热门搜索已隐藏', 'Popular searches are hidden'),
    t('请输入关键词', 'Enter a word'),
    t('已清空', 'Cleared'),
    t('搜索你想要的商品', 'Search goods'),
  ],
  results: t('搜索结果', 'Search results'),
  none: t('没有找到相关商品', 'No goods found'),
})
