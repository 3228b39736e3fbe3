/*
 * Texts for a merchant who applies for a shop and runs it, with its pickup stores and staff, and
 * for a few mall pages at the end. The tables are packed once, on import, and a change of language
 * rebuilds nothing, because the getters ask `languageType` at each read. Tables share no texts,
 * even where the words are equal: "Open a shop" stands in `apply`, `applyStore` and `applySuc`,
 * and changing one leaves the others.
 */
import { pack, t } from './pack'

/** The merchant's back office. */
export const myStore = pack({
  title: t('我的店铺', 'My store'),
  noStore: t('还没有开通店铺，开店后商品会出现在商城', 'You have no shop yet. Open one, and shoppers find your goods in the mall'),
  apply: t('申请开店', 'Open a shop'),
  inReview: t('申请审核中', 'In review'),
  inReviewDisc: t('店铺资料正在审核，通过后即可开始经营', 'We are looking at your application. Your shop opens as soon as it is approved'),
  Unapprove: t('申请未通过', 'Not approved'),
  reason: t('原因：', 'Reason:'),
  toApply: t('重新申请', 'Apply again'),
  synopsis: t('简介：', 'About:'),
  sweepCode: t('扫码', 'Scan'),
  todayOrder: t('今日订单', 'Orders today'),
  noDeliveryOrder: t('待发货', 'To ship'),
  afterSales: t('售后', 'After-sale'),
  visitors: t('今日访客', 'Visitors today'),
  newIncome: t('今日收入', 'Income today'),
  balance: t('账户余额', 'Balance'),
  platform: t('平台商品', 'Platform goods'),
  myPro: t('我的商品', 'My goods'),
  myOrder: t('我的订单', 'Orders'),
  statistics: t('活动统计', 'Statistics'),
  withdrawal: t('资金管理', 'Funds'),
  myCli: t('我的客户', 'Customers'),
  freight: t('运费设置', 'Freight'),
  coupon: t('优惠券', 'Coupons'),
  cashier: t('收款码', 'Collect'),
  activities: t('平台活动', 'Activities'),
  groups: t('拼团订单', 'Group buys'),
  flashSales: t('秒杀订单', 'Flash sales'),
  storeSetup: t('店铺设置', 'Settings'),
  storeManag: t('门店管理', 'Stores'),
  myStaff: t('我的员工', 'Staff'),
  dorva: t('栖禾生活为您的店铺提供服务', 'Your shop runs on Qihe Life'),
})

/**
 * `wrongID` and `wrongPhone` are for a number that is there but malformed; an empty field has a
 * text of its own. The English speaks of 18 characters rather than digits for the identity card,
 * since the last one can be an X. These lengths are only told to the applicant here, so a check
 * that changes has to be matched by the wording.
 */
export const applyStore = pack({
  title: t('申请开店', 'Open a shop'),
  shopName: t('店铺名称', 'Shop name'),
  nameExisting: t('店铺名称已存在', 'Another shop has this name'),
  information: t('店铺信息', 'About the shop'),
  business: t('经营范围', 'What it sells'),
  username: t('申请人姓名', 'Your name'),
  IDnumber: t('身份证号', 'Identity card'),
  tel: t('手机号码', 'Mobile number'),
  address: t('联系地址', 'Address'),
  nature: t('店铺性质', 'Kind of shop'),
  personal: t('个人', 'Personal'),
  enterprise: t('企业', 'Enterprise'),
  license: t('营业执照', 'Business licence'),
  upload: t('上传', 'Upload'),
  read: t('我已阅读并同意', 'I have read and accept'),
  submit: t('提交申请', 'Apply'),
  /** What stands in the empty fields, and is said when they are left so. */
  storeNamePH: t('请输入店铺名称', 'Name of the shop'),
  storeTitlePH: t('请简单介绍店铺', 'The shop in one sentence'),
  sellRangePH: t('请输入经营范围', 'Such as skin care'),
  userNamePH: t('请输入申请人姓名', 'As on the card'),
  userIDPH: t('请输入身份证号', 'Its 18 characters'),
  userPhonePH: t('请输入手机号码', 'Eleven digits'),
  userAddPH: t('请选择联系地址', 'Choose the address'),
  wrongID: t('身份证号格式错误', 'The number of the identity card is not right'),
  wrongPhone: t('手机号码格式错误', 'The mobile number is not right'),
  accept: t('请先阅读并同意入驻协议', 'Please accept the agreement first'),
})

