import { sum } from '../../src/rules/money'
import { isIncome } from '../../src/rules/walletEntries'
import type { Session } from '../session'
import type { World } from '../world'
import type { PaidBy, Wallet } from '../world/orders'

/** Types of the entries that are written here; whether one adds or takes is a matter of its type. */
export const ENTRY = { recharge: 1, withdrawal: 2, spent: 4, refund: 5, given: 14, refused: 22, cancelled: 23, deposit: 26, depositBack: 27, memberReward: 30 } as const

/** A wallet holds what its entries come to. */
export const balanceOf = ({ entries }: Wallet) => sum(entries.map(({ type, money }) => isIncome(type) ? money : -money))

/** The one way in which money comes to a wallet, or leaves it. */
export function move({ entries }: Wallet, type: number, money: number, created = new Date()) {
  if (money) entries.push({ id: entries.length + 1, type, money, created })
}

/** Everybody has a wallet: it is empty and without a password at first. */
export function walletFor({ wallets }: World, user_id: number): Wallet {
  const known = wallets.find(wallet => wallet.user_id === user_id)
  if (known) return known
  const wallet: Wallet = { user_id, entries: [], pay_password: '' }
  wallets.push(wallet)
  return wallet
}

export const walletOf = ({ world, person }: Session) => walletFor(world, person.id)

/** Something that waits for its money. */
export interface Payable {
  state: 'open' | 'paid' | 'closed'
  total: number
  /** Why it is closed, where that is not for the time that an order has. */
  over?: string
  /** Why it is not paid now. */
  refused?: string
  /** How its payment is written down in a wallet. */
  entry: number
  /** No channel outside pays it. */
  walletOnly?: boolean
  /** It fills the wallet, which does not pay it. */
  channelOnly?: boolean
  /** The wallet can pay a part, and a channel outside the rest. */
  split?: boolean
  /** The money has come; of what a channel paid, so much came from the wallet. */
  pay: (by: PaidBy, part?: number) => void
}
