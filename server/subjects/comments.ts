/*
 * Serves the reviews of goods: the public list with its counts, the bought item about to be
 * reviewed, and the saving of what was written. An order line's comments_type tells which review
 * is due; saving sets it to FURTHER after a first review and to DONE after a further one. The form
 * and the saving both go through waiting, which searches the person's own orders. A further review
 * is stored inside the existing comment, not beside it.
 */
import type { CommentRow, CommentsActions, NewComment } from '../../contract/comments'
import { dayText } from '../../src/rules/dates'
import { num, open, pageOf, refuse, type Answers } from '../answers'
import { allMade, once } from '../once'
import { sizeOf } from '../rules/catalogue'
import { completeReviewed, ordersOf } from '../rules/orders'
import type { Session } from '../session'
import { nextId } from '../world'
import type { GoodsComment } from '../world/goods'

/** An item may be reviewed, and later once more. */
const FIRST = 1
const FURTHER = 2
const DONE = 3

/**
 * The star groups do not overlap, but 有图 cuts across them: a five-star comment whose pictures came
 * with the further review counts under both 好评 and 有图.
 */
const FILTERS: Record<string, (comment: GoodsComment) => boolean> = {
  好评: ({ stars }) => stars >= 4,
  中评: ({ stars }) => stars === 3 || stars === 2,
  差评: ({ stars }) => stars === 1,
  有图: ({ images, review }) => images.length + (review?.images.length ?? 0) > 0,
}

const pictures = (urls: string[]) => urls.map(url => ({ url }))

function row(session: Session, { id, user_id, anonymous, goods_id, sku_id, stars, content, created, images, reply, review }: GoodsComment): CommentRow {
  const buyer = session.world.people.find(person => person.id === user_id)
  const goods = session.world.goods.find(one => one.id === goods_id)
  return {
    id, anonymous, content, reply,
    star: stars,
    // whoever wants to stay unnamed is not named here either
    user_name: buyer ? (anonymous ? '' : buyer.nickname) : null,
    headimgurl: buyer && !anonymous ? session.picture(buyer.headimgurl) : '',
    add_time: dayText(created),
    attribute_str: (goods && sizeOf(goods, sku_id))?.path.join(' ') ?? '',
    images: pictures(images),
    review: review?.content ?? '',
    review_time: review ? dayText(review.created) : '',
    review_images: pictures(review?.images ?? []),
  }
}

/** A bought item of the person that may be reviewed now. */
function waiting(session: Session, id: unknown, add: unknown, sent: GoodsComment[] = []) {
  for (const order of ordersOf(session)) {
    const line = order.lines.find(one => one.id === num(id))
    // A line passes when its state fits the wanted round, or when sent already holds a comment on
    // it, whatever that state is.
    if (line) return line.comments_type === (num(add) ? FURTHER : FIRST) || sent.some(({ line_id }) => line_id === line.id) ? line : refuse('这件商品已经评价过了')
  }
  return refuse('订单不存在')
}

function read(comments: unknown): NewComment[] {
  try {
    const list = JSON.parse(String(comments))
    // This refusal is thrown inside the try, so the catch takes it and refuses again with the same
    // words.
    return Array.isArray(list) ? list : refuse('评价没有内容')
  }
  catch {
    return refuse('评价没有内容')
  }
}

export const comments: Answers<CommentsActions> = {
  'comment/index': open(({ pid, type, page }, session) => {
    const all = session.world.goodsComments.filter(({ goods_id }) => goods_id === num(pid)).sort((one, other) => other.created.getTime() - one.created.getTime())
    // Counts run over the comments of the goods before the type filter, so they stay the same
    // whichever type is listed.
    const count = (name: string) => all.filter(FILTERS[name]).length
    return {
      list: pageOf(all.filter(FILTERS[String(type)] ?? (() => true)), page, 10).map(one => row(session, one)),
      comments_hao: count('好评'),
      comments_zhong: count('中评'),
      comments_cha: count('差评'),
      comments_image: count('有图'),
    }
  }),

  'comment/goods': ({ order_details_id, add }, session) => {
    const { id, img, goods_id, name, size } = waiting(session, order_details_id, add)
    return { goods: [{ id, commodityIcon: session.picture(img), commodityId: goods_id, product_title: name, size }], is_show: !num(add) }
  },

  'comment/save': once(({ comments, add, anonymous }, session) => {
    const { world, person, origin } = session
    const sent = allMade(session, world.goodsComments)
    // Every entry is checked before the first is stored, so one refused entry leaves comments and
    // lines untouched. Stars are held between 1 and 5 (9 becomes 5). Pictures from elsewhere are
    // dropped before the cut to nine, so they use up no place.
    const written = read(comments).map(({ id, star, content, images }) => ({
      line: waiting(session, id, add, sent),
      stars: Math.min(5, Math.max(1, num(star, 5))),
      content: String(content ?? '').trim().slice(0, 200) || refuse('请写下您的评价'),
      images: (Array.isArray(images) ? images : []).map(String).filter(url => url.startsWith(`${origin}/uploads/`)).slice(0, 9),
    }))
    const created = new Date()
    for (const { line, stars, content, images } of written) {
      const before = world.goodsComments.find(({ line_id }) => line_id === line.id)
      if (num(add) && before) {
        before.review = { content, images, created }
      }
      else {
        const said = { anonymous: num(anonymous) ? 1 : 0, stars, content, images }
        // Replaces text, stars and pictures, while the comment keeps its id, created, reply and
        // review.
        if (before) Object.assign(before, said)
        else world.goodsComments.push({ ...said, id: nextId(world.goodsComments), line_id: line.id, goods_id: line.goods_id, sku_id: line.sku_id, user_id: person.id, reply: '', created })
      }
      line.comments_type = num(add) ? DONE : FURTHER
    }
    // Has to follow the loop, when the lines already carry their new comments_type.
    ordersOf(session).forEach(completeReviewed)
    return {}
  }),
}
