/*
 * Answers the calls about practice plans, both those a member makes alone and those managers give
 * to their staff. Handlers for managers first ask plansForOthers for a list of ids, which bounds
 * the people they choose, change, withdraw or see. Handlers for members find one plan through
 * planOf or several through plansOf. Both sides draw on practisedFor for what was done, and the
 * plans themselves live in world.trainingPlans.
 */
import type { TrainingApi } from '../../contract/training'
import { addDays, daysIn, dayText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { num, Reply, type Answers } from '../answers'
import { keep, once } from '../once'
import { CLOSED } from '../rules/college'
import { daysBetween, minutesOf, secondsOf } from '../rules/results'
import { daily, earn, inMonth } from '../rules/rewards'
import {
  batchPlan, changePlan, checkAudience, contentName, contentOf, daysOf, interruptions, obstacle, planned, planOf, plansForOthers, plansOf, practisedFor, practising, restOrGoOn, sinceToday, targetsOf, withdraw,
} from '../rules/training'
import { memberOf } from '../rules/visibleStores'
import type { Session } from '../session'
import { nextId } from '../world'

const always = () => true

/** The first plan of a day earns points. */
const reward = ({ world, person }: Session) => earn(world, person, 'plan', { deeds: daily(person, 'plan') })

export const training: Answers<TrainingApi> = {
  '/api/mch/employee/addEmployeePracticePlan': once((sent, session) => {
    const { world, person } = session
    // `batch: false` keeps a member's own plan out of getMonthPerformancePlanStatic, which lists
    // batch plans alone. The id is asked for inside the callback, so not before keep wants it.
    keep(session, world.trainingPlans, { ...contentOf(session, sent), ...planned(sent) }, () => ({
      id: nextId(world.trainingPlans), mch_id: person.mch_id, user_ids: [person.id], since: sinceToday([person.id]), former: [], batch: false, remind_boss: false, remind_manager: false,
    }))
    return new Reply({}, reward(session))
  }),

  '/api/mch/employee/getEmployeePracticePlanList': (_, { world, person }) => {
    const today = dayText(new Date())
    return plansOf(world, person).map((plan) => {
      const { id, name, type, join_id, target_num, s_date, e_date } = plan
      // A reason that holds for the whole plan is passed on as it is. One found for this person
      // alone is replaced by CLOSED, since obstacle's own text may then carry a name, as in
      // 该课程未对陈小满开放.
      return { id, plan_id: id, name, type, join_id, target_num, s_date, e_date, finish_num: practisedFor(world, plan, person.id, day => day === today).length, paused: obstacle(world, plan) || obstacle(world, plan, [person.id]) && CLOSED }
    })
  },

  '/api/mch/employee/delEmployeePracticePlan': ({ plan_id }, session) => {
    const { id } = session.person
    withdraw(session, planOf(session, plan_id, id), [id])
    return {}
  },

  '/api/mch/employee/getEmployeePracticeSummary': ({ plan_id, user_id }, session) => {
    const member = num(user_id) || session.person.id
    const plan = planOf(session, plan_id, member)
    const practised = practisedFor(session.world, plan, member, always)
    return { total_duration: minutesOf(practised), finish_num: practised.length, unfinish_target_num: interruptions(session.world, plan, member, always) }
  },

  '/api/mch/employee/getEmployeePracticePlanCalender': ({ month, plan_id, user_id }, session) => {
    const member = num(user_id) || session.person.id
    const plan = planOf(session, plan_id, member)
    const today = dayText(new Date())
    const practised = new Set(practisedFor(session.world, plan, member, always).map(({ created }) => dayText(created)))
    // Today does not count as missed, as it can still be practised. Days with practice are taken
    // out, so the two lists joined below share no date.
    const missed = daysOf(session.world, plan, member, today).filter(day => day < today && !practised.has(day))
    // `month` is matched as the beginning of the day's text: "2024-05" keeps "2024-05-01". If it
    // is not sent, nothing matches and the list is empty.
    return [...practised, ...missed].filter(day => day.startsWith(String(month))).sort().map(date => ({ date, is_practice: practised.has(date) }))
  },

  '/api/mch/employee/getEmployeePracticeStatic': ({ type, user_id }, session) => {
    const { world } = session
    const whose = memberOf(session, user_id)
    const member = whose.id
    const within = inMonth(num(type) === 2 ? 1 : 0)
    return plansOf(world, whose).flatMap((plan) => {
      const practised = practisedFor(world, plan, member, within)
      // Leaves out a plan that was neither practised nor due in the period; one that was due but
      // not practised still shows, with its interruptions.
      if (!practised.length && !daysOf(world, plan, member, dayText(new Date())).some(within)) return []
      const seconds = secondsOf(practised)
      return {
        id: plan.id, user_id: member, name: plan.name, minute: Math.floor(seconds / 60), second: seconds % 60,
        finish_num: practised.length, stop_num: interruptions(world, plan, member, within),
      }
    })
  },

  '/api/mch/mchStore/addBatchPracticePlan': once((sent, session) => {
    const { world, person } = session
    const user_ids = practising(sent, plansForOthers(session))
    const content = contentOf(session, sent)
    // Has to come before keep, so that a refusal leaves no plan behind.
    checkAudience(session, content, user_ids)
    const plan = { ...content, ...planned(sent), user_ids, since: sinceToday(user_ids), remind_boss: !!sent.remind_boss, remind_manager: !!sent.remind_manager }
    keep(session, world.trainingPlans, plan, () => ({ id: nextId(world.trainingPlans), mch_id: person.mch_id, former: [], batch: true }))
    return new Reply({}, reward(session))
  }),

  '/api/mch/mchStore/editBatchPracticePlan': (sent, session) => {
    const staff = plansForOthers(session)
    const plan = batchPlan(session, sent.plan_key, staff)
    const chosen = practising(sent, staff)
    // Only people new to the plan are checked. With 苏禾 in it and both 苏禾 and 陈小满 chosen, that is
    // 陈小满 alone, so a course since closed to 苏禾 does not block the edit.
    checkAudience(session, plan, chosen.filter(id => !plan.user_ids.includes(id)))
    // what is practised stays: the figures belong to it
    changePlan(session, plan, { ...planned(sent), remind_boss: !!sent.remind_boss, remind_manager: !!sent.remind_manager }, staff, chosen)
    // Runs after the change because it gets only the world and has to find the new people and
    // dates there.
    restOrGoOn(session.world)
    return {}
  },

  '/api/mch/mchStore/delBatchPracticePlan': ({ plan_key }, session) => {
    const staff = plansForOthers(session)
    withdraw(session, batchPlan(session, plan_key, staff), staff)
    return {}
  },

  '/api/mch/mchStore/getMonthPerformancePlanStatic': ({ mch_store_id }, session) => {
    const { world } = session
    const staff = plansForOthers(session)
    const people = world.people.filter(({ id, mch_store_id: store }) => staff.includes(id) && (!num(mch_store_id) || store === num(mch_store_id)))
    const now = new Date()
    const within = inMonth()
    // The first and the last day of this month: on 15 May, 1 - 15 leads back to the 1st and 31 -
    // 15 forward to the 31st.
    const days = daysBetween(dayText(addDays(now, 1 - now.getDate())), dayText(addDays(now, daysIn(now.getFullYear(), now.getMonth() + 1) - now.getDate())))
    // reverse turns the array that filter made, not the world's own, and puts the plans added last
    // first.
    return world.trainingPlans.filter(({ mch_id, batch, user_ids }) => mch_id === session.person.mch_id && batch && people.some(({ id }) => user_ids.includes(id))).reverse().map((plan) => {
      const { id, name, type, join_id, target_num, s_date, e_date, remind_boss, remind_manager, user_ids } = plan
      return {
        plan_key: id, name, type, join_id, join_name: contentName(world, plan) ?? '', target_num, s_date, e_date, remind_boss, remind_manager, paused: obstacle(world, plan, user_ids.filter(one => staff.includes(one))),
        // the whole plan is edited, whatever store is looked at
        user_arr: world.people.filter(one => user_ids.includes(one.id) && staff.includes(one.id)).map(one => ({ user_id: one.id, user_name: one.nickname })),
        static_date: people.filter(one => user_ids.includes(one.id)).map((one) => {
          const practised = practisedFor(world, plan, one.id, within)
          // The target adds up the whole month, days still to come included, while `practised`
          // holds what has been done so far.
          const plan_target_num = sum(days.map(targetsOf(world, plan, one.id)))
          return { user_name: one.nickname, plan_finish_num: practised.length, plan_target_num, duration: minutesOf(practised) }
        }),
      }
    })
  },
}
