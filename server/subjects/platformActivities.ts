/*
 * Lets a merchant enter product sizes into platform activities and manage those entries. An
 * entry's state decides what may be done with it: entering submits it, audit_pro withdraws it or
 * submits it again, and modify_pro adds stock to an approved entry or submits an open one. Entries
 * are reached through entriesOf, which keeps to the session's merchant. Stock passes through
 * wanted, both when an entry is made and when it is changed.
 */
import type { PlatformActivitiesActions, PlatformActivity } from '../../contract/platformActivities'
import { timeText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { num, pageOf, refuse, Reply, type Answerer, type Answers } from '../answers'
import { keep, made, once } from '../once'
import { refuseEmployees } from '../rules/branches'
import { CLASSES, isOfClass, onSale, sizeOf } from '../rules/catalogue'
import { parsed } from '../rules/checkout'
import { EACH } from '../rules/flashSales'
import { TURNS } from '../rules/groups'
import { addStock, APPROVED, GROUP, soldOf, SUBMITTED } from '../rules/platformActivities'
import type { Session } from '../session'
import { nextId } from '../world'
import type { ActivityEntry, PlatformActivity as Activity } from '../world/platformActivities'

const OPEN = 0

/**
 * refuseEmployees runs before anything is read, so whatever goes through here or entryOf is
 * subject to it. That includes row, which needs the entries to tell whether the merchant takes
 * part.
 */
function entriesOf(session: Session) {
  refuseEmployees(session)
  const { id } = session.merchant
  return session.world.activityEntries.filter(({ mch_id }) => mch_id === id)
}

const find = ({ world }: Session, id: unknown) => world.platformActivities.find(one => one.id === num(id)) ?? refuse('活动不存在')
const entryOf = (session: Session, id: unknown) => entriesOf(session).find(one => one.id === num(id)) ?? refuse('活动商品不存在')

/**
 * The first moment counts and the last does not: at exactly joinUntil, joining is over.
 */
const isJoinable = ({ joinFrom, joinUntil }: Activity) => joinFrom.getTime() <= Date.now() && Date.now() < joinUntil.getTime()
/**
 * Gives 1 before the start, 2 while the activity runs and 3 from the moment it ends.
 */
const stateOf = ({ begins, ends }: Activity) => Date.now() < begins.getTime() ? 1 : Date.now() < ends.getTime() ? 2 : 3

const within = (parent: number) => CLASSES.filter(({ sid }) => sid === parent).map(({ cid, pname }) => ({ cid, pname }))

/**
 * Here status is the phase of the activity, and status1 tells whether this merchant has entered
 * anything. The last fields depend on the type: pt gets the group's size, hours and turns, any
 * other type the flash sale's values.
 */
function row(session: Session, activity: Activity): PlatformActivity {
  const { id, name, img, type, begins, ends, joinFrom, joinUntil } = activity
  return {
    id, name, type, image: session.picture(img), status: stateOf(activity), status1: entriesOf(session).some(({ activity_id }) => activity_id === id) ? 1 : 0,
    starttime: timeText(begins), endtime: timeText(ends), join_starttime: timeText(joinFrom), join_endtime: timeText(joinUntil),
    ...type === 'pt' ? { group_man: GROUP.man, group_time: GROUP.hours, group_kai_num: TURNS, group_can_num: TURNS, group_can_again: 1 } : { free_freight: 0, buy_time1: 30, default_num: EACH },
  }
}

/** What somebody wants to sell of a size: beside what is `sold` already never more than there is. */
function wanted(session: Session, { goods_id, sku_id }: Pick<ActivityEntry, 'goods_id' | 'sku_id'>, pieces: unknown, sold = 0) {
  // Searching only the merchant's own goods on sale makes a product of somebody else, one taken
  // down and an unknown size all end in the same refusal.
  const goods = onSale(session.world).find(({ id, mch_id }) => id === goods_id && mch_id === session.merchant.id)
  const sku = goods?.skus.find(({ id }) => id === sku_id) ?? refuse('商品不存在或已下架')
  const count = num(pieces)
  if (!Number.isInteger(count) || count < 1) refuse('活动库存应为正整数')
  // Pieces already sold do not need stock again: with 5 sold and 10 in stock, 15 is accepted and
  // 16 refused.
  if (count - sold > sku.stock) refuse('活动库存不能大于商品库存')
  return count
}

/** The platform looks at goods that were sent while shops could join. */
function submit(session: Session, entry: ActivityEntry) {
  if (!isJoinable(find(session, entry.activity_id))) refuse('不在报名时间内')
  // A reason left from before is wiped, and the time of submission starts anew.
  Object.assign(entry, { state: SUBMITTED, reason: '', submitted: new Date() })
}

/**
 * Serves both the pt and the ms action. The activity is chosen by platform_activities_id alone, so
 * the name of the action makes no difference here.
 */
const enter: Answerer<PlatformActivitiesActions['platform_activities/add_pt_pro']> = ({ platform_activities_id, data }, session) => {
  const { world, merchant } = session
  const known = entriesOf(session)
  const activity = find(session, platform_activities_id)
  if (!isJoinable(activity)) refuse('不在报名时间内')
  const rows = parsed<{ id: unknown, price: unknown, num: unknown, pid: unknown }[]>(data, [])
  if (!Array.isArray(rows) || !rows.length) refuse('请选择商品')
  // All rows become entries before the loop below stores any, so one bad price or stock refuses
  // the whole request.
  const entries = rows.map(({ id, price, num: pieces, pid }): Omit<ActivityEntry, 'id'> => {
    const of = { goods_id: num(pid), sku_id: num(id) }
    const amount = Number(money(String(price)))
    // Written as a negation so that NaN is refused too; amount <= 0 would let it through.
    if (!(amount > 0)) refuse('活动价格有误')
    return { ...of, price: amount, num: wanted(session, of, pieces), activity_id: activity.id, mch_id: merchant.id, state: SUBMITTED, reason: '', submitted: new Date() }
  })
  for (const entry of entries) {
    // the same goods are entered once; what is sent again counts while nobody has decided
    const before = known.find(one => one.activity_id === activity.id && one.sku_id === entry.sku_id)
    if (!before) world.activityEntries.push({ ...entry, id: nextId(world.activityEntries) })
    else if (before.state === SUBMITTED) Object.assign(before, entry)
  }
  return {}
}

export const platformActivities: Answers<PlatformActivitiesActions> = {
  'platform_activities/index': ({ page }, session) => pageOf([...session.world.platformActivities].sort((one, other) => other.begins.getTime() - one.begins.getTime()), page, 10).map(one => row(session, one)),
  'platform_activities/activity_details': ({ id }, session) => [row(session, find(session, id))],

  'platform_activities/listdetail': ({ platform_activities_id, page, cid, brand_id, product_title }, session) => {
    // Sizes already entered are hidden from the choice in whatever state they are, while other
    // sizes of the same product still show.
    const entered = entriesOf(session).filter(({ activity_id }) => activity_id === num(platform_activities_id)).map(({ sku_id }) => sku_id)
    const word = String(product_title ?? '').trim().toLowerCase()
    const own = onSale(session.world).filter(({ mch_id }) => mch_id === session.merchant.id)
    const brands = [...new Set(own.map(({ brand_name }) => brand_name))]
    // Brand ids are positions in the merchant's own list, counted from 1, so 2 picks brands[1]. An
    // id outside the list gives undefined, which turns the brand filter off.
    const brand = brands[num(brand_id) - 1]
    const found = own
      .filter(goods => (!brand || goods.brand_name === brand) && isOfClass(num(cid))(goods) && goods.name.toLowerCase().includes(word))
      .flatMap(goods => goods.skus.filter(({ id }) => !entered.includes(id)).map(sku => ({
        id: goods.id, attr_id: sku.id, img: session.picture(goods.cover), name: goods.name, attr: sku.path.join(' '), price: money(sku.price), costprice: money(sku.price), num: sku.stock,
      })))
    return {
      code: 200, message: '', pro: pageOf(found, page, 10),
      attr: within(0).map(one => ({ ...one, res: within(one.cid) })),
      brand_class_list: brands.map((brand_name, at) => ({ brand_id: at + 1, brand_name })),
    }
  },

  'platform_activities/add_pt_pro': enter,
  'platform_activities/add_ms_pro': enter,

  'platform_activities/modify_pro': once(({ id, num: pieces }, session) => {
    const entry = entryOf(session, id)
    const changes = entry.changes ??= []
    // the answer may have been lost: then the sum holds what came with it
    const before = made(session, changes)
    // A repeated request passes, since its first arrival may be what submitted the entry.
    if (entry.state === SUBMITTED && !before) refuse('商品正在审核，不能修改')
    // What this attempt added before is taken off the sum. If 10 was raised by 4 and the answer
    // was lost, 18 may arrive under the same attempt: 18 - 4 = 14, so nothing is added twice.
    const count = wanted(session, entry, num(pieces) - (before?.added ?? 0), soldOf(session.world, entry))
    const isSold = entry.state === APPROVED
    // Only an approved entry is tied to its old number and can't shrink; for an open one the count
    // may go up or down.
    const more = isSold ? count - entry.num : 0
    if (more < 0) refuse('活动库存只能增加')
    if (isSold) addStock(session.world, entry, more)
    else submit(session, entry)
    // Holds the total over all arrivals of this attempt, so a later repetition takes off the full
    // amount.
    keep(session, changes, { added: (before?.added ?? 0) + more }, () => ({}))
    entry.num = count
    return new Reply({}, { message: isSold ? '修改成功' : '已提交审核' })
  }),

  'platform_activities/my_pro': ({ platform_activities_id, tab, page }, session) => {
    const activity = find(session, platform_activities_id)
    // Tab 0 shows approved entries, any other tab all the rest.
    const found = entriesOf(session).filter(({ activity_id, state }) => activity_id === activity.id && (state === APPROVED) === (num(tab) === 0))
    return {
      show: isJoinable(activity),
      list: pageOf(found, page, 10).map((entry) => {
        // Searched among all goods, not just those on sale, so an entry stays listed after its
        // product was taken down. Without a product or size, the texts are empty and the stock is
        // 0.
        const goods = session.world.goods.find(one => one.id === entry.goods_id)
        const sku = goods && sizeOf(goods, entry.sku_id)
        return {
          id: entry.id, img: session.picture(goods?.cover ?? ''), group_title: goods?.name ?? '', names: sku?.path.join(' ') ?? '', price: money(entry.price), costprice: money(sku?.price),
          num: entry.num, num1: sku?.stock ?? 0, sold: soldOf(session.world, entry), audit_status: entry.state, reason: entry.reason,
        }
      }),
    }
  },

  'platform_activities/del_pro': ({ id }, session) => {
    const gone = entryOf(session, id)
    // An entry under review has to be withdrawn through audit_pro first; an approved one can't be
    // withdrawn there and so stays.
    if (gone.state !== OPEN) refuse('只能删除未提交的商品')
    session.world.activityEntries = session.world.activityEntries.filter(one => one !== gone)
    return {}
  },

  'platform_activities/audit_pro': ({ id, audit_status }, session) => {
    const entry = entryOf(session, id)
    const submits = num(audit_status) === SUBMITTED
    // Submitting needs an open entry, and withdrawing needs one under review. An entry approved
    // while the page was still showing it as waiting is refused here.
    if (entry.state !== (submits ? OPEN : SUBMITTED)) refuse('商品状态已改变，请刷新后再试')
    if (submits) submit(session, entry)
    else Object.assign(entry, { state: OPEN, submitted: undefined })
    return {}
  },
}
