import { parseTime } from '../../src/rules/dates'
import type { Task } from './tasks'

/** What a manager handed out. Each participant has a task of their own that names it. */
export interface HandedTask {
  id: number
  remarks: string
  reports: { user_id: number, created: Date, content: string, files: string[] }[]
}

export interface CustomTasks {
  handedTasks: HandedTask[]
}

export function seedCustomTasks(tasks: Task[]): CustomTasks {
  const handedTasks = tasks.filter(({ task_key }) => task_key === 'custom').map((task, at): HandedTask => {
    task.handed = at + 1
    return {
      id: at + 1,
      remarks: '<p>整理护理间的床品和仪器，补齐耗材。</p><p>完成后请<strong>拍照</strong>上传。</p>',
      reports: task.done ? [{ user_id: task.user_id, created: parseTime(`${task.date} 18:20:00`), content: '已整理完毕，耗材已补齐。', files: [] }] : [],
    }
  })
  return { handedTasks }
}
