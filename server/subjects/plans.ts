/*
 * Keeps monthly targets and customer plans for staff and reports how far they were met. Typed
 * values pass through measure and planned, which refuse bad input before anything is stored, and
 * ownRow guards the changing of rows that exist. One handler replaces a person's whole month,
 * while the customer handlers add, edit or delete individual rows. They all write to
 * world.planRows, which the store and customer reports read.
 */
import type { CustomerPlanRow, PlanCustomer, PlanItem, PlansApi } from '../../contract/plans'
import { decimal, sum, times } from '../../src/rules/money'
import { num, refuse, type Answers, type Sent } from '../answers'
import { keep, once } from '../once'
import { customerOf, findCustomer } from '../rules/customers'
import { achieved, fulfilled, paidBy, paidShare, plannedWith, targetOf, worldIn } from '../rules/performance'
import { cardsOf, itemOf, mayChange, monthsOf, NOTES, ownMonth, plannersOf, productName, targetId } from '../rules/plans'
import type { Session } from '../session'
import { nextId } from '../world'
import { memberKey, workOf } from '../world/members'
import type { PlanNotes, PlanRow } from '../world/plans'

const [PERFORMANCE, CONSUMPTION, CARE] = [1, 2, 3]

/** A number that is not below 0, from what was typed. */
function measure(typed: unknown) {
  // The fallback is 0 for an empty field but -1 for typed text that is no number, so "abc" is
  // refused below and not taken for a zero.
  const value = num(typed, typed ? -1 : 0)
  return value >= 0 && Number.isFinite(value) ? value : refuse('请填写正确的数字')
}

/** What a row says, once it says enough. Performance is an amount; consumption is a number of visits, an amount or both. */
function planned({ world, person }: Session, sent: Sent<PlanItem | CustomerPlanRow>, whom = '') {
  const type = [PERFORMANCE, CONSUMPTION, CARE].find(one => one === num(sent.type)) ?? refuse('请选择类型')
  const content = String('content' in sent ? sent.content ?? '' : '').trim()
  // Care carries only its text; a product or amounts sent along with it are dropped.
  if (type === CARE) return { type, product_id: 0, amount: 0, arrived_num: 0, content }
  const [amount, arrived_num] = [measure(sent.amount), measure(sent.arrived_num)]
  // Only consumption may do without an amount, and then it needs visits: amount 0 with 3 visits
  // passes as consumption and is refused as performance.
  if (!amount && (type === PERFORMANCE || !arrived_num)) refuse(`${whom}目标金额为空!`)
  // The merchant is compared too, so a product id of another merchant counts as no product.
  const service = world.services.find(({ product_id, mch_id }) => product_id === num(sent.product_id) && mch_id === person.mch_id)
  return { type, product_id: service?.product_id ?? refuse(`${whom}项目为空!`), amount, arrived_num, content }
}

/**
 * Finds a row within the person's merchant and has mayChange judge its owner and month before
 * handing it out. It returns the stored object, not a copy, which the edit handler writes to and
 * the delete handler compares by identity.
 */
function ownRow(session: Session, id: unknown) {
  const { world, person } = session
  const row = world.planRows.find(one => one.id === num(id) && one.mch_id === person.mch_id) ?? refuse('该项目已被删除')
  mayChange(session, row.user_id, row.month)
  return row
}

