/*
 * Finds one person's top-up by its number and wraps it as something payable. Paying marks the
 * record paid first, then moves its money into that person's wallet.
 */
import type { World } from '../world'
import { ENTRY, move, walletFor, type Payable } from './wallet'

/** A top-up comes from outside: a wallet does not fill itself. */
export function rechargeToPay(world: World, user_id: number, sNo: string): Payable | undefined {
  const recharge = world.recharges.find(one => one.user_id === user_id && one.sNo === sNo)
  return recharge && {
    state: recharge.paid ? 'paid' : 'open',
    total: recharge.money,
    entry: ENTRY.spent,
    channelOnly: true,
    pay() {
      recharge.paid = new Date()
      move(walletFor(world, user_id), ENTRY.recharge, recharge.money)
    },
  }
}
