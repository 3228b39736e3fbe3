/*
 * Answers the flash sale page under two names, for the sales of the shops and for those of the
 * platform. Both share one function, which takes the slots that touch today, settles on one of
 * them and returns its items together with the timetable of the day.
 */
import type { FlashSalesActions } from '../../contract/flashSales'
import { dayText, timeText } from '../../src/rules/dates'
import { OPEN } from '../../src/rules/flashSales'
import { num, open, type Answerer, type Answers } from '../answers'
import { flashItemsOf, slotState } from '../rules/flashSales'
import type { FlashSlot } from '../world/flashSales'

const DAY = 24 * 3_600_000

const RULE = '<p>1. 每个场次的商品数量有限，抢完即止。</p><p>2. 下单后 30 分钟内未付款，订单自动关闭，商品重新开放抢购。</p><p>3. 会员折扣在秒杀价上同样有效，也可以使用平台优惠券。</p>'

/** One that goes on for days ends for today at midnight. */
const endOf = ({ begins, ends }: FlashSlot) => ends.getTime() - begins.getTime() > DAY && dayText(ends) > dayText(new Date()) ? '23:59:59' : timeText(ends).slice(11)

/** Sales of the shops, or those of the platform. */
function seckillhome(platform: boolean): Answerer<FlashSalesActions['seckill/seckillhome']> {
  return open(({ id }, session) => {
    const today = dayText(new Date())
    // Days are compared as text, so a slot that began yesterday and ends tomorrow is included.
    const slots = session.world.flashSlots.filter(({ begins, ends }) => dayText(begins) <= today && today <= dayText(ends))
      .sort((one, other) => one.begins.getTime() - other.begins.getTime())
    // An id that was sent wins, then the first slot now open, then the earliest of today. Without
    // slots this stays undefined and the list is empty.
    const chosen = num(id) || (slots.find(slot => slotState(slot) === OPEN) ?? slots[0])?.id
    return {
      list: flashItemsOf(session, ({ slot, sale }) => slot.id === chosen && !!sale.platform_activities_id === platform).map(({ slot: _, ...item }) => item),
      rule: RULE,
      time_list: slots.map(slot => ({
        id: slot.id, title: slot.title, type: slotState(slot), starttime: timeText(slot.begins).slice(11), endtime: endOf(slot),
      })),
    }
  })
}

export const flashSales: Answers<FlashSalesActions> = {
  'seckill/seckillhome': seckillhome(false),
  'pthd_seckill/seckillhome': seckillhome(true),
}
