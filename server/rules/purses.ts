import { dayText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { nextId, type World } from '../world'
import type { Owner } from '../world/funds'
import { askedBack } from './afterSales'
import { totalsOf } from './commission'
import { balanceOf, ENTRY, move, walletFor } from './wallet'

/** Where an owner's money lies. */
export interface Purse {
  balance: (world: World, owner: Owner) => number
  /** What of it stays until others have decided. */
  held?: (world: World, owner: Owner) => number
  /** Money leaves for a bank card, or comes back because that was refused. */
  pay: (world: World, owner: Owner, money: number, bank: string) => void
  back: (world: World, owner: Owner, money: number) => void
}

const idOf = (owner: Owner) => Number(owner.split(' ')[1])

/** Writes down what came to an owner who has no wallet, or left. */
export function enter(world: World, owner: Owner, price: number, type_name: string, remake: string) {
  world.fundsEntries.push({ id: nextId(world.fundsEntries), owner, type_name, remake, price, integral: 0, created: new Date() })
}

const RETURNED = '提现退回'

/** What came in, on one day such as "2024-05-01" or in all; a withdrawal that was refused earns nothing. */
export const incomeOf = ({ fundsEntries }: World, owner: Owner, day?: string) =>
  sum(fundsEntries.filter(one => one.owner === owner && one.type_name !== RETURNED && (!day || dayText(one.created) === day)).map(({ price }) => Math.max(0, price)))

const merchant: Purse = {
  balance: (world, owner) => sum(world.fundsEntries.filter(entry => entry.owner === owner).map(({ price }) => price)),
  held: (world, owner) => askedBack(world, idOf(owner)),
  pay: (world, owner, money, bank) => enter(world, owner, -money, '提现', `提现到${bank}`),
  back: (world, owner, money) => enter(world, owner, money, RETURNED, '提现审核未通过，金额已退回'),
}

const shopper: Purse = {
  balance: (world, owner) => balanceOf(walletFor(world, idOf(owner))),
  pay: (world, owner, money) => move(walletFor(world, idOf(owner)), ENTRY.withdrawal, money),
  back: (world, owner, money) => move(walletFor(world, idOf(owner)), ENTRY.refused, money),
}

/** What it holds counts the withdrawals themselves. */
const commission: Purse = {
  balance: (world, owner) => totalsOf(world, idOf(owner)).left,
  pay: () => {},
  back: () => {},
}

const purses: Record<string, Purse> = { merchant, shopper, commission }

export const purseOf = (owner: Owner) => purses[owner.split(' ')[0]]

/** What can be withdrawn, and what is held back from that. */
export function cashable(world: World, owner: Owner) {
  const { balance, held: heldOf } = purseOf(owner)
  const all = Math.max(0, balance(world, owner))
  const held = Math.min(all, heldOf?.(world, owner) ?? 0)
  return { free: sum([all, -held]), held }
}

/** So long a withdrawal is looked at. */
const REVIEW = 60_000
const DONE = 1
const REFUSED = 2

/** Decides about withdrawals: money goes to cards in the own name alone. What is refused comes back. */
export function decideWithdrawals(world: World) {
  for (const withdrawal of world.withdrawals) {
    const { status, added, own, owner, money } = withdrawal
    if (status || added.getTime() + REVIEW > Date.now()) continue
    Object.assign(withdrawal, { status: own ? DONE : REFUSED, examined: new Date(), refuse: own ? '' : '开户姓名与账号姓名不一致' })
    if (!own) purseOf(owner).back(world, owner, money)
  }
}
