/*
 * Lets a merchant ask for money with a collection code and read what was paid. A code is created
 * with its token and amount, may be marked as over while unpaid, and appears in the record once it
 * has a paid time. Every handler goes through codesOf, which turns employees away and leaves just
 * the merchant's own codes.
 */
import type { CollectionRecord, CollectionsActions } from '../../contract/collections'
import { clockText, dayText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { num, pageOf, refuse, Reply, type Answers } from '../answers'
import { codePath } from '../pictures/codePicture'
import { refuseEmployees } from '../rules/branches'
import { newToken } from '../secrets'
import type { Session } from '../session'
import { nextId } from '../world'

function codesOf(session: Session) {
  refuseEmployees(session)
  const { id } = session.merchant
  return session.world.collections.filter(({ mch_id }) => mch_id === id)
}

export const collections: Answers<CollectionsActions> = {
  'mch/cashier': ({ money: asked, remark }, session) => {
    const { world, origin, merchant } = session
    // Called for its refusal alone; the list is not needed here.
    codesOf(session)
    // The amount passes through money and back, so the stored number is the one its text shows.
    const amount = Number(money(String(asked)))
    // Written as a negation so that NaN is refused along with zero and negative amounts.
    if (!(amount > 0)) refuse('请输入收款金额')
    const id = nextId(world.collections)
    const token = newToken()
    world.collections.push({ id, mch_id: merchant.id, token, money: amount, remark: String(remark ?? '').trim().slice(0, 50), created: new Date() })
    return { id, code_url: codePath(`${origin}/operator/pay/collect/${token}`) }
  },

  'mch/refresh': ({ id }, session) => {
    const code = codesOf(session).find(one => one.id === num(id)) ?? refuse('收款码不存在')
    if (code.paid) refuse('这个收款码已经收款')
    code.over = true
    return new Reply({}, { message: '收款码已刷新' })
  },

  'mch/collection_record': ({ page, pagesize }, session) => {
    // flatMap drops unpaid codes and also tells the type checker that paid is set. The newest
    // payment comes first.
    const paid = codesOf(session).flatMap(one => one.paid ? [{ ...one, paid: one.paid }] : []).sort((one, other) => other.paid.getTime() - one.paid.getTime())
    const list: Record<string, CollectionRecord[]> = {}
    for (const { paid: at, money: amount, remark } of pageOf(paid, page, pagesize)) {
      // The first payment of a day starts that day's list. Days are grouped after paging, so one
      // day may continue on the next page. An empty remark is filtered out and leaves no trailing
      // blank.
      (list[dayText(at)] ??= []).push({ sourceNickname: '微信用户', time: [clockText(at), remark].filter(Boolean).join(' '), money: money(amount), status: 1, text: '收款成功' })
    }
    return { list }
  },
}
