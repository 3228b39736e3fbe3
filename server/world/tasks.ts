import type { AppointmentAmounts } from '../../contract/tasks'
import { addDays, dayText } from '../../src/rules/dates'
import { bookOf, finish, type Appointment } from './appointments'
import type { Customer, Service } from './customers'
import type { Person } from './people'

export interface Task {
  id: number
  mch_id: number
  user_id: number
  mch_store_id: number
  /** Such as "2024-05-01". */
  date: string
  /** Its last day, where it stands on several. */
  until?: string
  title: string
  score: number
  done: boolean
  /** Tells who sends the end of an appointment again from who ends it once more, and what had been entered before. */
  ended?: { before?: AppointmentAmounts, day: string }[]
  task_key: string
  customer?: number
  /** The appointment that it belongs to. */
  order?: number
  /** What a manager handed out with it. */
  handed?: number
  /** The group it stands in. */
  group?: number
  log_types: string
  hidden: boolean
}

export interface Tasks {
  tasks: Task[]
}

/** A customer was not content with her appointment. */
export const BAD_REVIEW = 'appointment_low_comment'

interface Plan {
  task_key: string
  title: string
  score: number
  log_types: string
  /** Of three turns that go round among staff and days, those that it comes up in. */
  turns: number[]
  /** It is about one of the store's clients. */
  client?: boolean
  /** How many services the appointment has; 0: none is chosen yet. */
  booked?: number
  /** A group: one task for each, about a client each. */
  parts?: string[]
}

const PLANS: Plan[] = [
  { task_key: 'appointment_01', title: '完成预约', score: 15, log_types: '1,5', turns: [0, 1, 2], client: true, booked: 2 },
  { task_key: 'appointment_01', title: '完成预约', score: 15, log_types: '1,5', turns: [0], client: true, booked: 0 },
  { task_key: 'appointment_04', title: '预约前准备', score: 5, log_types: '1,5', turns: [0, 1, 2], client: true, booked: 1 },
  { task_key: 'return_visit', title: '回访昨日到店客户', score: 10, log_types: '2', turns: [0, 2], client: true },
  { task_key: 'special_birthday', title: '生日关怀', score: 10, log_types: '6', turns: [1], client: true },
  { task_key: 'report', title: '填写今日工作汇报', score: 5, log_types: '', turns: [0, 2] },
  { task_key: 'summary_wake', title: '唤醒沉睡客户', score: 15, log_types: '2', turns: [0, 1], parts: ['两周未到店', '疗程将用完', '新客首次回访'] },
  { task_key: 'summary_special_01', title: '节日关怀', score: 10, log_types: '6', turns: [0, 2], parts: ['送上节日祝福', '邀约节日护理'] },
  { task_key: 'custom', title: '整理护理间并拍照', score: 8, log_types: '', turns: [0] },
]

export function seedTasks(people: Person[], customers: Customer[], services: Service[], appointments: Appointment[], now: Date): Tasks {
  const tasks: Task[] = []
  const book = bookOf(appointments)

  function add(task: Omit<Task, 'id' | 'hidden'>) {
    const id = 7001 + tasks.length
    tasks.push({ id, hidden: false, ...task })
    return id
  }

  for (const [who, person] of people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id).entries()) {
    const clients = customers.filter(({ store_id }) => store_id === person.mch_store_id)
    const offered = services.filter(({ mch_id }) => mch_id === person.mch_id).map(({ product_id }) => product_id)
    for (let day = -2; day <= 7; day++) {
      const turn = (who + day + 3) % 3
      let next = who * 2 + day + 2
      const date = dayText(addDays(now, day))
      const aboutClient = (title: string, booked?: number) => {
        const client = clients[next++ % clients.length]
        const appointment = booked === undefined ? undefined : book(date, person.id, client, offered.slice(who, who + booked))
        if (appointment && day < 0) finish(appointment, services)
        return { customer: client.id, title: `${client.user_name} ${title}`, order: appointment?.id }
      }

      for (const { title, client, booked, parts = [], turns, ...plan } of PLANS) {
        if (!turns.includes(turn)) continue
        const task = {
          ...plan,
          ...client ? aboutClient(title, booked) : { title },
          mch_id: person.mch_id,
          user_id: person.id,
          mch_store_id: person.mch_store_id,
          date,
          done: day < 0 || (day === 0 && plan.task_key === 'return_visit'),
        }
        const group = add(task)
        for (const part of parts) add({ ...task, ...aboutClient(part), group, task_key: `${plan.task_key}_one`, score: 5 })
      }
    }

    const reviewed = appointments.find(({ review, blocks }) => review && blocks[0].user_id === person.id)
    if (reviewed) {
      add({
        task_key: BAD_REVIEW, title: `${reviewed.name} 差评回访`, score: 10, log_types: '2', customer: reviewed.customer, order: reviewed.id,
        mch_id: person.mch_id, user_id: person.id, mch_store_id: person.mch_store_id, date: dayText(now), done: false,
      })
    }
  }
  return { tasks }
}
