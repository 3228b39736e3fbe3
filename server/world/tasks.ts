import type { AppointmentAmounts } from '../../contract/tasks'
import { addDays, dayText } from '../../src/rules/dates'
import type { Customer, Service } from './customers'
import type { Person } from './people'

export interface Task {
  id: number
  user_id: number
  mch_store_id: number
  /** Such as "2024-05-01". */
  date: string
  title: string
  score: number
  done: boolean
  task_key: string
  /** The customer; 0 without one; custom tasks have none of this at all. */
  customer?: number
  services: number[]
  /** The group it stands in. */
  group?: number
  log_types: string
  hidden: boolean
  amounts?: AppointmentAmounts
}

export interface Tasks {
  tasks: Task[]
}

/** What a day asks of everybody: kind, title, points, record types. */
const DAILY: [key: string, title: string, score: number, log_types: string][] = [
  ['appointment_01', '完成预约', 15, '1'],
  ['appointment_04', '预约前准备', 5, '1'],
  ['return_visit', '回访昨日到店客户', 10, '2'],
  ['special_birthday', '生日关怀', 10, '6'],
  ['report', '填写今日工作汇报', 5, ''],
]

const WAKE = ['两周未到店', '疗程将用完', '新客首次回访']

export function seedTasks(people: Person[], customers: Customer[], services: Service[], now: Date): Tasks {
  const tasks: Task[] = []

  function add(task: Omit<Task, 'id' | 'hidden' | 'done'> & { done?: boolean }) {
    const id = 7001 + tasks.length
    tasks.push({ id, hidden: false, done: false, ...task })
    return id
  }

  for (const [who, person] of people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id).entries()) {
    const own = customers.filter(({ store_id }) => store_id === person.mch_store_id)
    for (let day = -2; day <= 7; day++) {
      const date = dayText(addDays(now, day))
      const base = { user_id: person.id, mch_store_id: person.mch_store_id, date, services: [] as number[] }
      const client = (at: number) => own[(who + day + 20 + at) % own.length]
      for (const [at, [task_key, title, score, log_types]] of DAILY.entries()) {
        const customer = client(at)
        const appointment = task_key.startsWith('appointment')
        add({
          ...base, task_key, score, log_types,
          title: task_key === 'report' ? title : `${customer.user_name} ${title}`,
          customer: task_key === 'report' ? 0 : customer.id,
          services: appointment ? services.filter(({ mch_id }) => mch_id === 1).slice((who + at) % 6, (who + at) % 6 + 1 + day % 2 * day % 2).map(({ product_id }) => product_id) : [],
          done: day < 0 || (day === 0 && at === 2),
        })
      }
      const group = add({ ...base, task_key: 'summary_wake', title: '唤醒沉睡客户', score: 15, log_types: '2', customer: 0 })
      for (const [at, title] of WAKE.entries()) {
        add({ ...base, group, task_key: 'summary_wake_one', title: `${client(at + 5).user_name} ${title}`, score: 5, log_types: '2', customer: client(at + 5).id, done: day < 0 })
      }
      if (day % 3 === 0) add({ ...base, task_key: 'custom', title: '整理护理间并拍照', score: 8, log_types: '' })
    }
  }
  return { tasks }
}
