import type { EstimateField, RateOption } from '@contract/estimate'
import { ref } from 'vue'
import { useLoad } from '@/common/loads'
import { get } from '@/common/req/network'
import { useUnsaved } from '@/common/unsaved'
import { enter, entryOf, slide, type Entry } from '@/rules/estimate'

/** The estimate of what a store can earn: the server says what is asked and how it is reckoned, the rest happens here. */
export function useEstimate() {
  const list = ref<Entry[]>([])
  let touched = false

  const record = useLoad<{ list: EstimateField[] }>(async () => {
    const [allowed, answer] = await Promise.all([get('/api/mch/profitAssessment/storeUsePermissions', {}), get('/api/mch/profitAssessment/singleStoreProfit', {})])
    return allowed.ok ? answer : { ...allowed, data: { list: [] } }
  }, (data) => {
    if (touched) return
    list.value = data.list.map(entryOf)
    begin()
  })
  const begin = useUnsaved(() => list.value.map(({ value }) => value))

  /** What was entered outlasts a phone call and a look at another page. */
  const open = () => touched || record.load()

  function type(entry: Entry, value: string) {
    touched = true
    entry.value = value
    enter(list.value, entry, value)
  }

  function pressChange(entry: Entry, option: RateOption) {
    touched = true
    slide(list.value, entry, option)
  }

  function nextMath() {
    for (const entry of list.value) entry.is_hidden_out = 0
  }

  return { list, record, open, type, pressChange, nextMath }
}
