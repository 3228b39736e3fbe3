/*
 * Shows a shopper's wallet and takes recharge orders for it. `user/details` gives the last ten
 * entries, and `user/wallet_detailed` pages on from the eleventh, or from the first when the
 * settings are terse. A recharge is written to world.recharges here without touching the balance.
 */
import type { WalletActions, WalletEntry } from '../../contract/wallet'
import { timeText } from '../../src/rules/dates'
import { cutMoney, money } from '../../src/rules/money'
import { num, pageOf, refuse, type Answers } from '../answers'
import { balanceOf, walletOf } from '../rules/wallet'
import type { Session } from '../session'
import { nextId } from '../world'

const SIZE = 10
const MOST = 50_000

const entriesOf = (session: Session): WalletEntry[] => [...walletOf(session).entries].reverse().map(({ type, money: amount, created }) => ({ type, add_date: timeText(created), money: money(amount) }))

export const wallet: Answers<WalletActions> = {
  'user/details': (_, session) => ({
    user_money: money(balanceOf(walletOf(session))),
    unit: '元',
    list: entriesOf(session).slice(0, SIZE),
    status: session.world.withdrawals.some(({ owner, status }) => owner === `shopper ${session.person.id}` && status === 0) ? 1 : 0,
  }),

  // some servers begin anew with the first ones
  'user/wallet_detailed': ({ page }, session) => ({ list: pageOf(entriesOf(session).slice(session.settings.terse ? 0 : SIZE), page, SIZE) }),

  'recharge/index': () => ({ payment: { wallet_pay: 0, app_wechat: 1, aliPay: 1, baidu_pay: 0 }, hint: '请输入充值金额' }),

  'recharge/recharge': ({ money: asked, attempt = '' }, { world, person }) => {
    const amount = Number(cutMoney(asked))
    // Put as a negation so that NaN, from text that is no number, is refused as well.
    if (!(amount >= 0.01 && amount <= MOST)) refuse(`充值金额应在0.01到${MOST}元之间`)
    // An attempt repeated by the same person finds its recharge, and the answer then gives the
    // amount stored first. Without an attempt, each call makes a new one.
    let recharge = world.recharges.find(one => !!attempt && one.user_id === person.id && one.attempt === attempt)
    if (!recharge) {
      const id = nextId(world.recharges)
      recharge = { id, sNo: `CZ${Date.now()}${id}`, attempt, user_id: person.id, money: amount, created: new Date() }
      world.recharges.push(recharge)
    }
    return { order_id: recharge.id, sNo: recharge.sNo, total: money(num(recharge.money)), title: '钱包充值' }
  },
}
