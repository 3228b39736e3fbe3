/*
 * Words the freight templates of a shop, from their list through the form and its rules to the
 * choice of provinces, and then the picking of platform goods and how these are sold. The two
 * subjects meet where goods need a template: both later packs have a text for a shop that has
 * none.
 */
import { pack, t } from './pack'

export const freight = pack({
  title: t('运费设置', 'Freight'),
  default1: t('默认', 'Default'),
  beUsed: t('使用中', 'In use'),
  unused: t('未使用', 'Not in use'),
  see: t('查看', 'View'),
  edit: t('编辑', 'Edit'),
  noFreight: t('还没有运费模板', 'No freight templates yet'),
  add: t('添加运费模板', 'Add a template'),
})

/**
 * `titles` is keyed by what the form is opened for: adding, editing or only viewing. The Chinese
 * `freight` is a unit with its noun, to be read after the amount: 8 gives "8元运费", in English "8
 * yuan".
 */
export const freight_add = pack({
  titles: { add: t('添加运费模板', 'New template'), edit: t('编辑运费模板', 'Edit template'), see: t('查看运费模板', 'Freight template') },
  name: t('模板名称', 'Name'),
  rules: t('运费规则', 'Rules'),
  addRule: t('添加规则', 'Add a rule'),
  freight: t('元运费', 'yuan'),
  setDefault: t('设为默认', 'Make default'),
  save: t('保存', 'Save'),
  del: t('删除模板', 'Delete'),
  delRule: t('删除规则', 'Delete this rule'),
  confirmDel: t('确定删除这个运费模板吗？', 'Delete this template?'),
  noName: t('请输入模板名称', 'Give it a name'),
  noRules: t('请添加运费规则', 'Add a rule first'),
  saved: t('保存成功', 'Saved'),
  deleted: t('删除成功', 'Deleted'),
})

export const freight_rules = pack({
  title: t('添加规则', 'New rule'),
  freight: t('运费金额', 'Freight'),
  freightPlacehold: t('请输入运费金额', 'Amount in yuan'),
  choose: t('选择省份', 'Provinces'),
  choosePlacehold: t('请选择省份', 'Choose provinces'),
  save: t('保存', 'Save'),
})

/**
 * `chooseTips` is the answer to saving with no province chosen, while `choosePlacehold` in
 * `freight_rules` fills the empty field.
 */
export const freight_sheng = pack({
  title: t('选择省份', 'Provinces'),
  checkAll: t('全选', 'All'),
  save: t('保存', 'Save'),
  chooseTips: t('请选择省份', 'Choose a province first'),
})

/** What a shop picks from the platform to sell. */
export const choose_shopping = pack({
  title: t('平台商品', 'Platform goods'),
  tabs: [t('拼团', 'Group buys'), t('秒杀', 'Flash sales')],
  nopro: t('暂无商品', 'Nothing to pick yet'),
  selected: t('已选', 'Chosen:'),
  items: t('件', ''),
  add: t('添加商品', 'Add'),
  pleaseChoose: t('请选择商品', 'Choose something first'),
  all: t('全部', 'All'),
  classify: t('分类', 'Class'),
  subclass: t('子分类', 'Subclass'),
  brand: t('品牌', 'Brand'),
  more: t('更多', 'More'),
  productName: t('商品名称', 'Name'),
  productNamePlaceholder: t('请输入商品名称', 'Part of the name'),
  reset: t('重置', 'Reset'),
  search: t('确定', 'OK'),
  kucun: t('库存', 'In stock'),
  checkAll: t('全选', 'All'),
  nofreight: t('还没有运费模板，现在去添加吗？', 'There is no freight template yet. Add one now?'),
  cancel: t('取消', 'Cancel'),
  confirm: t('去添加', 'Add one'),
  addSuc: t('添加成功', 'Added'),
})

/**
 * `noTime` speaks of both ends of the period, so it fits when either is absent. `noTemplate` only
 * states that there is none, unlike `nofreight` in `choose_shopping`, which asks whether to add
 * one and needs a button for each answer.
 */
export const choose_freight = pack({
  title: t('商品设置', 'How it is sold'),
  time: t('时间选择', 'Time'),
  begin: t('请选择开始时间', 'Begins'),
  end: t('请选择结束时间', 'Ends'),
  music: t('音乐选择', 'Music'),
  noMusic: t('请选择背景音乐', 'Choose some music'),
  noTime: t('请选择时间范围', 'Choose when it begins and ends'),
  noTemplate: t('店铺还没有运费模板', 'The shop has no freight template yet'),
  adding: t('添加中..', 'One moment...'),
  confirm: t('确定', 'OK'),
})
