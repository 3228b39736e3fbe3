import type { VipGrade } from '@contract/membership'
import { computed, ref } from 'vue'
import { useLoad } from '@/common/loads'
import { act } from '@/common/req/action'
import { stored } from '@/common/storage'
import { periodsOf, type Radio } from '@/rules/membership'

const [BUY, RENEW, UPGRADE] = [1, 2, 3]

/** The grades that can be bought, and the chosen one with its period. What these show is what is paid. */
export function useGrades() {
  /** 1 buy, 2 renew, 3 upgrade: what the page was opened for, whatever other pages are opened for meanwhile. */
  const flag = ref(BUY)
  const grade = ref('')
  const isfx = ref(0)
  /** Who shared the link that opened the page, whatever is opened in another tab since. */
  const tui_id = ref('')
  const level_id = ref(0)
  const radio = ref<Radio | undefined>('month')

  function open() {
    isfx.value = Number(stored.get('isfx')) || 0
    tui_id.value = stored.get('tui_id')
    flag.value = isfx.value ? BUY : Number(stored.get('edit_flag')) || BUY
    grade.value = stored.get('edit_grade')
  }

  const record = useLoad(() => act(flag.value === UPGRADE ? 'recharge/upgrade' : 'recharge/grade', { store_type: 2 }))
  const { data: answer, load } = record

  const swiperList = computed(() => answer.value?.data.filter(({ name }) => flag.value !== RENEW || name === grade.value) ?? [])
  // what is no longer offered is not replaced: somebody has chosen it
  const chosen = computed(() => swiperList.value.find(({ id }) => id === level_id.value))
  const periods = computed(() => chosen.value ? periodsOf(chosen.value) : [])
  const period = computed(() => periods.value.find(one => one.radio === radio.value))

  /** The period stays where this grade has it, too. */
  function choose(grade: VipGrade) {
    level_id.value = grade.id
    if (!period.value) radio.value = periods.value[0]?.radio
  }

  /** Who has just become a member can go on with the same grade. */
  function renews({ id, name }: VipGrade) {
    isfx.value = 0
    flag.value = RENEW
    grade.value = name
    level_id.value = id
    radio.value = 'month'
  }

  return { flag, isfx, tui_id, level_id, radio, record, answer, swiperList, chosen, periods, period, open, choose, load, renews }
}
