/*
 * Lets a merchant issue, edit, list and withdraw coupons, pick goods for them and see who received
 * them. A stored coupon is not rewritten when edited: it is marked as gone and a new form is added
 * that refers back to the first one. That is why find accepts the id of an earlier form and
 * returns the one in use now. Form values pass through read, which checks them and converts them
 * before coupon_save writes anything.
 */
import type { CouponKind } from '../../contract/coupons'
import type { CouponForm, ShopCouponsActions } from '../../contract/shopCoupons'
import { COUPON_NAMES, COUPONS } from '../../src/rules/coupons'
import { dayText, parseTime, timeText } from '../../src/rules/dates'
import { decimal, money, times } from '../../src/rules/money'
import { num, pageOf, refuse, type Answers, type Sent } from '../answers'
import { made, once } from '../once'
import { refuseEmployees } from '../rules/branches'
import { cheapest, CLASSES, onSale, stockOf } from '../rules/catalogue'
import { formsOf, isExpired, receiptsOf } from '../rules/coupons'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Coupon, Goods } from '../world/goods'

/** What a shop can issue. */
const KINDS: CouponKind[] = [COUPONS.freight, COUPONS.money, COUPONS.discount]
/**
 * The type in a form that limits a coupon to chosen goods. Type 1 sets no limit, and other values
 * are taken as classes.
 */
const GOODS = 2
const EXPIRED = 3

/**
 * Refuses employees and leaves out withdrawn or replaced coupons. The result is a new array, so
 * coupon_list can reverse it without disturbing the world.
 */
function own(session: Session) {
  refuseEmployees(session)
  const { id } = session.merchant
  return session.world.coupons.filter(({ mch_id, gone }) => mch_id === id && !gone)
}

function find(session: Session, id: unknown) {
  const { world, merchant } = session
  // Replaced coupons are included in this first lookup, so an id held since before an edit still
  // leads to the current form. It also separates a coupon that was deleted from one that never
  // belonged to this merchant.
  const known = world.coupons.find(one => one.id === num(id) && one.mch_id === merchant.id)
  // one that was edited is another one by now
  return own(session).find(coupon => known && formsOf(world, known).includes(coupon)) ?? refuse(known ? '优惠券已被删除' : '优惠券不存在')
}

const text = (value: unknown, most = 50) => String(value ?? '').trim().slice(0, most)
/**
 * Accepts whole numbers from 1 upwards; 0, negative and fractional values are refused.
 */
const count = (value: unknown) => Number.isInteger(num(value)) && num(value) > 0 ? num(value) : refuse('数量应为正整数')

/** What a form says, in the server's own terms. */
function read(session: Session, form: Sent<CouponForm>): Omit<Coupon, 'id' | 'mch_id' | 'left'> & { issued: number } {
  const kind = KINDS.find(one => one === num(form.activity_type)) ?? refuse('请选择优惠券类型')
  // The form gives discounts on a scale of ten, and the result below stores a factor: 8.5 becomes
  // 0.85. Only values between 0 and 10, both excluded, pass for a discount coupon.
  const discount = Number(decimal(form.discount).toString())
  const [off, from] = [form.money, form.z_money].map(value => Number(money(value)))
  const name = text(form.name) || refuse('请填写优惠券名称')
  if (kind === COUPONS.money && !(off > 0)) refuse('请填写面值')
  if (kind === COUPONS.discount && !(discount > 0 && discount < 10)) refuse('折扣应在 0 到 10 之间')
  // The negated comparison also catches text that is not a number, since NaN >= 0 is false; a
  // plain test for less than 0 would let it through. The checks on face value and discount are
  // written that way for the same reason.
  if (!(Number(form.z_money || 0) >= 0)) refuse('请填写使用门槛')
  const [begins, last] = [form.start_time, form.end_time].map(day => parseTime(String(day ?? '')))
  if (Number.isNaN(begins.getTime()) || Number.isNaN(last.getTime())) refuse('请选择有效期')
  // The last day counts in full, up to 23:59:59, so a coupon may begin and end on the same day.
  const ends = new Date(last.getFullYear(), last.getMonth(), last.getDate(), 23, 59, 59)
  if (ends < begins) refuse('结束时间不能早于开始时间')
  if (isExpired({ ends })) refuse('结束时间不能早于今天')
  const type = num(form.type, 1)
  // Ids that are not goods of this merchant, or not known classes, are dropped without a message.
  // The request is refused only if none remain.
  const ids = text(form.chosen, 99_999).split(',').map(Number).filter(id => type === GOODS ? session.world.goods.some(goods => goods.id === id && goods.mch_id === session.merchant.id) : CLASSES.some(({ cid }) => cid === id))
  if (type !== 1 && !ids.length) refuse(type === GOODS ? '请选择商品' : '请选择分类')
  // The value that does not apply to a kind is set to a neutral one: money 0 or discount 1. A
  // freight coupon gets both.
  return {
    name, from, begins, ends, activity_type: kind, money: kind === COUPONS.money ? off : 0, discount: kind === COUPONS.discount ? Number(decimal(discount).div(10).toString()) : 1,
    issued: count(form.circulation), each: count(form.receive), about: text(form.Instructions, 200),
    range: type === 1 ? undefined : { type: type === GOODS ? 2 : 3, ids },
  }
}

