/*
 * Answers the calls about one owner's balance, withdrawals, ledger entries and bank cards.
 * `fundsOf` takes a function that finds the owner from the session, and its answers look the owner
 * up anew and work on the shared world, so nothing is kept between calls. To withdraw, a code has
 * to be sent first: `withdraw` uses it up, stores the withdrawal as waiting for review and then
 * has the owner's purse pay. Cards can belong to another owner than the money, so they go through
 * `cardsFrom` instead.
 */
import type { DayGroup, FundsActions } from '../../contract/funds'
import { timeText } from '../../src/rules/dates'
import { cutMoney, money, sum, times } from '../../src/rules/money'
import { num, pageOf, refuse, type Answerer } from '../answers'
import { made, once } from '../once'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Card, Owner, Withdrawal } from '../world/funds'
import { sendCode, useCode } from './codes'
import { cashable, incomeOf, purseOf } from './purses'

/** What part of a withdrawal it costs. */
const CHARGE = 0.006
/**
 * Ties the code that is sent to the one that is used: both calls have to name the same purpose.
 */
const WITHDRAWAL = 'withdrawal'
const POINTS = 3
const DEFAULT = 1
/**
 * The status a withdrawal starts with; under `oneByOne` it also holds back the next one.
 */
const REVIEWED = 0
const REFUSED = 2
const ILLUSTRATE = '<p>余额来自商城订单与活动奖励，随时可以提现；提现由平台审核，一般 1 个工作日内到账。</p>'

/**
 * Gives out only the last four digits of a number. A withdrawal fits in here too, but then `id` is
 * that of the withdrawal, not of a card.
 */
const cardOf = ({ id, bank_name, bank_number }: Pick<Card, 'id' | 'bank_name' | 'bank_number'>) => ({ id, Bank_name: bank_name, Bank_card_number: bank_number.slice(-4) })

/**
 * Groups rows by the first ten characters of `addtime`. The days come in the order of their first
 * rows, so rows have to be sorted before. It gets one page at a time: a day that runs over the end
 * of a page turns up again on the next.
 */
function byDay<Row extends { addtime: string }>(rows: Row[]): DayGroup<Row>[] {
  const days = new Map<string, Row[]>()
  for (const row of rows) {
    const day = row.addtime.slice(0, 10)
    days.set(day, [...days.get(day) ?? [], row])
  }
  return [...days].map(([time, res]) => ({ time, res }))
}

/** Calls that are the same for all owners, by what they do. */
interface Funds {
  wallet: Answerer<FundsActions['mch/my_wallet']>
  terms: Answerer<FundsActions['mch/withdrawal_terms']>
  code: Answerer<FundsActions['mch/withdrawal_code']>
  withdraw: Answerer<FundsActions['mch/withdraw']>
  withdrawals: Answerer<FundsActions['mch/withdrawals']>
  withdrawal: Answerer<FundsActions['mch/withdrawal']>
  remove: Answerer<FundsActions['mch/del_withdrawal']>
  records: Answerer<FundsActions['mch/funds_records']>
  /**
   * Only an answerer marked by `once` fits here, so the wrapper cannot be dropped unnoticed.
   */
  addCard: Answerer<FundsActions['MchBank/addBank']> & { once: true }
  cards: Answerer<FundsActions['MchBank/bankList']>
  card: Answerer<FundsActions['MchBank/bank']>
  editCard: Answerer<FundsActions['MchBank/editBank']>
  removeCard: Answerer<FundsActions['MchBank/delBank']>
}

/**
 * Without any rules the cards belong to the owner of the money, at least 100 has to be withdrawn,
 * and there is neither an upper limit nor a wait.
 */
interface FundsRules {
  /** Whose bank cards it goes to. */
  cardsFrom?: (session: Session) => Owner
  /** What can be withdrawn at once. */
  least?: number
  most?: number
  /** The next withdrawal waits for the end of the last one. */
  oneByOne?: boolean
}

