/*
 * Texts for the seller's side of an order: lists, a single order, shipping, answers to after-sale
 * requests and handing goods over at pickup. `list` is spread into `storeMyOrder` while it still
 * holds `Text` objects, which `pack` needs to find. The spread copies the top level only, so
 * `badge` is one object in both places and gets its getters there. A second table built from
 * `list` would need a `badge` of its own, since `pack` cannot take strings that are already read
 * out.
 */
import { pack, t } from './pack'

/** What every list of sold orders says. */
const list = {
  today: t('今天', 'Today'),
  orderNo: t('订单编号', 'Order'),
  recommend: t('推荐人:', 'Led here by: '),
  nobody: t('无', 'nobody'),
  customer: t('顾客:', 'Customer: '),
  total: t('合计', 'Total'),
  noOrder: t('暂无订单', 'No orders'),
  obligation: t('待付款', 'To be paid'),
  waitSend: t('待发货', 'To send'),
  waitReceiving: t('待收货', 'On its way'),
  comment: t('待评价', 'To be reviewed'),
  done: t('已完成', 'Done'),
  orderClosed: t('已关闭', 'Closed'),
  returnReview: t('售后待审核', 'Request to answer'),
  agreeReplacement: t('已同意换货，等待寄回', 'Exchange agreed, not sent back yet'),
  agreeReturn: t('已同意退货，等待寄回', 'Return agreed, not sent back yet'),
  refusedReturn: t('已拒绝退货', 'Return refused'),
  receiveMerchant: t('买家已寄回，待收货', 'On its way back'),
  agreeRefund: t('已同意退款', 'Refunded'),
  rejectReturn: t('已拒收退货，待寄回', 'Return rejected, to send back'),
  refusedRefund: t('已拒绝退款', 'Refund refused'),
  agreeAndRefund: t('已退货退款', 'Returned and refunded'),
  sendMerchandise: t('换货商品已寄出', 'Replacement sent'),
  afterComplete: t('售后已完成', 'Request met'),
  closeOrder: t('关闭订单', 'Close'),
  audit: t('审核', 'Answer'),
  details: t('查看详情', 'Details'),
  editOrder: t('编辑订单', 'Edit'),
  delivery: t('发货', 'Send'),
  checkLogistics: t('查看物流', 'Track'),
  refund: t('退款', 'Refund'),
  backSend: t('回寄', 'Send another'),
  refuse: t('拒绝', 'Refuse'),
  verificationCode: t('输入核销码', 'Enter the code'),
  scanQRcode: t('扫码提取', 'Scan the code'),
  badge: {
    pt: t('拼团', 'Group'),
    kj: t('砍价', 'Bargain'),
    jp: t('竞拍', 'Auction'),
    fx: t('分销', 'Shared'),
    zt: t('自提', 'Pickup'),
    ms: t('秒杀', 'Flash sale'),
  },
  askClose: t('关闭后买家不能再付款，确定关闭吗？', 'Nobody can pay for it then. Close this order?'),
  asked: t('这些商品有售后申请，请先处理申请再发货', 'There is a request for these goods. Please answer it before you send them'),
  refunded: t('已退款', 'Paid back'),
  chooseGoods: t('请选择要发货的商品', 'Choose what you send'),
}

/** All orders of a shop. */
export const storeMyOrder = pack({
  ...list,
  title: t('我的订单', 'Orders'),
  searchPlace: t('搜索订单号、顾客或商品', 'Order, customer or goods'),
  search: t('搜索', 'Search'),
  tabList: [t('全部', 'All'), t('待付款', 'To be paid'), t('待发货', 'To send'), t('售后', 'Requests')],
})

/**
 * "To send" is tab 1 here but tab 2 in `storeMyOrder.tabList`, so the index of a tab means
 * something only within its own list. The names of states and the buttons are not in this table:
 * `list` is not exported, and other modules reach its texts through `storeMyOrder`.
 */
export const MsIndex = pack({
  title: t('限时秒杀', 'Flash sales'),
  tabs: [t('全部', 'All'), t('待发货', 'To send')],
})

/**
 * There is no tab for unpaid orders, so "Requests" moves up to 2, while it is 3 in
 * `storeMyOrder.tabList`. Code that serves both lists has to map the tabs and cannot pass an index
 * on.
 */
