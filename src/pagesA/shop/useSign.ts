import type { SignResult } from '@contract/points'
import { computed, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { loggedIn, tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { act, commit } from '@/common/req/action'
import { useSubmit } from '@/common/submits'
import { useTimers } from '@/common/timers'
import { today } from '@/common/today'

/** Signing in day by day: the month's calendar, and what a sign-in earned. */
export function useSign() {
  const { after } = useTimers()
  const time = computed(() => {
    const [year, month, day] = today.value.split('-').map(Number)
    return { year, month, day }
  })

  const record = useLoad(() => act('sign/sign', { year: time.value.year, month: time.value.month }))
  const { data: calendar, load } = record
  const result = ref<SignResult>()
  /** When the next sign-in is possible, where there are several a day. */
  const next = ref<Date>()

  const run = computed(() => result.value?.num ?? calendar.value?.num ?? 0)

  /** Empty places before the first day, then the days. */
  const days = computed(() => {
    const { year, month, day } = time.value
    const before = new Date(year, month - 1, 1).getDay()
    const count = new Date(year, month, 0).getDate()
    return [...Array.from({ length: before }, () => undefined), ...Array.from({ length: count }, (_, at) => ({
      day: at + 1, today: at + 1 === day, signed: !!calendar.value?.sign_time.includes(`${year}-${month}-${at + 1}`),
    }))]
  })

  const { submit: _sign, pending } = useSubmit(async () => {
    if (!calendar.value?.sign_status || !await loggedIn()) return
    const answer = await busy('', () => commit('sign/index', {}))
    if (!answer.ok) {
      if (answer.lost) toast(answer.message)
      else tell(answer)
      void load()
      return
    }
    result.value = answer.data
    // until the calendar is read again
    calendar.value.sign_status = 0
    next.value = answer.data.distance_next_time > 0 ? new Date(Date.now() + answer.data.distance_next_time * 1000) : undefined
  })

  let stop = () => {}

  /** The page is ready for the next one, as soon as that is possible. */
  function _close() {
    result.value = undefined
    void load()
    stop()
    if (next.value) stop = after(next.value.getTime() - Date.now(), load)
  }

  return { time, record, result, next, run, days, _sign, pending, _close }
}
