/*
 * Supplies the words a buyer meets from the cart to the result of paying, in Chinese and English.
 * The packs share no text with each other: the same word, such as the one for cancelling, stands
 * in several and has to be changed in each. Where an order or a payment may have gone through
 * without an answer, the wording is kept apart from that of a plain failure.
 */
import { pack, t } from './pack'

/**
 * `topRight1` and `topRight2` are the two faces of one switch, into editing and out of it. The
 * English `combined` and `settlement` end in a space so that what is put behind them does not
 * stick to the word; trimming them would lose that gap.
 */
export const shoppingCart = pack({
  title: t('购物车', 'Cart'),
  topRight1: t('编辑', 'Edit'),
  topRight2: t('完成', 'Done'),
  unLoginText: t('登录后查看购物车里的商品', 'Log in to see your cart'),
  unLoginBtn: t('去登录', 'Log in'),
  noStockDisc: t('该规格已售罄，请选择其他规格', 'Sold out, choose another one'),
  failureGood: t('失效商品', 'No longer offered'),
  clearFailure: t('清空失效商品', 'Clear these'),
  failure: t('失效', 'Gone'),
  proDown: t('暂时不能购买', 'Cannot be bought now'),
  checkAll: t('全选', 'All'),
  combined: t('合计：', 'Total: '),
  settlement: t('去结算', 'Check out '),
  delBtn: t('删除', 'Delete'),
  noShop: t('购物车还是空的', 'Your cart is empty'),
  noShopBtn: t('去逛逛', 'Go shopping'),
  delDisc: t('确定删除选中的商品吗？', 'Delete the chosen goods?'),
  cancel: t('取消', 'Cancel'),
  confirm: t('确定', 'OK'),
  ordered: t('商品已提交订单，请到“我的订单”付款', 'These goods are ordered. You can pay for them in My orders'),
  pick: t('请选择商品', 'Choose something first'),
})

/**
 * `Discount` and `Tips` are told apart by place alone, so a text put in between moves those after
 * it. With 5 between `Tips[1]` and `Tips[2]` the buyer reads ":优惠5元" or ": −5 yuan". `fracture`
 * follows a number of tenths that are still paid: 8 gives "8折" or "8/10", which is 20 percent off.
 * `unknown` must not be replaced by a plain failure, as the order may exist and a second try could
 * place another. `notDelivered` is worded to follow a name.
 */
export const pay = pack({
  orderDetailsr: {
    title: t('确认订单', 'Confirm your order'),
    vip_price: t('会员价 ', 'Member '),
    freight: t('运费', 'Freight'),
    Free_mail: t('包邮', 'Free'),
    undelivered: t('不配送到该地区', 'Not delivered there'),
    noFreight: t('填写收货地址后计算', 'Depends on your address'),
    Clip_coupons: t('店铺优惠券', 'Shop coupon'),
    choose: t('请选择', 'Choose'),
    Order_notes: t('订单备注', 'Notes'),
    order_placeholder: t('选填，可与商家协商', 'Anything the shop should know'),
    Subtotal: t('小计', 'Subtotal'),
    reduction: t('会员已优惠', 'Member saving'),
    reduction1: t('分销已优惠', 'Saving'),
    Discount: [
      t('平台优惠券', 'Mall coupon'),
      t('请选择', 'Choose'),
      t('优惠券', 'Coupon'),
      t('满减优惠', 'Money off'),
      t('会员折扣', 'Member discount'),
      t('分销折扣', 'Discount'),
    ],
    Tips: [t('不使用优惠券', 'No coupon'), t(':优惠', ': −'), t('元', ' yuan'), t('已优惠：', 'Saved: '), t(':免邮', ': free delivery')],
    fracture: t('折', '/10'),
    total: t('合计', 'Total'),
    close: t('关闭', 'Close'),
    placed: t('订单已提交，请完成付款', 'Your order is placed. Please pay for it.'),
    complete: t('订单已提交', 'Your order is placed.'),
    /** After the name of a shop. */
    shopClosed: t('已关闭订单，其商品不再付款', ' has closed its order. You no longer pay for it'),
    placedBefore: t('这个订单之前已经提交，内容以页面显示为准', 'This was ordered before. It stays as it is shown here.'),
    closedBefore: t('之前提交的订单已关闭，可以重新提交', 'Your order was closed before it was paid. You can place it again'),
    unknown: t('网络连接失败，订单可能已经提交。请先到订单列表查看，再决定是否重试', 'No connection, but your order may have been placed. Please look at your orders before you try again'),
    toCart: t('返回购物车', 'Back to the cart'),
    noAddress: t('请先添加收货地址', 'Add an address first'),
    notDelivered: t(' 不配送到该地区，请更换收货地址', ': not delivered there. Choose another address.'),
    noCollector: t('请填写提货人和手机号', 'Who collects it? Fill in name and phone.'),
  },
  payResult: {
    title: t('付款结果', 'Payment'),
    pay_success: t('付款成功', 'Paid'),
    Tips: t('感谢您的购买，我们会尽快为您备货', 'Thank you. We are getting your order ready.'),
    Order_number: t('订单编号', 'Order number'),
    Payment_amount: t('付款金额', 'Amount'),
    Continue_shopping: t('继续购物', 'Go on shopping'),
    View_order: t('查看订单', 'See my orders'),
  },
})