export const fight_manage = pack({
  title: t('拼团管理', 'Group buys'),
  tabTitle: [t('全部', 'All'), t('待发货', 'To send'), t('售后', 'Requests')],
})

/** The boxes in which a shop answers. */
export const answers = pack({
  information: t('物流信息', 'The parcel'),
  refusalReasons: t('拒绝原因', 'Why not?'),
  refusalPlaceholder: t('请输入拒绝原因', 'Tell the customer why'),
  refundSum: t('退款金额', 'Refund'),
  refundSum1: t('请输入退款金额', 'Enter an amount'),
  refundSumDisc1: t('最多可退', 'At most'),
  refundSumDisc2: t('，将原路退回', ', goes back the way it came'),
  points: t('没有需要退回的金额，积分将退给顾客', 'No money is left to go back. The customer gets the points'),
  over: t('这件商品的钱已经退回', 'This has been paid back already'),
  nothing: t('没有需要退回的金额', 'There is no money to go back'),
  done: { refuse: t('已拒绝', 'Refused'), refund: t('退款成功', 'Refunded'), ship: t('发货成功', 'Sent'), give: t('寄出成功', 'Sent') },
  cancel: t('取消', 'Cancel'),
  confirm: t('确定', 'OK'),
})

/** One sold order. */
export const mystore_order = pack({
  title: t('订单详情', 'Order'),
  edit: t('编辑', 'Edit'),
  order: t('订单号', 'Order'),
  copy: t('复制', 'Copy'),
  copied: t('复制成功', 'Copied'),
  order_time: t('下单时间', 'Ordered'),
  Buyer: t('买家', 'Buyer'),
  username: t('收货人', 'Name'),
  phone: t('手机号', 'Phone'),
  address: t('所在地区', 'Region'),
  address_placeholder: t('请选择省市区', 'Choose a region'),
  addressinfo: t('详细地址', 'Address'),
  addressinfo_placeholder: t('请输入详细地址', 'Street and house'),
  Order_notes: t('订单备注', 'Notes'),
  Total: t('商品总额', 'Goods'),
  amount: [t('优惠券', 'Coupon'), t('优惠', ''), t('会员优惠', 'Member discount'), t('优惠券', 'Coupon'), t('折扣', 'Discount'), t('会员折扣', 'Member discount'), t('满减', 'Reduction')],
  platform: t('平台优惠券', 'Mall coupon'),
  lowered: [t('商家改价优惠', 'Price lowered by'), t('商家加价', 'Price raised by')],
  fracture: t('折', '/10'),
  freight: t('运费', 'Freight'),
  Order_total: t('订单总额', 'Total'),
  Paid_in: t('实付金额', 'Payment'),
  View_Logistics: t('查看物流', 'Track'),
  deliver: t('发货', 'Send'),
  QR: t('输入核销码', 'Enter the code'),
  QRs: t('扫码提取', 'Scan the code'),
  complete: t('完成', 'Save'),
  wrongPrice: t('请输入正确的金额', 'Enter an amount'),
  saved: t('修改成功', 'Saved'),
  askRefund: t('申请退款', 'Refund'),
  refundTitle: t('退款详情', 'Refund'),
  buyer: t('买家:', 'Buyer: '),
  number: t('订单号:', 'Order: '),
  received: t('实际收款:', 'Received: '),
  back: t('退款金额:', 'Refund: '),
})

/**
 * `none` is for an order with nothing left that can be sent. When goods could be sent but none is
 * ticked, `storeMyOrder.chooseGoods` has the fitting words.
 */
export const shipments = pack({
  title: t('发货', 'Send'),
  Select_all: t('全选', 'All'),
  deliver: t('发货', 'Send'),
  none: t('没有可以发货的商品', 'Nothing can be sent now'),
})

/** A request that is answered for the first time. */
export const storeRefund = pack({
  title: t('退货审核', 'Request'),
  Return_type: [t('退货类型', 'Kind'), t('退货退款', 'Return and refund'), t('仅退款', 'Refund only'), t('换货', 'Exchange')],
  refund_amount: t('退款金额', 'Amount'),
  Return_why: t('申请原因', 'Why'),
  picture: t('图片凭证', 'Photos'),
  refuse: t('拒绝', 'Refuse'),
  adopt: t('通过', 'Agree'),
  ask: t('确定通过申请吗？买家会寄回商品', 'Agree? The customer then sends the goods back'),
})