export const applyAgreement = pack({ title: t('入驻协议', 'Agreement') })

/**
 * `waitReview` sends the applicant to a page by quoting its title. That title is `myStore.title`,
 * so renaming the page means changing the quotation too, in both languages.
 */
export const applySuc = pack({
  title: t('申请开店', 'Open a shop'),
  submittedSuccse: t('提交成功', 'Application sent'),
  waitReview: t('请耐心等待审核，结果会显示在“我的店铺”', 'We look at it soon. The result stands in "My store"'),
})

/**
 * There are two headings for a list of stores: `title` asks for a choice, while `title2` only
 * names the list.
 */
export const storeList = pack({
  title: t('选择自提门店', 'Pickup stores'),
  title2: t('门店列表', 'Stores'),
  address: t('地址', 'Address'),
  Business_Hours: t('营业时间', 'Open'),
  phone: t('电话', 'Phone'),
  none: t('这家店铺还没有自提门店', 'This shop has no pickup store'),
  default1: t('默认', 'Default'),
  edit: t('编辑', 'Edit'),
  Add_stores: t('添加门店', 'Add a store'),
})

/**
 * The placeholders tell typed fields from picked ones: name, phone and street say what to enter,
 * while opening hours and region just say "Choose" in English.
 */
export const addStore = pack({
  title: t('门店信息设置', 'Store'),
  picture: t('头像设置', 'Picture'),
  noPicture: t('请先补充头像信息!', 'Please add a picture first'),
  storeName: t('门店名称', 'Name'),
  storeNamePlaceholder: t('请输入门店名称', 'Name of the store'),
  tel: t('联系电话', 'Phone'),
  telPlaceholder: t('请输入联系电话', 'Number of the store'),
  times: t('营业时间', 'Opening hours'),
  timesPlaceholder: t('请选择营业时间', 'Choose'),
  city: t('所在地区', 'Region'),
  cityPlaceholder: t('请选择省市区', 'Choose'),
  address: t('详细地址', 'Street'),
  addressPlaceholder: t('街道、楼栋、门牌号', 'Street, building, number'),
  setDefault: t('设为默认门店', 'Default store'),
  save: t('保存', 'Save'),
  del: t('删除门店', 'Delete the store'),
})

/**
 * `confirmRemoval` leads straight into what is removed, so it ends in a colon in Chinese and in a
 * space in English. `none` and `empty` are not the same: the first asks for a choice, the second
 * says that a list has no staff in it.
 */
export const storeMyStaff = pack({
  title: t('员工列表', 'Staff'),
  choose: t('选择门店', 'Store'),
  none: t('请选择', 'Choose'),
  all: t('所有门店', 'All stores'),
  move: t('修改门店', 'Move'),
  remove: t('删除', 'Remove'),
  invite: t('邀请员工加入', 'Invite staff'),
  Tips: t('温馨提示', 'Please note'),
  confirmRemoval: t('确认删除员工:', 'Remove '),
  shareTitle: t('快来加入我的店铺吧！', 'Come and join my store!'),
  empty: t('这里还没有员工', 'Nobody works here yet'),
})

/** Pages of the mall that no entry leads to. */
export const mallPages = pack({
  replay: t('直播回放', 'Replay'),
  noFilm: t('没有可以播放的回放', 'There is no film to play'),
  sample: t('分享示例', 'Sharing'),
  sampleTitle: t('栖禾生活 · 门店同款护理，带回家', 'Qihe Life: the care of our stores, at home'),
  sampleText: t('朋友收到的卡片是这样的', 'This is the card that your friends get'),
  share: t('分享给好友', 'Share it'),
})
