import type { FlashSaleHome, FlashSaleItem } from '@contract/flashSales'
import type { Id } from '@contract/envelope'
import { onHide, onShow } from '@dcloudio/uni-app'
import { computed, ref, watch } from 'vue'
import { orInstead, reason, useLoad } from '@/common/loads'
import { onTry } from '@/common/lookAgain'
import { act } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { useTimers } from '@/common/timers'
import { today } from '@/common/today'
import { OPEN, turnOf } from '@/rules/flashSales'

export interface Sale extends FlashSaleItem {
  /** 1: the platform's. */
  b_type?: number
}

interface Sales extends FlashSaleHome {
  list: Sale[]
  /** Why the platform's are not among them, while another try can bring these. */
  missing?: string
}

const NO_SALE: FlashSaleHome = { list: [], rule: '', time_list: [] }

/** Between two questions whether another slot has opened. */
const SOON = 1000
const SELDOM = 5 * 60_000

/** Where there is no sale, the server may say so in plain text. */
async function home(area: 'seckill' | 'pthd_seckill', id: Id | ''): Promise<Answer<FlashSaleHome>> {
  const answer = await act(`${area}/seckillhome`, { page: 1, id })
  return answer.plain ? { code: 200, ok: true, message: '', data: NO_SALE } : answer
}

/** The flash sales of the shops, and those of the platform behind them, where it has any. */
async function sales(id: Id | ''): Promise<Answer<Sales>> {
  const [own, platform] = await Promise.all([home('seckill', id), orInstead(() => home('pthd_seckill', id), () => undefined)])
  if (!own.ok) return own
  const missing = !platform || platform.ok ? '' : reason(platform)
  // what did not load is not called empty
  if (platform && missing && !own.data.list.length) return platform
  const other = platform?.ok ? platform.data : NO_SALE
  const { list, rule, time_list } = own.data
  return {
    ...own,
    data: {
      list: [...list, ...other.list.map(item => ({ ...item, b_type: 1 }))],
      rule: rule || other.rule,
      time_list: time_list.length ? time_list : other.time_list,
      missing,
    },
  }
}

/** The slots of the day and the goods of one of them. A slot opens and ends while somebody looks on. For pages. */
export function useFlashSales() {
  const { after } = useTimers()
  const t_list = ref<FlashSaleHome['time_list']>([])
  /** The chosen slot; the server proposes the first. */
  const id = ref<Id | ''>('')
  /** The one whose goods are there. */
  const shown = ref<Id | ''>('')

  const record = useLoad(async () => {
    const slot = id.value
    const answer = await sales(slot)
    return { ...answer, data: { ...answer.data, slot } }
  }, ({ slot, time_list }) => {
    shown.value = slot
    if (!slot) t_list.value = time_list
    const first = slot ? undefined : open()
    if (first) next(100, () => void show(first.id))
    else setCountDown()
  })
  const { data, load } = record

  const open = () => t_list.value.find(({ type }) => type === OPEN)
  const slot = computed(() => t_list.value.find(one => one.id === id.value) ?? open() ?? t_list.value[0])

  let stop = () => {}
  let hidden = false
  let pause = 0

  /** `run` takes the place of whatever else was to come. */
  function next(wait: number, run: () => void) {
    stop()
    if (!hidden) stop = after(wait, run)
  }

  /** To the moment when a slot opens or ends. When none follows, it asks for more less and less often. */
  function setCountDown() {
    const now = new Date()
    const left = Math.min(...t_list.value.map(one => turnOf(one, now))) - now.getTime()
    if (left > 0 && left < Infinity) pause = 0
    else if (left === Infinity && !pause) return stop()
    next(pause || Math.max(left, SOON), () => {
      pause = Math.min(pause * 2 || SOON, SELDOM)
      void renew()
    })
  }

  async function show(chosen: Id | '') {
    stop()
    id.value = chosen
    const came = await load()
    if (came) return
    if (came === false) id.value = shown.value
    setCountDown()
  }

  /** What is there now. Whose slot has ended goes on to the one in progress. */
  async function renew() {
    const [chosen, before] = [id.value, slot.value]
    const answer = await sales('')
    // somebody has tapped meanwhile
    if (id.value !== chosen) return
    if (answer.ok) {
      t_list.value = answer.data.time_list
      const turned = slot.value?.id !== before?.id || slot.value?.type !== before?.type
      await show((turned && open()?.id) || (slot.value?.id ?? ''))
    }
    else {
      setCountDown()
    }
  }

  onTry(() => data.value?.missing && show(id.value))

  // the slots of the new day
  watch(today, () => hidden || renew())
  onHide(() => {
    hidden = true
    stop()
  })
  onShow(() => {
    if (!hidden) return
    hidden = false
    void renew()
  })

  return {
    record, t_list, _axios: () => show(''),
    t_index: computed(() => Math.max(0, t_list.value.findIndex(one => one === slot.value))),
    rule: computed(() => data.value?.rule ?? ''),
    /** Other goods are on their way. */
    pending: computed(() => id.value !== shown.value),
    _change: show,
  }
}
