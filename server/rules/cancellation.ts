import { money } from '../../src/rules/money'
import { refuse } from '../answers'
import type { Session } from '../session'
import type { Owner } from '../world/funds'
import { purseOf } from './purses'

/** Nobody logs in with a cancelled account again: its money and its bids would be lost. */
export function refuseLoss({ world, person: { id } }: Session) {
  const purses: [Owner, string][] = [[`shopper ${id}`, '钱包余额'], [`commission ${id}`, '佣金']]
  if (world.auctions.some(({ deposits }) => deposits.some(one => one.user_id === id && one.paid_by && !one.returned))) refuse('您参与的竞拍还没有结束，押金退回后才能注销账号')
  if (world.withdrawals.some(({ owner, status }) => !status && purses.some(([own]) => own === owner))) refuse('您有一笔提现正在审核，到账后才能注销账号')
  for (const [owner, name] of purses) {
    const left = purseOf(owner).balance(world, owner)
    if (left > 0) refuse(`您还有${name}${money(left)}元，提现或用完后才能注销账号`)
  }
}
