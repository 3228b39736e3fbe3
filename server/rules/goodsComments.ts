/*
 * Turns the stored comments on one product into rows for its page, newest first, each with its
 * buyer and size looked up in the session's world.
 */
import { dayText } from '../../src/rules/dates'
import type { Session } from '../session'
import type { Goods, GoodsComment } from '../world/goods'
import { sizeOf } from './catalogue'

/**
 * An anonymous comment and one whose buyer is not found look alike: no name and the stock picture.
 * A size that is gone leaves its text blank.
 */
function commentRow(session: Session, { id, user_id, anonymous, sku_id, content, created }: GoodsComment, goods: Goods) {
  const buyer = session.world.people.find(person => person.id === user_id)
  const named = buyer && !anonymous
  return {
    id,
    user_name: named ? buyer.nickname : '',
    headimgurl: session.picture(named ? buyer.headimgurl : 'images/icon1/noLogin.png'),
    add_time: dayText(created),
    attribute_str: sizeOf(goods, sku_id)?.path.join(' ') ?? '',
    content,
  }
}

/** What buyers say, the newest first. */
export const commentsOf = (session: Session, goods: Goods) => session.world.goodsComments
  .filter(({ goods_id }) => goods_id === goods.id)
  .sort((one, other) => other.created.getTime() - one.created.getTime())
  .map(comment => commentRow(session, comment, goods))
