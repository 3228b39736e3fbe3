import type { TrainingApi } from '../../contract/training'
import { addDays, dayText, daysIn } from '../../src/rules/dates'
import { num, Reply, type Answers } from '../answers'
import { minutesOf, secondsOf } from '../results'
import { earn, inMonth } from '../rewards'
import type { Session } from '../session'
import { batchPlan, contentName, contentOf, daysOf, interruptions, planned, planOf, plansForOthers, practisedFor, practising, withdraw } from '../training'
import { nextId } from '../world'
import { memberOf } from './stores'

const PLANNED = { title: '制定训练计划', score: 2 }
const always = () => true

/** The first plan of a day earns points. */
function reward({ world, person }: Session) {
  const today = dayText(new Date())
  const again = world.scoreLog.some(({ user_id, title, created }) => user_id === person.id && title === PLANNED.title && dayText(created) === today)
  return again ? {} : { score_info: earn(world, person, PLANNED.score, PLANNED.title, '技能学习') }
}

export const training: Answers<TrainingApi> = {
  '/api/mch/employee/addEmployeePracticePlan': (sent, session) => {
    const { world, person } = session
    world.trainingPlans.push({ ...contentOf(session, sent), ...planned(sent), id: nextId(world.trainingPlans), mch_id: person.mch_id, user_ids: [person.id], batch: false, remind_boss: false, remind_manager: false })
    return new Reply({}, reward(session))
  },

  '/api/mch/employee/getEmployeePracticePlanList': (_, { world, person }) => {
    const today = dayText(new Date())
    return world.trainingPlans.filter(({ user_ids }) => user_ids.includes(person.id)).map((plan) => {
      const { id, name, type, join_id, target_num } = plan
      return { id, plan_id: id, name, type, join_id, target_num, finish_num: practisedFor(world, plan, person.id, day => day === today).length }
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
    return daysOf(plan, today)
      .filter(day => day.startsWith(String(month)) && (day < today || practised.has(day)))
      .map(date => ({ date, is_practice: practised.has(date) }))
  },

  '/api/mch/employee/getEmployeePracticeStatic': ({ type, user_id }, session) => {
    const { world } = session
    const member = memberOf(session, user_id).id
    const within = inMonth(num(type) === 2 ? 1 : 0)
    return world.trainingPlans.filter(plan => plan.user_ids.includes(member) && daysOf(plan, dayText(new Date())).some(within)).map((plan) => {
      const practised = practisedFor(world, plan, member, within)
      const seconds = secondsOf(practised)
      return {
        id: plan.id, user_id: member, name: plan.name, minute: Math.floor(seconds / 60), second: seconds % 60,
        finish_num: practised.length, stop_num: interruptions(world, plan, member, within),
      }
    })
  },

  '/api/mch/mchStore/addBatchPracticePlan': (sent, session) => {
    const { world, person } = session
    const user_ids = practising(sent, plansForOthers(session))
    world.trainingPlans.push({
      ...contentOf(session, sent), ...planned(sent), id: nextId(world.trainingPlans), mch_id: person.mch_id, user_ids, batch: true, remind_boss: !!sent.remind_boss, remind_manager: !!sent.remind_manager,
    })
    return new Reply({}, reward(session))
  },

  '/api/mch/mchStore/editBatchPracticePlan': (sent, session) => {
    const staff = plansForOthers(session)
    const plan = batchPlan(session, sent.plan_key, staff)
    const chosen = practising(sent, staff)
    const others = plan.user_ids.filter(id => !staff.includes(id))
    // what is practised stays: the figures belong to it
    Object.assign(plan, planned(sent), { user_ids: [...others, ...chosen], remind_boss: !!sent.remind_boss, remind_manager: !!sent.remind_manager })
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
    const last = dayText(addDays(now, daysIn(now.getFullYear(), now.getMonth() + 1) - now.getDate()))
    return world.trainingPlans.filter(({ batch, user_ids }) => batch && people.some(({ id }) => user_ids.includes(id))).reverse().map((plan) => {
      const { id, name, type, join_id, target_num, s_date, e_date, remind_boss, remind_manager, user_ids } = plan
      const plan_target_num = daysOf(plan, last).filter(within).length * target_num
      return {
        plan_key: id, name, type, join_id, join_name: contentName(world, plan) ?? '', target_num, s_date, e_date, remind_boss, remind_manager,
        // the whole plan is edited, whatever store is looked at
        user_arr: world.people.filter(one => user_ids.includes(one.id) && staff.includes(one.id)).map(one => ({ user_id: one.id, user_name: one.nickname })),
        static_date: people.filter(one => user_ids.includes(one.id)).map((one) => {
          const practised = practisedFor(world, plan, one.id, within)
          return { user_id: one.id, user_name: one.nickname, plan_finish_num: practised.length, plan_target_num, duration: minutesOf(practised) }
        }),
      }
    })
  },
}
