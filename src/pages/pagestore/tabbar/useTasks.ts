/*
 * Loads the task block and the task list for the chosen status, date and store, and opens a tapped
 * task on the page for its kind. Changing status or task_date loads nothing by itself: getData
 * reads both, and the store, when it is called.
 */
import type { StaffTask, TaskBlock } from '@contract/tasks'
import { ref } from 'vue'
import { busy } from '@/common/feedback'
import { latest } from '@/common/lists'
import { post } from '@/common/req/network'
import { openPage } from '@/common/routes'

export const STATUSES = [{ value: '1', label: '未完成' }, { value: '2', label: '已完成' }]

/** The tasks of one day, one state and one store. */
export function useTasks(store: () => number | undefined) {
  const everyday_task = ref<TaskBlock>()
  const other_data = ref<{ list: StaffTask[] }>()
  const status = ref(STATUSES[0])
  const task_date = ref('')

  const ask = latest(() => busy('', () => post('/api/mch/home/getHomeTask', {
    status: status.value.value, date: task_date.value || undefined, mch_store_id: store(),
  })))

  async function getData() {
    const answer = await ask()
    if (answer?.code !== 0) return
    everyday_task.value = answer.data
    other_data.value = answer.other_data
  }

  function tapTask(task: StaffTask) {
    // A task_user_id that is there but counts as 0, such as "0" or null, keeps the task shut; a
    // task without the field opens.
    if (task.task_user_id !== undefined && !Number(task.task_user_id)) return
    if (task.task_key === 'custom') openPage('/pages/pagestore/clientele/taskDetails', { id: task.id, my_task: task.my_task })
    else openPage('/pages/pagestore/tabbar/taskGuide', { data: JSON.stringify({ ...task, t_id: task.id }) })
  }

  return { everyday_task, other_data, status, task_date, getData, tapTask }
}
