import { reactive, ref } from 'vue'
import type { TreeEntry } from '@/components/treePicker/treePicker.vue'
import { useStores } from '@/subjects/stores'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'

const namesOf = (people: TreeEntry[]) => people.map(({ label }) => label).join('、')

/** A task that a manager writes out, and the staff who get it. */
export function useHandOut() {
  const form = reactive({ task_title: '', s_date: '', e_date: '', score: 0 })
  const participants = ref<TreeEntry[]>([])
  /** As it is ticked in the sheet; it counts once it is confirmed. */
  const ticked = ref<TreeEntry[]>([])

  const { tree, staffOf, problem, findStore, findStaff, choosable } = useStores('stay', () => findStore())

  /** Whoever was ticked here and has left takes the tick along: there is no row left to take it off. */
  async function openStore({ id }: TreeEntry) {
    const before = staffOf(id)
    await busy('加载中...', () => findStaff(id))
    const left = before.filter(({ value }) => !staffOf(id).some(one => one.value === value))
    const gone = ticked.value.filter(one => left.some(({ value }) => value === one.id))
    if (!gone.length) return
    ticked.value = ticked.value.filter(one => !gone.includes(one))
    toast(`${namesOf(gone)}已不在这家门店`)
  }

  function chooseDay(field: 's_date' | 'e_date', day: string) {
    const { s_date, e_date }: typeof form = { ...form, [field]: day }
    if (s_date && e_date && e_date < s_date) toast('开始时间不能小于结束时间！')
    else form[field] = day
  }

  /** Whole points, never below 0, whatever is typed. */
  function setScore(score: number | string) {
    form.score = Math.max(0, Math.trunc(Number(score) || 0))
  }

  function missing() {
    if (!form.task_title.trim()) return '请填写任务标题'
    if (!form.s_date) return '请填写任务开始时间'
    if (!form.e_date) return '请填写任务结束时间'
    return participants.value.length ? '' : '请选择任务参与人'
  }

  const { submit, pending, done } = useSubmit(async (remarks: string) => {
    setScore(form.score)
    const fault = missing()
    if (fault) toast(fault)
    if (fault || !await confirmed('是否确认提交？')) return false
    const task = { ...form, remarks, user_ids: participants.value.map(({ id }) => id) }
    const answer = await busy('提交中...', () => save('/api/mch/user/assignEmployeeCustomTask', task))
    if (answer.ok) {
      const gone = participants.value.filter(({ id }) => answer.data?.gone?.includes(id))
      toast(gone.length ? `提交成功，${namesOf(gone)}已不在门店，没有下发` : '提交成功')
    }
    else tell(answer)
    return answer.ok
  }, goBack, 1000)

  /** The description was written in. */
  const touched = ref(false)
  useUnsaved(() => [form, participants.value, touched.value], () => done.value)

  return {
    form, touched, participants, ticked, tree, problem, choosable, openStore, chooseDay, setScore, submit, pending,
    load: () => findStore(),
  }
}
