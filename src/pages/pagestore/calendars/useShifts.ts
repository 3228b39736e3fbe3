import type { Id } from '@contract/envelope'
import type { ShiftClass, ShiftMark } from '@contract/shifts'
import { computed, ref, watch, type Ref } from 'vue'
import type PopCalendar from '@/components/popCalendar/popCalendar.vue'
import type { DayChange } from '@/components/popCalendar/useCalendar'
import type { StoreChoice } from '@/subjects/stores'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { today } from '@/common/today'
import { useTouchedRows } from '@/common/touched'

interface Whose { stores: StoreChoice[], shop_id: Id | '', user_id: Id | '' }

const LOADING = '加载中...'

/** A day's shift counts as a whole: one that is painted over it takes nothing of it along. */
const byDay = (marks: ShiftMark[]) => marks.map(mark => ({ date: mark.date, mark }))

/**
 * The shifts of one technician in the month that the calendar shows, and how they are painted onto its days.
 * What was painted is on the calendar alone until it is saved, and given up only by whoever says so.
 */
export function useShifts(shown: Whose & { show: boolean }, calendar: Ref<InstanceType<typeof PopCalendar> | undefined>) {
  const setting = ref(false)
  const saving = ref(false)
  const painted = ref(false)
  /** What is painted stays with its technician and store when the book below goes on to others. */
  const whose = computed<Whose>(before => painted.value && before ? before : { stores: shown.stores, shop_id: shown.shop_id, user_id: shown.user_id })
  /** The shift that is being painted. */
  const tapTagData = ref<ShiftClass>()
  let settingDate = { query_year: 0, query_month: 0 }

  const { data: tagList, problem: noShifts, load: getStaffClassList } = useLoad(() => post('/api/mch/user/getStaffClassList', {}))
  const ask = (forSave = false) => post('/api/mch/user/myMonthClassTime', { ...settingDate, user_id: whose.value.user_id }, forSave)
  const { filled, saveTouched } = useTouchedRows(async () => {
    const answer = await ask(true)
    return { ...answer, data: answer.ok ? byDay(answer.data) : [] }
  }, ({ date }) => date)
  const { data: signList, problem, load } = useLoad(() => ask(), marks => filled(byDay(marks)))

  /** Nothing of what stood there before is left, also when the new shifts do not come. */
  async function getMyMonthClassTime() {
    signList.value = undefined
    painted.value = false
    if (!await busy(LOADING, load)) setting.value = false
  }

  function monthChange({ year, month }: { year: number, month: number }) {
    settingDate = { query_year: year, query_month: month }
    void getMyMonthClassTime()
  }

  watch(() => shown.show, (open) => {
    const [year, month] = today.value.split('-').map(Number)
    if (open) monthChange({ year, month })
  })
  watch([() => whose.value.shop_id, () => whose.value.user_id], () => {
    // another store begins without a technician
    if (!whose.value.user_id) setting.value = false
    if (shown.show) void getMyMonthClassTime()
  })

  /** The chosen shift takes the place of any other; a second tap on the day takes it off again. */
  function paint({ date, sign, is_today }: DayChange) {
    if (!signList.value || saving.value) return
    if (!tapTagData.value) return toast('请先选择排班！')
    const mark = { date, title: tapTagData.value.name }
    const there = sign.some(({ title }) => title === mark.title)
    calendar.value?.deleteSignList([mark])
    if (!is_today || !there) calendar.value?.addSignList([mark])
    painted.value = true
  }

  /** Completes with whether the shifts are stored. */
  async function saveSignArr() {
    if (saving.value || !signList.value || !calendar.value) return false
    saving.value = true
    const { signArr } = calendar.value
    const month = { ...settingDate, user_id: whose.value.user_id, shop_id: whose.value.shop_id }
    const answer = await busy(LOADING, () => saveTouched(byDay(signArr), days => save('/api/mch/user/setMyMonthClass', { ...month, class: days.map(({ mark }) => mark) })))
    saving.value = false
    if (answer.ok) {
      painted.value = false
      toast('保存成功')
    }
    else {
      tell(answer)
    }
    return answer.ok
  }

  /** Asked before anything takes the place of what was painted. Completes with whether it may. */
  async function settled(ask = painted.value) {
    if (!ask || !signList.value) return true
    if (await confirmed('是否要保存设置的排班？')) return saveSignArr()
    painted.value = false
    return true
  }

  async function beginSetting() {
    if (tagList.value || await busy(LOADING, getStaffClassList)) setting.value = true
    if (noShifts.value) toast(noShifts.value)
  }

  async function endSetting() {
    if (!await saveSignArr()) return
    setting.value = false
    // what is painted before they are here would be lost
    saving.value = true
    await load()
    saving.value = false
  }

  return { whose, setting, saving, painted, tapTagData, tagList, signList, problem, getMyMonthClassTime, monthChange, paint, settled, beginSetting, endSetting }
}
