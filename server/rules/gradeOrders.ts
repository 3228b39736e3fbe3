import type { MembershipActions } from '../../contract/membership'
import { addDays, addMonths } from '../../src/rules/dates'
import { money, sum, times } from '../../src/rules/money'
import { num, refuse, type Sent } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Grade, GradeOrder } from '../world/memberships'
import { giveGift } from './gifts'
import { membershipOf } from './membership'
import { ENTRY, move, walletFor, type Payable } from './wallet'

export const [BUY, RENEW, UPGRADE] = [1, 2, 3]

/** Months of each period. */
const MONTHS: Record<number, number> = { 1: 1, 2: 3, 3: 12 }
const YEAR = 365
const DAY = 86_400_000
/** Who is a member already cannot become one. */
const MEMBER = 111
/** What part of a purchase its referrer gets. */
export const REWARD = 0.1

interface GradeOffer { grade: Grade, prices: Partial<Grade['prices']> }

/** The first day that is not paid for yet. */
function unpaidFrom({ memberships }: World, user_id: number) {
  const tomorrow = addDays(new Date(), 1).setHours(0, 0, 0, 0)
  return new Date(Math.max(tomorrow, memberships.find(one => one.user_id === user_id)?.ends.getTime() ?? 0))
}

/** The higher grades, at what they cost more for the days that are left. */
export function upgradesFor(world: World, user_id: number): GradeOffer[] {
  const own = membershipOf(world, user_id)
  if (!own) return []
  const days = Math.ceil((own.membership.ends.getTime() - Date.now()) / DAY)
  return world.grades.filter(({ level }) => level > own.grade.level)
    .map(grade => ({ grade, prices: { 1: Number(money(times(sum([grade.prices[3], -own.grade.prices[3]]), days / YEAR))) } }))
}

/** What somebody can buy in one of the three ways, as far as the own grade allows it. */
function offersFor(world: World, user_id: number, flag: number): GradeOffer[] {
  const own = membershipOf(world, user_id)?.grade
  if (flag === UPGRADE) return upgradesFor(world, user_id)
  return world.grades.filter(({ id }) => flag === RENEW ? !own || id === own.id : !own).map(grade => ({ grade, prices: grade.prices }))
}

function priceOf(world: World, { user_id, flag, grade_id, method }: Pick<GradeOrder, 'user_id' | 'flag' | 'grade_id' | 'method'>) {
  return offersFor(world, user_id, flag).find(({ grade }) => grade.id === grade_id)?.prices[method as 1]
}

/** It is paid: the membership begins, goes on or is worth more. */
function enrol(world: World, { user_id, grade_id, method, flag, money: paid, referrer }: GradeOrder) {
  const known = world.memberships.find(one => one.user_id === user_id)
  const ends = flag === UPGRADE && known ? known.ends : addMonths(unpaidFrom(world, user_id), MONTHS[method])
  const membership = { user_id, grade_id, ends, quiet: false }
  if (known) Object.assign(known, membership)
  else world.memberships.push(membership)
  if (flag !== UPGRADE) giveGift(world, user_id, grade_id)
  if (referrer) move(walletFor(world, referrer), ENTRY.memberReward, Number(money(times(paid, REWARD))))
}

export function gradeToPay(world: World, user_id: number, sNo: string): Payable | undefined {
  const order = world.gradeOrders.find(one => one.user_id === user_id && one.sNo === sNo)
  return order && {
    state: order.paid ? 'paid' : priceOf(world, order) === order.money ? 'open' : 'closed',
    over: '会员等级或价格有变动，请重新选择',
    total: order.money,
    entry: ENTRY.spent,
    pay() {
      order.paid = new Date()
      enrol(world, order)
    },
  }
}

/** The order behind a purchase: the same one when it is sent again. */
export function gradeOrderFor({ world, person }: Session, { id, method, flag, total, tui_id, attempt }: Sent<MembershipActions['recharge/grade_order']['fields']>) {
  const before = world.gradeOrders.filter(one => one.user_id === person.id && !!attempt && one.attempt === attempt)
  const paid = before.find(one => one.paid)
  if (paid) return paid
  const asked = { user_id: person.id, grade_id: num(id), method: num(method), flag: num(flag, BUY) }
  const own = membershipOf(world, person.id)
  if (own && asked.flag === BUY) refuse(`您已是${own.grade.name}，请到会员中心续费或升级`, MEMBER)
  const price = priceOf(world, asked) ?? refuse('该会员暂时不能购买，请重新选择')
  if (money(total) !== money(price)) refuse('价格有变动，请确认后重新提交')
  const same = before.find(one => one.money === price && one.grade_id === asked.grade_id && one.method === asked.method)
  if (same) return same
  // only members earn by inviting others
  const referrer = asked.flag === BUY && num(tui_id) !== person.id && membershipOf(world, num(tui_id)) ? num(tui_id) : undefined
  const number = nextId(world.gradeOrders)
  const order: GradeOrder = { ...asked, id: number, sNo: `HY${Date.now()}${number}`, attempt: attempt ?? '', money: price, referrer, created: new Date() }
  world.gradeOrders.push(order)
  return order
}