export const plans: Answers<PlansApi> = {
  '/api/mch/common/getMonthForLunarYear': ({ year }) => monthsOf({ year }),

  '/api/mch/employee/getPerformanceTarget': (filter, session) => {
    // The world for each month is prepared once here and shared by all members, instead of being
    // worked out again for each of them.
    const months = monthsOf(filter).map(month => ({ month, world: worldIn(session.world, month) }))
    const list = plannersOf(session, filter).map(member => ({
      user_id: member.id,
      user_name: member.nickname,
      income_ratio: session.world.incomeRatios.get(memberKey(member)) ?? 0,
      target_data: months.map(({ month, world }) => {
        const { arrived, plan } = fulfilled(world, member, month)
        // The month field holds only what follows the year, so 2024-03 gives 03, while date keeps
        // the whole text.
        return {
          id: targetId(member.id, month),
          month: month.slice(5),
          date: month,
          target_amount: targetOf(world, member, month),
          real_amount: achieved(world, member, month),
          arrived_ratio: times(arrived, 100),
          plan_ratio: plan,
          plan_data: cardsOf(world, member, month),
        }
      }),
    }))
    // Months are added up per member first, because each member has a ratio of her own. Ratios of
    // 3 and 5 on targets of 1000 and 2000 give (3000 + 10000) / 100 = 130 as the estimated income
    // below.
    const targets = list.map(({ income_ratio, target_data }) => ({ income_ratio, amount: sum(target_data.map(({ target_amount }) => target_amount)) }))
    return {
      list,
      target_amount: sum(targets.map(({ amount }) => amount)),
      estimate_income: Number(decimal(sum(targets.map(({ income_ratio, amount }) => times(income_ratio, amount)))).div(100).toFixed(2)),
    }
  },

  '/api/mch/employee/setPerformanceTargetAmount': ({ target_id, amount }, session) => {
    const { world, person } = session
    const month = ownMonth(session, target_id)
    const target = { mch_id: person.mch_id, user_id: person.id, month, amount: measure(amount) }
    const isOwn = workOf(person)
    // An earlier target of the same person and month is left out before the new one is added,
    // which keeps one target for each person and month.
    world.targets = [...world.targets.filter(one => !isOwn(one) || one.month !== month), target]
    return {}
  },

  '/api/mch/employee/incomeCalculation': ({ ratio, income, performance }, { world, person }) => {
    const [earned, whole] = [measure(income), measure(performance)]
    // Performance is the divisor below, so it may be missing only when a ratio was sent.
    if (!ratio && !whole) refuse('请填写月度平均现金业绩哦!')
    // A ratio that was sent wins. Otherwise it is the income as a percentage of the performance:
    // 500 on 20000 gives 2.5.
    world.incomeRatios.set(memberKey(person), ratio ? measure(ratio) : Number(decimal(earned).times(100).div(whole).toFixed(2)))
    return {}
  },

  /** What was sent is the whole month: what is missing there was deleted. Customers who have gone are named, and the others saved. */
  '/api/mch/employee/setPerformanceTargetPlan': ({ target_id, plan_data = [] }, session) => {
    const { world, person } = session
    const month = ownMonth(session, target_id)
    const { mch_id, id: user_id } = person
    const isOwn = (one: PlanRow | PlanNotes) => workOf(person)(one) && one.month === month
    // Read before the month is replaced: its customers may stay in the plan, and its row ids may
    // be used again.
    const before = world.planRows.filter(isOwn)
    // somebody who has left the store stays in the plan that she stood in
    const customers = new Set([...before, ...world.planNotes.filter(isOwn)].map(({ customer }) => customer))
    const isThere = ({ customer_id }: Sent<PlanCustomer>) => customers.has(num(customer_id)) || !!findCustomer(session, customer_id)
    // A customer may have several cards, and card numbers them by counting the earlier ones with
    // the same customer: customers 7, 9, 7 get 0, 0, 1. Rows and notes both store this number,
    // which ties them to the same card.
    const cards = plan_data.filter(isThere).map((card, at, all) => ({
      ...card,
      customer: num(card.customer_id),
      card: all.slice(0, at).filter(({ customer_id }) => num(customer_id) === num(card.customer_id)).length,
    }))
    // Asked once and then counted up, because world.planRows does not grow while the rows are
    // being built and nextId would see the same list each time.
    let id = nextId(world.planRows)
    // A row keeps its id only if that id was already in this person's month; with any other id it
    // gets a new one. If planned refuses a row, neither list has been replaced yet, so the old
    // month stays whole.
    const rows = cards.flatMap(({ customer, customer_name, card, sublist = [] }) => sublist.map((row): PlanRow => ({
      id: before.find(one => one.id === num(row.id))?.id ?? id++,
      mch_id, user_id, customer, month, card,
      ...planned(session, row, customer_name),
    })))
    world.planRows = [...world.planRows.filter(one => !isOwn(one)), ...rows]
    // Each card gets one record of notes, even when it has no rows, and a note that was not sent
    // is stored as an empty string.
    world.planNotes = [...world.planNotes.filter(one => !isOwn(one)), ...cards.map(sent => ({
      mch_id, user_id, customer: sent.customer, month, card: sent.card,
      ...Object.fromEntries(NOTES.map(name => [name, String(sent[name] ?? '')])) as Record<typeof NOTES[number], string>,
    }))]
    return { gone: plan_data.filter(card => !isThere(card)).map(({ customer_id }) => num(customer_id)) }
  },

  '/api/mch/mchStore/getMchPerformanceTarget': (filter, session) => {
    const { world } = session
    const staff = plannersOf(session, filter).map(({ id }) => id)
    // Months without customers are dropped at the end of the chain, so the answer may hold fewer
    // months than the filter covers.
    return monthsOf(filter).map((date) => {
      const rows = world.planRows.filter(({ month, mch_id, user_id }) => month === date && mch_id === session.person.mch_id && staff.includes(user_id))
      const planned = new Set(rows.map(({ customer }) => customer))
      // Starting from world.customers gives a customer one entry however many rows she has, and
      // leaves out planned customers who are not in that list.
      const customers = world.customers.filter(({ id }) => planned.has(id))
      return {
        date,
        customer_arr: customers.map(({ id, user_name, beautician, consultant }) => ({
          customer_id: id,
          customer_name: user_name,
          user_str: world.people.filter(one => [...beautician, ...consultant].includes(one.id)).map(({ nickname }) => nickname).join('、'),
          product_arr: rows.filter(({ customer }) => customer === id).map((row) => {
            // The row's own text stands in where there is no product name.
            const { type, product_name, amount, arrived_num, content } = itemOf(world, row)
            return { type, product_name: product_name || content, amount, arrived_num }
          }),
        })),
      }
    }).filter(({ customer_arr }) => customer_arr.length)
  },

  '/api/mch/customer/getCustomerPerformancePlan': ({ year, customer_id }, session) => {
    const { world } = session
    const { id } = customerOf(session, customer_id)
    const list = monthsOf({ year }).map((date) => {
      // Care rows have neither amount nor product, so they stay out of the product names and the
      // rows listed here.
      const rows = world.planRows.filter(row => row.customer === id && row.month === date && row.type !== CARE)
      // Both parts are used again below: 2024-03 gives the id 202403, and last year's amount is
      // that of 2023-03.
      const [ofYear, number] = date.split('-')
      return {
        id: Number(ofYear + number),
        date,
        target_amount: plannedWith(world, id, date),
        target_product: [...new Set(rows.map(({ product_id }) => productName(world, product_id)))].join('、'),
        plan_ratio: paidShare(world, id, date),
        last_year_amount: paidBy(world, id, `${Number(ofYear) - 1}-${number}`),
        amount: paidBy(world, id, date),
        target_arr: rows.map(({ id, user_id, type, product_id, amount, arrived_num }) => ({
          id, user_id, type, product_id, amount, arrived_num,
          product_name: productName(world, product_id),
          user_name: world.people.find(person => person.id === user_id)?.nickname ?? '',
        })),
      }
    })
    return { list, total_amount: sum(list.map(({ target_amount }) => target_amount)) }
  },

  '/api/mch/customer/editCustomerPerformancePlan': ({ target_arr = [], customer_id, date }, session) => {
    const { id } = customerOf(session, customer_id)
    const [month] = monthsOf({ month: date })
    mayChange(session, session.person.id, month)
    // Every row is checked and its change prepared before the loop below writes any, so one
    // refused row leaves the others as they were.
    const changed = target_arr.map((sent) => {
      const row = ownRow(session, sent.id)
      // ownRow does not look at the customer or at the month asked for, so a row from another plan
      // is caught here.
      if (row.customer !== id || row.month !== month) refuse('该项目已被删除')
      return { row, change: planned(session, sent) }
    })
    for (const { row, change } of changed) Object.assign(row, change)
    return {}
  },

  '/api/mch/customer/addCustomerPerformancePlan': once(({ customer_id, date, plan_info }, session) => {
    const { world, person } = session
    const { id: customer } = customerOf(session, customer_id)
    const [month] = monthsOf({ month: date })
    mayChange(session, person.id, month)
    keep(session, world.planRows, { month, ...planned(session, plan_info ?? {}) }, () => ({ id: nextId(world.planRows), mch_id: person.mch_id, user_id: person.id, customer }))
    return {}
  }),

  '/api/mch/customer/delCustomerPerformancePlan': ({ id }, session) => {
    const gone = ownRow(session, id)
    session.world.planRows = session.world.planRows.filter(row => row !== gone)
    return {}
  },
}