/**
 * Coupons without a stored issued number fall back to what is left of them.
 */
const issuedOf = ({ issued, left }: Coupon) => issued ?? left

export const shopCoupons: Answers<ShopCouponsActions> = {
  'mch/coupon_page': ({ id }, session) => {
    refuseEmployees(session)
    const coupon = id ? find(session, id) : undefined
    // A stored coupon is turned back into form values, the reverse of read: a factor of 0.85 is
    // shown as 8.5, and a coupon without a range gets type 1.
    return {
      type_list: KINDS.map(kind => COUPON_NAMES[kind]), type_index: KINDS, limit_type: 1, receive: '1',
      coupon: coupon && {
        activity_type: coupon.activity_type, name: coupon.name, circulation: String(issuedOf(coupon)), receive: String(coupon.each ?? 1),
        money: String(coupon.money || ''), discount: coupon.activity_type === COUPONS.discount ? String(times(coupon.discount, 10)) : '', z_money: String(coupon.from),
        type: coupon.range?.type ?? 1, chosen: coupon.range?.ids.join(',') ?? '',
        start_time: dayText(coupon.begins ?? new Date()), end_time: dayText(coupon.ends), Instructions: coupon.about ?? '',
      },
    }
  },

  /** Who holds an edited coupon keeps it as it was: the new form takes its place for everybody else. */
  'mch/coupon_save': once(({ id, ...form }, session) => {
    refuseEmployees(session)
    const { world, merchant } = session
    // the answer may have been lost, and the form changed since
    const known = made(session, world.coupons)?.id ?? id
    // When made finds a coupon from an earlier attempt, it is treated as the one being edited, so
    // a repeated save replaces it and does not add a second.
    const before = known ? find(session, known) : undefined
    const about = read(session, form)
    // What was already received counts against the new number: 100 issued with 30 received leaves
    // 70, while 20 issued would give -10 and is refused.
    const left = about.issued - (before ? receiptsOf(world, before).length : 0)
    if (left < 0) refuse('发行数量不能少于已领取的数量')
    // The old form is retired only after every check has passed; otherwise a refused edit would
    // leave the merchant without either form.
    if (before) before.gone = true
    // Each later form carries the id of the very first one, so a chain of edits shares a single
    // reference. An edit keeps the old name whatever the form says; a repeated save of a new
    // coupon sends no id and takes the name sent.
    world.coupons.push({
      ...about, left, id: nextId(world.coupons), mch_id: merchant.id,
      ...before && { first: before.first ?? before.id }, ...before && id && { name: before.name },
    })
    return {}
  }),

  'mch/coupon_list': ({ page }, session) => ({
    list: pageOf(own(session).reverse(), page, 10).map(coupon => ({
      id: coupon.id, name: coupon.name, activity_type: COUPON_NAMES[coupon.activity_type], money: coupon.money, discount: times(coupon.discount, 10), z_money: coupon.from,
      start_time: dayText(coupon.begins ?? new Date()), end_time: dayText(coupon.ends), circulation: issuedOf(coupon), num: coupon.left, status: isExpired(coupon) ? EXPIRED : 1,
    })),
  }),

  'mch/coupon_del': ({ id }, session) => {
    // The coupon stays in the world, only marked, so find can still tell that it once existed. The
    // refusal of employees comes from own inside find.
    find(session, id).gone = true
    return {}
  },

  'mch/coupon_goods': ({ name, ids, page }, session) => {
    refuseEmployees(session)
    const word = text(name).toLowerCase()
    // With ids, exactly those goods are returned, unpaged and without regard to the search word.
    // Without them, the goods on sale are searched by name, ten to a page.
    const wanted = ids === undefined ? undefined : text(ids, 99_999).split(',').map(Number)
    // Inside this handler the name hides the function own above and tests goods, not coupons.
    const own = (goods: Goods) => goods.mch_id === session.merchant.id
    // what was chosen stays chosen, also while it is off the shelf
    const found = wanted
      ? session.world.goods.filter(goods => own(goods) && !goods.recycle && wanted.includes(goods.id))
      : pageOf(onSale(session.world).filter(goods => own(goods) && goods.name.toLowerCase().includes(word)), page, 10)
    return {
      list: found.map(goods => ({
        id: goods.id, imgurl: session.picture(goods.cover), product_title: goods.name, price: money(cheapest(goods).price), num: stockOf(goods),
      })),
    }
  },

  'coupon/see_coupon': ({ id, page }, session) => {
    const { world } = session
    const coupon = find(session, id)
    const receipts = receiptsOf(world, coupon).reverse()
    // A Set keeps the order of first appearance, so people are listed by their place in the
    // reversed receipts, and paging counts people, not receipts.
    const people = [...new Set(receipts.map(({ user_id }) => user_id))]
    return {
      list: pageOf(people, page, 20).map((user_id) => {
        const person = world.people.find(one => one.id === user_id)
        // This is not empty, because each user_id was taken from the same receipts; reading own[0]
        // below relies on that.
        const own = receipts.filter(one => one.user_id === user_id)
        return {
          headimgurl: person ? session.picture(person.headimgurl) : '', user_name: person?.nickname ?? '',
          add_time: own[0].at ? timeText(own[0].at) : '', receive: own.length,
        }
      }),
    }
  },
}