/** What the calls about somebody's money answer. Each kind of owner has its own calls; `ownerOf` ends those of whoever may not look after it. */
export function fundsOf(ownerOf: (session: Session) => Owner, { cardsFrom = ownerOf, least = 100, most, oneByOne }: FundsRules = {}): Funds {
  // Owners are compared by `===`, so `ownerOf` has to give the very same value for the same owner
  // on each call.
  function entriesOf(session: Session) {
    const owner = ownerOf(session)
    return session.world.fundsEntries.filter(entry => entry.owner === owner)
  }

  function balance(session: Session) {
    const owner = ownerOf(session)
    return purseOf(owner).balance(session.world, owner)
  }

  // Both the terms and the check in `withdraw` take their amounts from here, so the page and the
  // refusal agree.
  const cash = (session: Session) => cashable(session.world, ownerOf(session))

  // The default card comes first, which `removeCard` relies on as well. Sorting touches only the
  // filtered copy, but the cards in it are the stored ones: changing them changes the world.
  function cardsOf(session: Session) {
    const owner = cardsFrom(session)
    return session.world.cards.filter(card => card.owner === owner).sort((one, other) => other.is_default - one.is_default)
  }

  // Searches the owner's cards only, so the id of somebody else's card is refused just like an
  // unknown one.
  const findCard = (session: Session, id: unknown) => cardsOf(session).find(card => card.id === num(id)) ?? refuse('银行卡不存在')

  const withdrawalsOf = (session: Session) => {
    const owner = ownerOf(session)
    return session.world.withdrawals.filter(one => one.owner === owner)
  }

  const withdrawalOf = (session: Session, id: unknown) => withdrawalsOf(session).find(one => one.id === num(id)) ?? refuse('提现记录不存在')

  return {
    wallet: (_, session) => ({
      account_money: money(balance(session)),
      integral_money: String(sum(entriesOf(session).map(({ integral }) => integral))),
      all_money: money(incomeOf(session.world, ownerOf(session))),
      illustrate: ILLUSTRATE,
    }),

    terms: (_, session) => {
      const { free, held } = cash(session)
      return {
        money: money(free), held: held ? money(held) : undefined, min_amount: money(least), max_amount: most === undefined ? undefined : money(most), service_charge: `${times(CHARGE, 100)}%`, phone: session.person.mobile, cards: cardsOf(session).map(cardOf),
      }
    },

    code: (_, session) => {
      // Called only for its refusal: no code goes out to whoever may not look after the money.
      ownerOf(session)
      sendCode(session, session.person.mobile, WITHDRAWAL)
      return {}
    },

    withdraw: ({ money: asked, bank_id, keyCode, attempt = '' }, session) => {
      const { world, person } = session
      const owner = ownerOf(session)
      // The same attempt sent again gets the id of its first withdrawal. This has to come before
      // the checks, which could refuse the repeat because the code is used up or the balance has
      // gone down.
      const before = withdrawalsOf(session).find(one => !!attempt && one.attempt === attempt)
      if (before) return { id: before.id }
      const amount = Number(cutMoney(asked))
      // Written as a negation so that `NaN` is refused too; `amount < least` would let it through.
      if (!(amount >= least)) refuse(`最少提现${least}元`)
      if (most && amount > most) refuse(`一次最多提现${most}元`)
      if (oneByOne && withdrawalsOf(session).some(({ status }) => status === REVIEWED)) refuse('有一笔提现正在审核中')
      const { free, held } = cash(session)
      if (amount > free) refuse(held ? `有售后申请还没有处理完，目前可提现${money(free)}元` : '余额不足')
      const { bank_name, bank_number, user_name } = cardsOf(session).find(({ id }) => id === num(bank_id)) ?? refuse('请选择银行卡')
      // Comes after the checks on amount and card, so a call they refuse does not use up the code,
      // and before anything is stored.
      useCode(session, person.mobile, WITHDRAWAL, keyCode)
      const added = new Date()
      const id = nextId(world.withdrawals)
      // The bank's name and number are copied, so the record stays readable when the card is
      // edited or removed. The charge is noted beside the full amount, not taken off it: 500 is
      // stored with a charge of 3.
      const withdrawal: Withdrawal = { id, owner, attempt, money: amount, s_charge: Number(money(times(amount, CHARGE))), bank_name, bank_number, status: REVIEWED, own: user_name === person.nickname, added, refuse: '' }
      world.withdrawals.push(withdrawal)
      purseOf(owner).pay(world, owner, amount, bank_name)
      return { id }
    },

    withdrawals: ({ page, status }, session) => {
      // A status below zero, which is also the fallback, keeps all withdrawals; 0 keeps those
      // waiting for review.
      const found = withdrawalsOf(session).filter(one => num(status, -1) < 0 || one.status === num(status))
      const rows = found.sort((one, other) => other.added.getTime() - one.added.getTime())
        .map(({ id, bank_name, added, status: state, money: amount }) => ({ id, type_name: `提现到${bank_name}`, addtime: timeText(added), status: state, money: money(amount) }))
      return { list: byDay(pageOf(rows, page, 10)) }
    },

    withdrawal: ({ id }, session) => {
      const found = withdrawalOf(session, id)
      // Drops the `id` from `cardOf`, which here is the withdrawal's own.
      const { id: _, ...to } = cardOf(found)
      const { status, s_charge, added, examined, refuse: why } = found
      return {
        status,
        list: {
          ...to, money: money(found.money), s_charge: money(s_charge), add_date: timeText(added), examine_date: examined ? timeText(examined) : '', refuse: why,
        },
      }
    },

    remove: ({ id }, session) => {
      const gone = withdrawalOf(session, id)
      if (gone.status !== REFUSED) refuse('只能删除未通过的提现')
      // Takes away the record only; no money moves here.
      session.world.withdrawals = session.world.withdrawals.filter(one => one !== gone)
      return {}
    },

    records: ({ page, type }, session) => {
      const points = num(type) === POINTS
      // The totals run over all entries in stored order, before the filter, so each row shows what
      // the owner had after it. Prices of 100, -30 and 5 give 100, 70 and 75, and are listed as
      // 75, 70, 100. Filtering first would leave gaps in the sums.
      let [account, integrals] = [0, 0]
      const rows = entriesOf(session).map(({ type_name, remake, price, integral, created }) => {
        account = sum([account, price])
        integrals = sum([integrals, integral])
        return {
          type_name, remake, status: price + integral < 0 ? 2 : 1, price: money(Math.abs(price)), integral: String(Math.abs(integral)),
          addtime: timeText(created), account_money: money(account), integral_money: String(integrals),
        }
      })
      // An entry with any points is listed under points only, even if it has a price too.
      const found = rows.filter(({ integral }) => points === (integral !== '0')).reverse()
      return { list: byDay(pageOf(found, page, 10)) }
    },

    addCard: once(({ user_name, bank_number, bank_name, branch, is_default }, session) => {
      const { world } = session
      const owner = cardsFrom(session)
      if (!user_name || !bank_name || !branch || !bank_number || !/^\d{8,30}$/.test(bank_number)) refuse('请填写完整的银行卡信息')
      const cards = cardsOf(session)
      const sent = made(session, world.cards)
      // the same number again puts its card right
      const known = cards.find(card => card.bank_number === bank_number) ?? sent
      const card = known ?? { id: nextId(world.cards), owner, bank_number, is_default: 0 } as Card
      // The number is set as well, because a card that came from `made` can still carry another
      // one.
      Object.assign(card, { bank_number, user_name, bank_name, branch })
      if (!known) world.cards.push(card)
      // there is always one default card
      if (num(is_default) === DEFAULT || !cards.length) {
        // All flags are cleared before the card gets its own, since a known card is among `cards`
        // itself. An owner's first card becomes the default whatever was asked.
        for (const one of cards) one.is_default = 0
        card.is_default = DEFAULT
      }
      return cardOf(card)
    }),

    cards: (_, session) => cardsOf(session).map(cardOf),

    card: ({ id }, session) => {
      const { user_name, branch, is_default, ...card } = findCard(session, id)
      return { ...cardOf(card), user_name, branch, is_default }
    },

    /** A number is sent when it was typed anew: the person only sees its last digits. */
    editCard: ({ id, user_name, bank_number, bank_name, branch, is_default }, session) => {
      const card = findCard(session, id)
      // An absent number passes here and the stored one is kept below; only a typed one has to be
      // 8 to 30 digits.
      if (!user_name || !bank_name || !branch || bank_number && !/^\d{8,30}$/.test(bank_number)) refuse('请填写完整的银行卡信息')
      if (cardsOf(session).some(one => one !== card && one.bank_number === bank_number)) refuse('这张银行卡已经添加过了')
      Object.assign(card, { user_name, bank_name, branch, bank_number: bank_number || card.bank_number })
      // The default can only be moved to this card, not taken from it: otherwise no card might be
      // left with it.
      if (num(is_default) === DEFAULT) {
        for (const one of cardsOf(session)) one.is_default = one === card ? DEFAULT : 0
      }
      return cardOf(card)
    },

    removeCard: ({ id }, session) => {
      const gone = findCard(session, id)
      session.world.cards = session.world.cards.filter(card => card !== gone)
      // Read after the removal, so the first of the remaining cards inherits the default. Without
      // any left there is nothing to pass on.
      const [next] = cardsOf(session)
      if (next && gone.is_default) next.is_default = DEFAULT
      return {}
    },
  }
}