/** Paying an order: the ways, the wallet password, and what can go wrong. */
export const order_pay = pack({
  title: t('请选择支付方式', 'How would you like to pay?'),
  Tips: [t('提交中...', 'One moment...'), t('支付中...', 'Paying...'), t('支付成功', 'Paid')],
  wallet: t('余额支付', 'Wallet'),
  balance: t('可用余额', 'Balance'),
  wxPay: t('微信支付', 'WeChat Pay'),
  aliPay: t('支付宝', 'Alipay'),
  baiduPay: t('百度支付', 'Baidu Pay'),
  noWay: t('请选择支付方式', 'Choose how to pay'),
  poor: t('余额不足，请选择其他支付方式', 'Not enough in your wallet, choose another way'),
  /** Before the new amount. */
  newPrice: t('订单金额有变动，请确认后付款：￥', 'The amount has changed. Please look before you pay: ￥'),
  newAddress: t('商家修改了收货地址，请确认后付款', 'The shop has changed the address. Please look before you pay'),
  closed: t('订单已关闭，请重新下单', 'This order is closed. Please order again.'),
  checking: t('查询中...', 'One moment...'),
  notPaid: t('网络连接失败，还没有付款，请重试', 'No connection, and nothing is paid yet. Please try again'),
  cancelled: t('付款已取消，可以选择其他支付方式', 'Not paid. You can choose another way.'),
  password: t('请输入支付密码', 'Your payment password'),
  forgot: t('忘记密码？', 'Forgotten it?'),
  close: t('关闭', 'Close'),
})

/**
 * The English `total` keeps its space at the end for the amount behind it.
 */
export const submitOrder = pack({
  total: t('合计：', 'Total: '),
  submit: t('立即支付', 'Pay now'),
})

/**
 * `name` and `tel` ask, in Chinese, for the person who collects the goods, so they go with
 * `pickup`; `addAddress` goes with `express`.
 */
export const chooseAddress = pack({
  express: t('快递配送', 'Delivery'),
  pickup: t('到店自提', 'Pick up at a store'),
  selectStore: t('请选择自提门店', 'Choose a store'),
  addAddress: t('添加收货地址', 'Add an address'),
  name: t('提货人', 'Name'),
  tel: t('手机号', 'Phone'),
})

/**
 * `payFail` may be shown only when the payment is known not to be completed. `noResult` and
 * `payUnknown` leave that open and warn against paying twice; of these two, `payUnknown` ends in a
 * question that `again` and `later` answer. Mixing them up could lead somebody who has paid to pay
 * once more.
 */
export const showModal = pack({
  hint: t('提示', 'Please note'),
  payFail: t('支付未完成，订单已为您保留。现在去看待付款订单吗？', 'The payment did not go through. Your order is kept: see it now?'),
  noResult: t('还没有查到付款结果，请先查看，不要重复付款', 'It is not known yet whether your payment went through. Please look before you pay again'),
  payUnknown: t('还没有查到付款结果，请不要重复付款。要再查一次吗？', 'It is not known yet whether your payment went through. Please do not pay twice. Look again?'),
  again: t('再查一次', 'Look again'),
  later: t('稍后再说', 'Later'),
  mima: t('您还没有设置支付密码，现在去设置吗？', 'You have no payment password yet. Set one now?'),
  topUp: t('余额不足，现在去充值吗？', 'Not enough in your wallet. Top it up now?'),
  confirm: t('确定', 'OK'),
  cancel: t('取消', 'Cancel'),
})
