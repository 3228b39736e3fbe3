/*
 * Lists the tasks of a day, hides them, and finishes appointment tasks with the amounts taken. The
 * list separates a person's own tasks from those of the staff they lead, and row turns each into
 * the form the client expects, parts included. Finishing changes the task and its appointment
 * together and may earn points. The state before the first finish is kept in task.ended, so that a
 * repeat of the same attempt starts from it and not from its own result.
 */
import type { StaffTask, TasksApi } from '../../contract/tasks'
import { dayText } from '../../src/rules/dates'
import { num, refuse, Reply, type Answers } from '../answers'
import { made, once } from '../once'
import { templateOfTask } from '../rules/guides'
import { enteredAmounts } from '../rules/performance'
import { isDone } from '../rules/results'
import { earn, isServed, scoreOf } from '../rules/rewards'
import { visibleStaff } from '../rules/visibleStores'
import type { Session } from '../session'
import { FINISHED } from '../world/appointments'
import { workOf } from '../world/members'
import { BAD_REVIEW, type Task } from '../world/tasks'

const DONE = '2'
/**
 * A part names its parent task in group.
 */
const subTasks = ({ world }: Session, { id }: Task) => world.tasks.filter(({ group }) => group === id)

/** The services of a task's appointment; one without a name while none is chosen. */
function servicesOf({ world }: Session, { order }: Task) {
  const blocks = world.appointments.find(({ id }) => id === order)?.blocks
  // A task without an appointment has no services at all, unlike an appointment whose blocks are
  // still empty.
  if (!blocks) return []
  const services = blocks.flatMap(block => block.services)
  return (services.length ? services : [{ product_id: 0 }]).map(({ product_id }) => ({
    product_id, product_name: world.services.find(service => service.product_id === product_id)?.product_name ?? '',
  }))
}

/**
 * Calls itself for the parts of a task and ends at tasks that have none. The employee's name is
 * filled in just for other people's tasks, and a template just for tasks without an appointment.
 */
function row(session: Session, task: Task): StaffTask {
  const { world, person } = session
  const own = workOf(person)(task)
  const parts = subTasks(session, task)
  return {
    id: task.id,
    task_title: task.title,
    score: scoreOf(world, task),
    status: isDone(session.world, task) ? 2 : 1,
    task_key: task.task_key,
    my_task: own,
    is_summary: parts.length > 0,
    sub_list: parts.length ? parts.map(part => row(session, part)) : undefined,
    employee_name: own ? undefined : world.people.find(({ id }) => id === task.user_id)?.nickname,
    task_user_id: task.customer,
    order_id: task.order,
    user_id: task.user_id,
    template_id: task.order ? undefined : templateOfTask(world, task),
    task_key_type: task.task_key === BAD_REVIEW ? 'low_comment' : task.order ? 'appoint_info' : undefined,
    product_arr: servicesOf(session, task),
    name: task.title,
    log_types: task.log_types,
  }
}

function own({ world, person }: Session, id: unknown) {
  // Another person's task is refused like a missing one, so hiding and finishing are limited to
  // the person's own work.
  return world.tasks.filter(workOf(person)).find(task => task.id === num(id)) ?? refuse('任务不存在')
}

export const tasks: Answers<TasksApi> = {
  '/api/mch/home/getHomeTask': ({ status, date, mch_store_id }, session) => {
    const { world, person } = session
    const store = num(mch_store_id) || person.mch_store_id
    const day = String(date || dayText(new Date()))
    // who works in another store now has taken the day's tasks along
    const staff = world.people.filter(one => one.mch_store_id === store).map(({ id }) => id)
    // Days are compared as text. A task from 2030-05-01 until 2030-05-03 shows on all three days,
    // without until on the first alone. Parts are left out because they appear under their parent.
    // A task belongs to the store by its own store id or by the person who has it.
    const all = world.tasks.filter(task => task.date <= day && day <= (task.until ?? task.date) && !task.group && !task.hidden
      && task.mch_id === person.mch_id && (task.mch_store_id === store || staff.includes(task.user_id)))
    const mine = all.filter(workOf(person))
    // Somebody who does not lead gets an empty list, and so no tasks of others in other_data.
    const led = person.is_boss ? visibleStaff(session).map(({ id }) => id) : []
    // Status '2' asks for what is done, any other value for what is open. The two counts in the
    // reply ignore this choice.
    const shown = (list: Task[]) => list.filter(task => isDone(world, task) === (status === DONE)).map(task => row(session, task))
    return new Reply(
      { list: shown(mine), finish_num: mine.filter(task => isDone(world, task)).length, total: mine.length },
      { other_data: { list: shown(all.filter(task => task.user_id !== person.id && led.includes(task.user_id))) } },
    )
  },

  '/api/mch/user/hideUserTask': ({ id }, session) => {
    // The task is only marked, not deleted, and the list above leaves it out.
    own(session, id).hidden = true
    return {}
  },

  '/api/mch/user/finishAppointUserTask': once(({ id, ...fields }, session) => {
    const task = own(session, id)
    if (task.task_key !== 'appointment_01') refuse('该任务不能这样完成')
    const appointment = session.world.appointments.find(({ id }) => id === task.order) ?? refuse('预约不存在')
    // other amounts of the same attempt take the place of the first
    const ended = task.ended ??= []
    // Finds the entry that this same attempt left earlier, if there is one.
    const again = made(session, ended)
    // A finished task is closed to new attempts, but a repeat of the one that finished it may go
    // on.
    if (task.done && !again) refuse('任务已经完成')
    // the keypad begins empty, though amounts may have been entered in the guide
    const { before, day } = again ?? { before: appointment.amounts, day: appointment.day }
    // Holds the amounts and the day from before the writes below. A repeat would otherwise take
    // its own first result for the starting point.
    if (!again) ended.push({ before, day })
    appointment.amounts = { ...enteredAmounts(fields, before), user_id: task.user_id }
    appointment.confirmation = FINISHED
    task.done = true
    // Judged by the original day, not by one that an earlier run moved. If a visit booked for May
    // 10 is finished on May 8, the appointment moves to May 8, yet a repeat is still judged by May
    // 10.
    const served = isServed({ ...appointment, day })
    // nobody has been there on a day that is still to come
    const today = dayText(new Date())
    if (day > today) appointment.day = today
    // The deed names the appointment, so a repeat reports the same deed and not a further one.
    return new Reply({}, served ? earn(session.world, session.person, task, { deeds: [`finished ${appointment.id}`] }) : {})
  }),
}
