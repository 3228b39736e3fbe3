import type { ShopperActions } from '../../contract/shopper'
import { num, open, type Answers } from '../answers'
import { ordersOf } from './orders'

export const shopper: Answers<ShopperActions> = {
  'user/index': (_, session) => {
    const { nickname, headimgurl, mobile } = session.person
    const orders = ordersOf(session)
    const count = (status: number) => orders.filter(order => order.status === status).length
    return {
      data: {
        user: { user_name: nickname, headimgurl: session.picture(headimgurl), mobile },
        dfk_num: count(0),
        dfh_num: count(1),
        dsh_num: count(2),
        dpj_num: orders.filter(({ lines }) => lines.some(({ comments_type }) => comments_type === 1)).length,
        th: orders.filter(({ lines }) => lines.some(({ r_status }) => r_status === 4)).length,
      },
    }
  },

  'mch/see_my_store': open(({ shop_id }, { world }) => ({
    list: world.branches.filter(({ mch_id }) => mch_id === num(shop_id)),
  })),
}
