import { pack, t } from './pack'

/** Flash sales: their home, their goods, the shopper's orders and the end of a payment. */
export const seckill = pack({
  seckill: {
    title: t('限时秒杀', 'Flash sales'),
    title2: t('规则', 'Rules'),
    Panic: [t('抢购中', 'On now'), t('即将开始', 'Coming'), t('已结束', 'Over'), t('立即抢购', 'Buy now')],
    soldOut: t('已抢光', 'Sold out'),
    Robbed: t('已抢', 'Sold '),
    piece: t('件', ''),
    limit: t('限量：', 'Only '),
    Tips: [t('暂无秒杀商品', 'No flash sale here'), t('商品已抢光', 'This is sold out')],
  },
  details: {
    title: t('秒杀商品', 'Flash sale'),
    Button: [t('秒杀已结束', 'Over'), t('距结束', 'Ends in'), t('距开始', 'Begins in')],
    button2: [t('即将开始', 'Not yet'), t('已结束', 'Over'), t('已抢光', 'Sold out')],
    start: t('立即抢购', 'Buy now'),
    details: t('商品详情', 'Details'),
    ended: t('已结束', 'Over'),
  },
  seckill_my: {
    title: t('我的秒杀', 'My flash sales'),
    header: [t('全部', 'All'), t('待付款', 'To pay'), t('待发货', 'To ship'), t('待收货', 'To receive'), t('待评价', 'To review')],
    /** By the state of an order. */
    status: {
      0: t('待付款', 'To pay'), 1: t('待发货', 'To ship'), 2: t('待收货', 'To receive'), 3: t('待评价', 'To review'), 5: t('已完成', 'Completed'), 7: t('已关闭', 'Closed'),
    } as Record<string, ReturnType<typeof t>>,
    order: t('查看订单', 'See the order'),
    empty: t('您还没有相关订单', 'You have no such orders'),
  },
  payResult: {
    title: t('付款成功', 'Paid'),
    Tips: t('抢购成功，商家会尽快为您备货', 'It is yours. The shop is getting it ready'),
    Order_number: t('订单编号', 'Order number'),
    Payment_amount: t('付款金额', 'Amount'),
    shopping: t('继续购物', 'Go on shopping'),
    View_order: t('查看订单', 'See the order'),
    none: t('没有找到付款记录，请在我的订单里查看', 'There is no payment to show. Your orders say more.'),
  },
})
