import { money } from '../../src/rules/money'
import { SCOPES } from '../../src/rules/staff'
import { refuse } from '../answers'
import type { Session } from '../session'
import type { Owner } from '../world/funds'
import { returnState } from './afterSales'
import { purseOf } from './purses'

const WAITS_FOR_MEMBERS = 9
/** A return or refund that the shop has yet to settle. */
const UNDER_WAY = 4

/** Nobody logs in with a cancelled account again: its money, what may still come back to it, and its bids would be lost. */
export function refuseLoss({ world, person: { id, mch_id, is_boss } }: Session) {
  const purses: [Owner, string][] = [[`shopper ${id}`, '钱包余额'], [`commission ${id}`, '佣金']]
  // nobody else can withdraw what the shop has earned
  if (is_boss === SCOPES.boss && !world.people.some(one => one.id !== id && one.mch_id === mch_id && one.is_boss === SCOPES.boss)) purses.push([`merchant ${mch_id}`, '店铺余额'])
  const orders = world.orders.filter(({ user_id }) => user_id === id)
  if (world.auctions.some(({ deposits }) => deposits.some(one => one.user_id === id && one.paid_by && !one.returned))) refuse('您有竞拍押金还没有退回，竞拍结束或付款后才能注销账号')
  if (orders.some(({ status }) => status === WAITS_FOR_MEMBERS)) refuse('您参与的拼团还没有结束，成团或退款后才能注销账号')
  if (orders.some(({ lines }) => lines.some(line => returnState(world, line).r_status === UNDER_WAY))) refuse('您有售后申请还没有处理完，处理完后才能注销账号')
  if (world.withdrawals.some(({ owner, status }) => !status && purses.some(([own]) => own === owner))) refuse('您有一笔提现正在审核，到账后才能注销账号')
  for (const [owner, name] of purses) {
    const left = purseOf(owner).balance(world, owner)
    if (left > 0) refuse(`您还有${name}${money(left)}元，提现或用完后才能注销账号`)
  }
}
