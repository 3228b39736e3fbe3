import type { Id } from '@contract/envelope'
import type { ReportKind, WorkTemplateField, WorkTemplateGroup } from '@contract/reports'
import { computed, reactive, watch, type Ref } from 'vue'
import { busy } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { post } from '@/common/req/network'
import { addUp, arrivedWith, countVisits, follow, type Arrived } from '@/rules/reports'

/** Of a photo `img` is the sample, and `value` what was taken. */
export type FilledField = WorkTemplateField & { img?: string }
export type FilledGroup = Omit<WorkTemplateGroup, 'sublist'> & { sublist: FilledField[] }

/** What is written into a report of one kind. The template begins as the one used last; another one keeps what was entered where it asks for the same. */
export function useReportTemplate(kind: ReportKind, visits: Ref<number>) {
  /** In the order in which they were typed last: what came later may have changed what was typed before. */
  const entered = reactive(new Map<Id, FilledField['value']>())
  let arrived: Arrived = new Map()
  /** What was chosen; the one used last until then. */
  let wanted: Id = 0

  const { data: template, problem, load } = useLoad(() => busy('', async () => {
    const last = wanted ? undefined : await post('/api/mch/work/getLastWorkTemplateId', { type: kind })
    const template_id = last?.data?.template_id || wanted
    const answer = template_id || !last ? await post('/api/mch/work/getWorkTemplateInfo', { template_id }) : { ...last, data: [] }
    return { ...answer, data: { template_id, groups: answer.data as FilledGroup[] } }
  }), ({ groups }) => begin(groups))
  const groups = computed(() => template.value?.groups)

  function begin(loaded: FilledGroup[]) {
    arrived = arrivedWith(loaded)
    const fields = loaded.flatMap(({ sublist }) => sublist)
    if (kind === 3) {
      for (const field of fields) Object.assign(field, { img: String(field.value), value: '' })
    }
    else {
      if (kind === 2) for (const field of fields) addUp(loaded, arrived, field)
      countVisits(loaded, arrived, visits.value)
    }
    for (const [id, value] of entered) {
      const field = fields.find(({ field_id }) => field_id === id)
      if (!field) continue
      field.value = value
      follow(loaded, arrived, field)
    }
  }

  /** The field holds the new value by now. */
  function changeInput(field: FilledField) {
    entered.delete(field.field_id)
    entered.set(field.field_id, field.value)
    if (groups.value) follow(groups.value, arrived, field)
  }

  // the count follows the plan's appointments, also when these arrive last
  watch(visits, (count) => {
    if (kind === 3 || !groups.value) return
    for (const { field_id } of countVisits(groups.value, arrived, count)) entered.delete(field_id)
  })

  /** What there is to lose. */
  const written = computed(() => [...entered.values()].filter(Boolean))

  function templateClick(id: Id) {
    wanted = id
    return load()
  }

  return { template_id: computed(() => template.value?.template_id ?? 0), groups, problem, load, templateClick, changeInput, written }
}
