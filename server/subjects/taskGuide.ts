/*
 * Shows an appointment with its amounts and review, lets staff change both, and takes in practice
 * recordings for a guide. Access has two steps: visible finds an appointment in the stores a
 * person may look at, and changeable builds on it with the stricter rule for changes. Both take a
 * predicate, so the same checks serve a search by appointment id and one by review id. Changes are
 * written straight to the appointment in the world.
 */
import type { TaskGuideApi } from '../../contract/taskGuide'
import { timeText } from '../../src/rules/dates'
import { num, refuse, type Answers } from '../answers'
import { once } from '../once'
import { concerned } from '../rules/book'
import { enteredAmounts } from '../rules/performance'
import { addPractice } from '../rules/practice'
import { ledStores, visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { QUESTIONS, type Appointment } from '../world/appointments'
import type { Branch } from '../world/people'

/** Whether an appointment stands in the book of one of the stores. */
const isIn = (session: Session, stores: Branch[], appointment: Appointment) => stores.some(store => concerned(session, store)(appointment).length)

/** An appointment of the stores that the person may look at. */
function visible(session: Session, found: (appointment: Appointment) => boolean) {
  // An appointment out of the person's sight is refused with the same words as one that does not
  // exist.
  const appointment = session.world.appointments.find(found)
  return appointment && isIn(session, visibleStores(session), appointment) ? appointment : refuse('预约不存在')
}

/** One that the person may change: an own one, or any for those who lead. */
function changeable(session: Session, found: (appointment: Appointment) => boolean) {
  const appointment = visible(session, found)
  const { id, is_boss } = session.person
  // Leading counts just for appointments in the stores this person leads, which may be fewer than
  // those visible to them.
  const leads = is_boss && isIn(session, ledStores(session), appointment)
  // Somebody who does not lead needs at least one block of the appointment in the own name.
  if (!leads && !appointment.blocks.some(({ user_id }) => user_id === id)) refuse('只能修改自己的预约')
  return appointment
}

function reviewOf(session: Session, { review }: Appointment) {
  // Without a review the missing value itself is returned. Stars are matched to QUESTIONS by
  // position, so reordering the questions would attach old stars to the wrong ones.
  return review && {
    id: review.id,
    is_show: review.shown ? 1 : 0,
    content: review.content,
    img_list: review.pictures.map(path => session.picture(path)),
    survey_list: QUESTIONS.map((rule_name, at) => ({ rule_name, stars: review.stars[at] })),
    add_time: timeText(review.created),
  }
}

export const taskGuide: Answers<TaskGuideApi> = {
  '/api/mch/noLogin/getAppointmentInfo': ({ appoint_id }, session) => {
    const appointment = visible(session, ({ id }) => id === num(appoint_id))
    const { day, blocks, name, amounts } = appointment
    // Once amounts are entered, their products replace the booked services. Until then the
    // services of all blocks are listed, with amount 0 where none is set.
    const rows = amounts?.product_arr ?? blocks.flatMap(({ services }) => services)
    const service_arr = rows.map(({ product_id, amount = 0 }) => ({
      product_id, amount, product_name: session.world.services.find(service => service.product_id === product_id)?.product_name ?? '',
    }))
    // Before any entry the sums read 0 and item_arr stays undefined, which tells this state from
    // amounts entered as 0.
    const { amount = 0, performance = 0, product_num = 0, labor_costs = 0, nursing_costs = 0 } = amounts ?? {}
    return {
      time_str: `${day} ${blocks[0].start}-${blocks[blocks.length - 1].end}`,
      consumerName: name,
      service_arr,
      amount_arr: { amount, performance, product_num, labor_costs, nursing_costs, item_arr: amounts && service_arr },
      comment_info: reviewOf(session, appointment),
    }
  },

  '/api/mch/user/changeAppointAmount': ({ appoint_id, ...fields }, session) => {
    const appointment = changeable(session, ({ id }) => id === num(appoint_id))
    // The amounts stay with the person they were first entered for, or go to the one of the first
    // block. A leader who corrects them does not become their owner.
    const user_id = appointment.amounts?.user_id ?? appointment.blocks[0].user_id
    appointment.amounts = { ...enteredAmounts(fields), user_id }
    return {}
  },

  '/api/mch/customer/changeAppointmentCommentStatus': ({ comment_id, is_show }, session) => {
    // Finds the appointment by its review and still applies the rule for changes.
    const { review } = changeable(session, one => one.review?.id === num(comment_id))
    if (review) review.shown = num(is_show) === 1
    return {}
  },

  '/api/mch/employee/addTempPractice': once(({ type, file_arr = [], join_id }, session) => {
    // The template has to exist before the recording is stored under its id. Type 1 is filed as
    // audio, any other as video.
    const guide = session.world.guideTemplates.find(({ id }) => id === num(join_id)) ?? refuse('请先选择要练习的内容')
    return addPractice(session, num(type) === 1 ? '语音' : '视频', file_arr, { join_id: guide.id })
  }),
}
