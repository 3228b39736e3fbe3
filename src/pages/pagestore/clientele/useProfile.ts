/*
 * Loads a customer's form, makes its options fit for choosing, and saves it merged with what the
 * server holds by then. Each successful load and save hands its rows to `filled` and then calls
 * `kept`, so later changes are measured against them. While editing is on, a refresh reads
 * nothing.
 */
import type { FilledField, ProfileFormField } from '@contract/customerRecord'
import { computed, ref } from 'vue'
import { useReward } from '@/subjects/rewards'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { get, save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'
import { useTouchedRows } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { cutPoint } from '@/rules/maps'

const SAVED_POINT = '经纬度'
const CHOSEN_POINT = 'points'

/** Options are text on their way here and pairs on their way back. */
function prepared(field: ProfileFormField): FilledField {
  const options = field.form_type === 'select' || field.form_type === 'checkbox'
  // Spreading `false` adds nothing, so other field types keep their setting as it came. For the
  // two choosing types 'A' becomes { value: 'A', label: 'A' }, and a missing setting an empty
  // list.
  return { ...field, ...options && { setting: (field.setting ?? []).map(text => ({ value: text, label: text })) }, edit: false, selectShow: false }
}

/** The store's own form about a customer. What is being edited stays when another tab is looked at. */
export function useProfile(user_id: number) {
  const { levelPopup, rewarded } = useReward()
  const editing = ref(false)

  async function ask(forSave = false) {
    const answer = await get('/api/mch/user/userDiyDetail', { user_id }, forSave)
    return { ...answer, data: answer.ok ? answer.data.map(prepared) : [] }
  }

  const { filled, saveTouched } = useTouchedRows(() => ask(true), ({ name }) => name)
  const profile = useLoad(() => busy('加载中...', () => ask()), filled)
  const { data: fields, load: read } = profile

  const target = computed(() => fields.value?.find(({ name }) => name === CHOSEN_POINT))
  const start = computed(() => fields.value?.find(({ field }) => field === SAVED_POINT))
  const point = computed({
    // A newly chosen point goes before the saved one; with neither the text is empty.
    get: () => String(target.value?.name_value || start.value?.name_value || ''),
    set: (text) => {
      // Only the chosen point is written, never the saved one; a form without that field takes
      // nothing.
      if (target.value) target.value.name_value = cutPoint(text)
    },
  })

  /** Nothing is saved over a form that did not load. */
  const { submit, pending } = useSubmit(async () => {
    if (!fields.value) return
    const written = fields.value
    const answer = await busy('加载中...', () => saveTouched(written, async (form) => {
      const saved = await save('/api/mch/user/saveDetail', { user_id, form })
      if (saved.ok) {
        // What was sent, merged rows included, becomes what the page shows.
        fields.value = form
        filled(form)
      }
      return saved
    }))
    if (answer.ok) {
      editing.value = false
      kept()
      toast('保存成功!')
      void rewarded(answer)
    }
    else tell(answer)
  })

  // Compares the values alone, so opening a field or its select does not count as a change.
  const kept = useUnsaved(() => fields.value?.map(({ name_value }) => name_value), () => !editing.value)

  async function load() {
    // Only after a successful read, so that a failed one does not pass typed values off as saved.
    if (await read()) kept()
  }

  const refresh = () => editing.value || load()

  return { profile, fields, editing, point, pending, levelPopup, load, refresh, submit }
}
