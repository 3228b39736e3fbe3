import { money } from '../../src/rules/money'
import { Refusal, refuse } from '../answers'
import { matches } from '../secrets'
import type { Session } from '../session'
import type { World } from '../world'
import { depositToPay } from './auctions'
import { gradeToPay } from './gradeOrders'
import { ordersToPay } from './orders'
import { rechargeToPay } from './recharges'
import { balanceOf, move, walletOf, type Payable } from './wallet'

/** Whatever can be paid, by who pays it and its number. */
const KINDS: ((world: World, user_id: number, sNo: string) => Payable | undefined)[] = [ordersToPay, depositToPay, rechargeToPay, gradeToPay]

export function findPayable(world: World, user_id: number, sNo: unknown) {
  for (const find of KINDS) {
    const found = find(world, user_id, String(sNo))
    if (found) return found
  }
  return refuse('订单不存在')
}

/** What can still be paid, or is paid already. */
export function payable(world: World, user_id: number, sNo: unknown) {
  const found = findPayable(world, user_id, sNo)
  if (found.refused) refuse(found.refused)
  return found.state === 'closed' ? refuse(found.over ?? '订单已关闭，请重新下单') : found
}

/** The same, when it is about to be paid the amount that the person saw. */
export function unpaid(world: World, user_id: number, sNo: unknown, amount: unknown) {
  const found = payable(world, user_id, sNo)
  if (found.state === 'paid') refuse('订单已支付，请勿重复付款')
  if (money(String(amount)) !== money(found.total)) refuse('订单金额有变动，请确认后重新付款')
  return found
}

const WRONG_PASSWORD = 109

/** The shopper's wallet holds an amount, and this is its password. */
export function openWallet(session: Session, amount: number, password: unknown) {
  const wallet = walletOf(session)
  const msg = '支付密码错误'
  if (!matches(password, wallet.pay_password)) throw new Refusal(msg, WRONG_PASSWORD, { msg })
  if (balanceOf(wallet) < amount) refuse('余额不足，请选择其他支付方式')
  return wallet
}

export function payFromWallet(session: Session, { total, entry, channelOnly, pay }: Payable, password: unknown) {
  if (channelOnly) refuse('充值不能使用余额支付')
  move(openWallet(session, total, password), entry, total)
  pay('wallet')
}
