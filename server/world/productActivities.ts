import type { Goods } from './goods'
import type { GroupActivity } from './groups'

/** What the platform offers every shop to sell: goods of its own, as a group buy or a flash sale. */
export interface ProductActivity {
  id: number
  goods_id: number
  /** Of a group buy. */
  levels?: GroupActivity['levels']
  /** Of a flash sale: the price, and how many a shop can sell. */
  flash?: { price: number, num: number }
}

export interface ProductActivities {
  productActivities: ProductActivity[]
  /** Music that the page of an activity can play. */
  activityMusic: { id: number, name: string, file: string }[]
}

const MUSIC = ['轻柔钢琴', '午后吉他', '山间清晨', '海边的风', '慢板弦乐']

/** Every product of the platform is offered, in turn as a group buy and as a flash sale. */
export function seedProductActivities(goods: Goods[]): ProductActivities {
  return {
    productActivities: goods.filter(({ mch_id }) => !mch_id).map(({ id, skus: [{ price }] }, at) => at % 2
      ? { id: at + 1, goods_id: id, flash: { price: Math.floor(price * 0.6), num: 30 } }
      : { id: at + 1, goods_id: id, levels: [{ man: 2, factor: 0.8 }, { man: 5, factor: 0.7 }] }),
    activityMusic: MUSIC.map((name, at) => ({ id: at + 1, name, file: `audio/${at + 1}.mp3` })),
  }
}
