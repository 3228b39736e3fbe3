/*
 * Memberships, gifts, the wallet and the daily sign-in are tested here by calling the actions
 * directly, without a server in between. Every test gets a new world and a session for its first
 * person, and then shapes that world by hand to reach the case it needs.
 */
import { beforeEach, expect, it } from 'vitest'
import { addDays, dayText } from '../../src/rules/dates'
import type { Answerer } from '../answers'
import { catchUp } from '../catchUp'
import { logIn } from '../rules/logins'
import { memberRate } from '../rules/membership'
import { balanceOf, walletFor } from '../rules/wallet'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import { DEMO_PAY_PASSWORD, PAY_WITHIN } from '../world/orders'
import { actions } from '.'

let world: World
let session: Session
beforeEach(() => {
  world = createWorld()
  // The inner session serves only to log in; the access_id from that makes the session used by the
  // tests.
  session = new Session(world, readSettings(), 'http://shop.test', logIn(new Session(world, readSettings(), '', ''), world.people[0]).access_id)
})

const call = (name: string, fields: object) => {
  // Time is caught up with before each call, so dates that a test has moved take effect.
  catchUp(world)
  return (actions[name as keyof typeof actions] as Answerer)(fields, session) as Record<string, never>
}
/**
 * The attempt is the same unless a test gives another, which makes a second call a repeat of the
 * first.
 */
const buy = (fields: object) => call('recharge/grade_order', { id: 2, method: 1, total: '39.90', flag: 2, type: 'wallet_pay', password: DEMO_PAY_PASSWORD, attempt: 'one', ...fields })
const balance = () => balanceOf(walletFor(world, session.person.id))

it('a renewal goes on from the last day, is paid once, and brings a gift; nothing else than what is offered is sold', () => {
  const [membership] = world.memberships
  const month = membership.ends.getMonth()
  buy({})
  buy({})
  // Adding 12 keeps the difference right across the year: from December, 11, to January, 0, it
  // gives 1. One payment of 39.90 out of 1000 leaves 960.1, although buy ran twice.
  expect([(membership.ends.getMonth() - month + 12) % 12, balance(), world.gifts.length]).toEqual([1, 960.1, 1])
  // A new attempt is used, so that these are orders of their own and not repeats of the paid one.
  for (const [fields, why] of [
    [{ password: '000000' }, '支付密码错误'], [{ total: '1' }, '价格有变动'], [{ id: 3, method: 1 }, '不能购买'], [{ flag: 1, id: 1, total: '19.90' }, '您已是金卡会员'],
  ] as const) expect(() => buy({ attempt: 'two', ...fields })).toThrow(why)
  expect(balance()).toBe(960.1)
})

it('the wallet does not pay what fills it', () => {
  const { sNo, total } = call('recharge/recharge', { money: '10', attempt: 'one' })
  expect(() => call('pay/wallet_pay', { sNo, payment_money: total, password: DEMO_PAY_PASSWORD })).toThrow('不能使用余额支付')
  expect(balance()).toBe(1000)
})

it('a gift stays when its goods leave the shelf, and waits for the grade that it belongs to; a membership that is over lowers no price', () => {
  world.gifts.push({ id: 1, user_id: session.person.id, grade_id: 2, ends: new Date(Date.now() + PAY_WITHIN) })
  const gift = { order_list: '[1]', level: 2 }
  expect(memberRate(session)).toBe(0.92)
  const { total } = call('coupon/gift', gift)
  call('coupon/gift_order', { ...gift, total })
  expect(() => call('coupon/gift', gift)).toThrow('礼品已领取')
  // An unpaid order dated 1970 is long past its time to pay, so the gift can be claimed again.
  world.orders.at(-1)!.created = new Date(0)
  expect(call('coupon/gift', gift)).toMatchObject({ total })
  world.goods.find(({ id }) => id === 1)!.status = 3
  expect(call('coupon/gift', gift)).toMatchObject({ total })
  world.memberships[0].grade_id = 1
  expect(() => call('coupon/gift', gift)).toThrow('您目前是银卡会员')
  world.memberships[0].ends = new Date()
  expect(memberRate(session)).toBe(1)
  expect(() => call('coupon/gift', gift)).toThrow('会员已到期')
  expect(() => call('recharge/share', {})).toThrow('开通会员后')
})

it('the seventh day in a row brings its gift once, however often somebody signs in', () => {
  world.signRule = { times: 2, wait: 0 }
  // The six days run from six days ago to yesterday, which makes today the seventh.
  world.signIns = Array.from({ length: 6 }, (_, at) => ({ user_id: session.person.id, day: dayText(addDays(new Date(), at - 6)), at: new Date() }))
  // The first sign-in brings 25, the second 5: the extra 20 for the seventh day comes once, though
  // the rule allows two sign-ins.
  expect([call('sign/index', {}), call('sign/index', {})]).toMatchObject([{ num: 7, sign_score: 25 }, { num: 7, sign_score: 5 }])
})