/**
 * `returnList` counts the kinds of request from 0, whereas `storeRefund.Return_type` has its label
 * at 0 and the same kinds from 1. An exchange is therefore `returnList[2]` but `Return_type[3]`.
 * Two parcels can appear on this page: `returnLogistics` and `returnTime` belong to the one from
 * the customer, the same names with a 1 to the one from the shop. `sendTips` and `passTips` each
 * hold the question first and then what follows from a yes.
 */
export const returnDetail = pack({
  title: t('退货详情', 'Request'),
  returnInfo: t('退货信息', 'Request'),
  orderNumber: t('订单编号', 'Order'),
  appliTime: t('申请时间', 'Sent'),
  returnType: t('退货类型', 'Kind'),
  returnList: [t('退货退款', 'Return and refund'), t('仅退款', 'Refund only'), t('换货', 'Exchange')],
  refund: t('退款金额', 'Amount'),
  reasons: t('申请原因', 'Why'),
  credentials: t('上传凭证', 'Photos'),
  records: t('审核记录', 'Answers'),
  auditResult: t('审核结果', 'Answer'),
  reviewTime: t('审核时间', 'Answered'),
  refusalReasons: t('拒绝原因', 'Why not'),
  refundAmount: t('退款金额', 'Refunded'),
  returnLogistics: t('买家寄回物流', 'Sent back by'),
  returnTime: t('买家寄回时间', 'Sent back'),
  returnLogistics1: t('商家寄出物流', 'Sent by you'),
  returnTime1: t('商家寄出时间', 'Sent'),
  reject: t('拒绝', 'Refuse'),
  pass: t('通过', 'Agree'),
  sendTips: [t('确认已收到买家寄回的商品？', 'Have the goods come back?'), t('通过后请寄出换货商品', 'Then send the replacement')],
  toSend: t('去寄出', 'Send it'),
  giveBack: t('寄回商品', 'Send the goods back'),
  passTips: [t('确定通过申请吗？', 'Agree to this request?'), t('通过后买家会寄回商品', 'The customer then sends the goods back')],
})

/**
 * `input` names the two ways to give the code, typing at 0 and scanning at 1. `Tips` is a list
 * although it has one text, so it is read as `Tips[0]`.
 */
export const QRcode = pack({
  title: t('扫一扫', 'Pickup'),
  input: [t('输入核销码', 'Enter the code'), t('扫一扫', 'Scan the code')],
  hint: t('请让顾客出示核销码', 'Ask the customer for the pickup code'),
  Tips: [t('正在验证', 'Checking')],
})

/**
 * These texts belong to the moment after a code was accepted, when the goods still have to change
 * hands. `Tips` is a list of one here too, and using it without an index would give an array in
 * place of a string.
 */
export const QRsuccess = pack({
  title: t('扫码提取', 'Pickup'),
  Validation: t('验证成功', 'The code is right'),
  Tips: [t('请把商品交给顾客', 'Hand the goods over')],
  order_number: t('订单编号', 'Order'),
  Payment: t('实付金额', 'Paid'),
  View_order: t('查看订单', 'See the order'),
  Back: t('返回', 'Back'),
})

/**
 * Pickup by typed code takes two steps, and each has a label and a text for while it runs: `find`
 * and `finding` look the order up, `use` and `using` record a handover. `counts` puts the pieces
 * handed over before the total, so 1/3 means that two are still to be collected.
 */
export const QRdraw = pack({
  title: t('输入核销码', 'Pickup'),
  QR_placeholder: t('请输入核销码', 'Enter the code'),
  code: t('核销码', 'Code'),
  find: t('查询', 'Find'),
  finding: t('查询中.....', 'Looking…'),
  use: t('核销', 'Hand one over'),
  using: t('核销中.....', 'Writing it down…'),
  user: t('下单用户名', 'Customer'),
  mobile: t('手机号', 'Phone'),
  time: t('下单时间', 'Ordered'),
  counts: t('已核销数量/总数量', 'Handed over / in all'),
  order: t('订单号:', 'Order: '),
})
