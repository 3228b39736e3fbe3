import type { DayGroup, FundsActions } from '../../contract/funds'
import { timeText } from '../../src/rules/dates'
import { cutMoney, money, sum, times } from '../../src/rules/money'
import { num, pageOf, refuse, type Answers } from '../answers'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Card, Withdrawal } from '../world/funds'
import { sendCode, useCode } from './login'

const LEAST = 100
/** What part of a withdrawal it costs. */
const CHARGE = 0.006
const WITHDRAWAL = 'withdrawal'
const POINTS = 3
const DEFAULT = 1
const REVIEWED = 0
const REFUSED = 2
const ILLUSTRATE = '<p>余额来自商城订单与活动奖励，随时可以提现；提现由平台审核，一般 1 个工作日内到账。</p>'

const tail = (number: string) => number.slice(-4)
const cardOf = ({ id, bank_name, bank_number }: Card) => ({ id, Bank_name: bank_name, Bank_card_number: tail(bank_number) })

/** The merchant whose money the person may look after. */
function ownerOf({ person }: Session) {
  return person.is_boss ? person.mch_id : refuse('没有查看资金的权限')
}

function entriesOf(session: Session) {
  const owner = ownerOf(session)
  return session.world.fundsEntries.filter(({ mch_id }) => mch_id === owner)
}

const balance = (session: Session) => sum(entriesOf(session).map(({ price }) => price))

function cardsOf(session: Session) {
  const owner = ownerOf(session)
  return session.world.cards.filter(({ mch_id }) => mch_id === owner).sort((one, other) => other.is_default - one.is_default)
}

const withdrawalOf = (session: Session, id: unknown) => {
  const owner = ownerOf(session)
  return session.world.withdrawals.find(one => one.id === num(id) && one.mch_id === owner) ?? refuse('提现记录不存在')
}

const withdrawn = ({ id, money: amount, bank_name, bank_number }: Withdrawal) => ({ id, money: money(amount), Bank_name: bank_name, Bank_card_number: tail(bank_number) })

function byDay<Row extends { addtime: string }>(rows: Row[]): DayGroup<Row>[] {
  const days = new Map<string, Row[]>()
  for (const row of rows) {
    const day = row.addtime.slice(0, 10)
    days.set(day, [...days.get(day) ?? [], row])
  }
  return [...days].map(([time, res]) => ({ time, res }))
}

export const funds: Answers<FundsActions> = {
  'mch/my_wallet': (_, session) => ({
    account_money: money(balance(session)),
    integral_money: String(sum(entriesOf(session).map(({ integral }) => integral))),
    all_money: money(sum(entriesOf(session).map(({ price }) => Math.max(0, price)))),
    illustrate: ILLUSTRATE,
  }),

  'mch/withdrawal_terms': (_, session) => ({
    money: money(balance(session)), min_amount: money(LEAST), service_charge: `${times(CHARGE, 100)}%`, phone: session.person.mobile, cards: cardsOf(session).map(cardOf),
  }),

  'mch/withdrawal_code': (_, session) => {
    ownerOf(session)
    sendCode(session, session.person.mobile, WITHDRAWAL)
    return {}
  },

  'mch/withdraw': ({ money: asked, bank_id, keyCode, attempt }, session) => {
    const { world, person } = session
    const mch_id = ownerOf(session)
    const known = world.withdrawals.find(one => one.attempt && one.attempt === attempt && one.mch_id === mch_id)
    if (known) return withdrawn(known)
    const amount = Number(cutMoney(asked))
    if (!attempt || amount < LEAST) refuse(`最少提现${LEAST}元`)
    if (amount > balance(session)) refuse('余额不足')
    const { bank_name, bank_number } = cardsOf(session).find(({ id }) => id === num(bank_id)) ?? refuse('请选择银行卡')
    useCode(session, person.mobile, WITHDRAWAL, keyCode)
    const added = new Date()
    const id = nextId(world.withdrawals)
    const withdrawal: Withdrawal = { id, mch_id, attempt, money: amount, s_charge: Number(money(times(amount, CHARGE))), bank_name, bank_number, status: REVIEWED, added, refuse: '' }
    world.withdrawals.push(withdrawal)
    world.fundsEntries.push({ id: nextId(world.fundsEntries), mch_id, type_name: '提现', remake: `提现到${bank_name}`, price: -amount, integral: 0, created: added })
    return withdrawn(withdrawal)
  },

  'mch/withdrawals': ({ page, status }, session) => {
    const owner = ownerOf(session)
    const found = session.world.withdrawals.filter(one => one.mch_id === owner && (num(status, -1) < 0 || one.status === num(status)))
    const rows = found.sort((one, other) => other.added.getTime() - one.added.getTime())
      .map(({ id, bank_name, added, status: state, money: amount }) => ({ id, type_name: `提现到${bank_name}`, addtime: timeText(added), status: state, money: money(amount) }))
    return { list: pageOf(byDay(rows), page, 10) }
  },

  'mch/withdrawal': ({ id }, session) => {
    const { status, money: amount, s_charge, bank_name, bank_number, added, examined, refuse: why } = withdrawalOf(session, id)
    return {
      status,
      list: {
        money: money(amount), s_charge: money(s_charge), Bank_name: bank_name, Bank_card_number: tail(bank_number),
        add_date: timeText(added), examine_date: examined ? timeText(examined) : '', refuse: why,
      },
    }
  },

  'mch/del_withdrawal': ({ id }, session) => {
    const gone = withdrawalOf(session, id)
    if (gone.status !== REFUSED) refuse('只能删除未通过的提现')
    session.world.withdrawals = session.world.withdrawals.filter(one => one !== gone)
    return {}
  },

  'mch/funds_records': ({ page, type }, session) => {
    const points = num(type) === POINTS
    let [account, integrals] = [0, 0]
    const rows = entriesOf(session).map(({ id, type_name, remake, price, integral, created }) => {
      account = sum([account, price])
      integrals = sum([integrals, integral])
      return {
        id, type_name, remake, status: price + integral < 0 ? 2 : 1, price: money(Math.abs(price)), integral: String(Math.abs(integral)),
        addtime: timeText(created), account_money: money(account), integral_money: String(integrals),
      }
    })
    const found = rows.filter(({ integral }) => points === (integral !== '0')).reverse()
    return { list: pageOf(byDay(found), page, 10) }
  },

  'MchBank/addBank': ({ user_name, bank_number, bank_name, branch, is_default }, session) => {
    const { world } = session
    const mch_id = ownerOf(session)
    if (!user_name || !bank_name || !branch || !/^\d{8,30}$/.test(bank_number ?? '')) refuse('请填写完整的银行卡信息')
    const others = cardsOf(session)
    // its answer may have been lost
    const known = others.find(card => card.bank_number === bank_number)
    if (known) return { id: known.id }
    // there is always one default card
    const standard = num(is_default) === DEFAULT || !others.length
    if (standard) others.forEach(card => card.is_default = 0)
    const id = nextId(world.cards)
    world.cards.push({ id, mch_id, user_name: user_name!, bank_number: bank_number!, bank_name: bank_name!, branch: branch!, is_default: standard ? DEFAULT : 0 })
    return { id }
  },
}
