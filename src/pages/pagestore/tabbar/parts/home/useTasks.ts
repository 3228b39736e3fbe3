import type { StaffTask, TaskBlock } from '@contract/tasks'
import { ref } from 'vue'
import { busy } from '@/common/feedback'
import { isFinal, latest } from '@/common/loads'
import { useLookAgain } from '@/common/lookAgain'
import type { Answer } from '@/common/req/answer'
import { post } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { useTimers } from '@/common/timers'
import { timeFormat } from '@/rules/dayStrip'

export const STATUSES = [{ value: '1', label: '未完成' }, { value: '2', label: '已完成' }]

/** So long a finished task takes to fade and to close its place. */
const FAREWELL = 3000

/** The tasks of one day, one state and one store. */
export function useTasks(store: () => number | undefined) {
  const { after } = useTimers()
  const everyday_task = ref<TaskBlock>()
  const other_data = ref<{ list: StaffTask[] }>()
  /** The server decides until one is chosen. */
  const status = ref<typeof STATUSES[0]>()
  const task_date = ref(timeFormat(new Date(), 'yyyy-MM-dd'))
  /** The day strip appears with the first answer, and then names the day that was asked for. */
  let stripShown = false
  /** What was chosen did not load, and the tasks of the former choice would be wrong. */
  const failed = ref(false)
  /** Finished just now: they are on their way out until the list comes anew. */
  const leaving = ref<number[]>([])

  const chosen = () => ({ status: status.value?.value, date: task_date.value, mch_store_id: store() })
  const ask = latest(async () => {
    const choice = chosen()
    return { choice: JSON.stringify(choice), answer: await post('/api/mch/home/getHomeTask', choice) }
  })
  let loaded = ''

  /** Brings a task as it is by then, or nothing where it stands no more, whatever is chosen meanwhile. */
  function rereads({ id }: StaffTask) {
    const choice = chosen()
    return async (): Promise<Answer<StaffTask | undefined>> => {
      const answer = await post('/api/mch/home/getHomeTask', choice, true)
      return { ...answer, data: answer.ok ? answer.data.list.find(task => task.id === id) : undefined }
    }
  }

  /** Unnoticed, where nobody has chosen anything. Completes with whether the tasks came, or were refused for good. */
  async function reload() {
    const asked = await ask()
    if (!asked) return true
    const { choice, answer } = asked
    if (answer.ok) {
      everyday_task.value = answer.data
      other_data.value = answer.other_data
      leaving.value = []
      loaded = choice
    }
    const refused = isFinal(answer)
    failed.value = choice !== loaded || refused
    return answer.ok || refused
  }
  useLookAgain(async () => await reload() ? () => {} : undefined)

  const getData = () => busy('', reload)

  function changDay(day: string) {
    const same = day === task_date.value
    const known = same && !stripShown
    stripShown = true
    if (known) return
    task_date.value = day
    void (same ? reload() : getData())
  }

  let stop: (() => void) | undefined
  function leave({ id }: StaffTask) {
    leaving.value.push(id)
    stop?.()
    stop = after(FAREWELL, reload)
  }

  function tapTask(task: StaffTask) {
    if (task.task_user_id !== undefined && !Number(task.task_user_id)) return
    if (task.task_key === 'custom') openPage('/pages/pagestore/clientele/taskDetails', { id: task.id, my_task: task.my_task })
    else openPage('/pages/pagestore/tabbar/taskGuide', { data: JSON.stringify({ ...task, t_id: task.id }) })
  }

  return { everyday_task, other_data, status, failed, leaving, getData, reload, changDay, leave, tapTask, rereads }
}
