/*
 * Records visits to promoted goods and keeps the remarks shoppers leave on them. A remark belongs
 * to the combination of activity type, activity and product, and reading matches all three, so the
 * same product in another activity has its own remarks.
 */
import type { PromotedGoodsApi } from '../../contract/promotedGoods'
import { forShoppers, num, open, refuse, type Answers } from '../answers'
import { once } from '../once'
import type { Session } from '../session'
import { nextId } from '../world'

/**
 * addComment adds at the end and commentList cuts from the end, so these are the latest remarks,
 * the oldest of them first.
 */
const MOST = 30

export const promotedGoods: Answers<PromotedGoodsApi> = {
  '/api/product/visit': open(({ activity_type, activity_id }, session: Session) => {
    // A visitor is counted under user id 0.
    session.world.visits.push({ activity_type: num(activity_type), activity_id: num(activity_id), user_id: session.visitor ? 0 : session.person.id, at: new Date() })
    return {}
  }),

  '/api/product/commentList': open(({ activity_type, activity_id, product_id }, session: Session) => session.world.remarks
    .filter(one => one.activity_type === num(activity_type) && one.activity_id === num(activity_id) && one.product_id === num(product_id)).slice(-MOST)
    .map(({ id, user_id, comment }) => ({ id, comment, avatar: session.picture(session.world.people.find(one => one.id === user_id)?.headimgurl ?? 'images/icon1/noLogin.png') }))),

  '/api/product/addComment': once(forShoppers(({ activity_type, activity_id, product_id, comment }, { world, person }) => {
    // Trimmed before it is cut to 100 characters, so blanks in front use up none of them. Text of
    // blanks alone becomes empty and is refused.
    const text = String(comment ?? '').trim().slice(0, 100) || refuse('请先输入内容!')
    world.remarks.push({ id: nextId(world.remarks), activity_type: num(activity_type), activity_id: num(activity_id), product_id: num(product_id), user_id: person.id, comment: text })
    return {}
  })),
}
