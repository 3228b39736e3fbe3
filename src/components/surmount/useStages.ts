import type { CurrentStage, CustomerStage, StageGroup } from '@contract/stages'
import { computed, ref, watch } from 'vue'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'

/** The stages of the sales cycle, and the one that a customer stands in. Without a customer a choice is only kept. */
export function useStages(user_id: number | null) {
  const nowStage = ref<CustomerStage>()
  /** Marked in the list: the stage that stands, or the one that was just tapped. */
  const marked = ref<number>()
  /** Place of the group that is looked at: first the one in which the customer stands. */
  const tab = ref(0)
  const pid = ref<number>()

  const stages = useLoad<StageGroup[]>(() => post('/api/mch/customer/getMchStageList', {}))
  const own = useLoad<CurrentStage | []>(() => post('/api/mch/customer/getCustomerStage', { user_id }), show, true)
  /** It is known where the customer stands. */
  const ready = computed(() => !user_id || own.data.value !== undefined)

  watch([stages.data, pid], () => {
    const place = stages.data.value?.findIndex(({ id }) => id === pid.value) ?? -1
    if (place >= 0) tab.value = place
  })

  function stand(stage?: CustomerStage, group?: number) {
    nowStage.value = stage
    marked.value = stage?.id
    pid.value = group
  }

  function show(found: CurrentStage | []) {
    // without a customer, what was chosen meanwhile stays
    if (Array.isArray(found)) return user_id ? stand() : undefined
    const { pid, stage_id, name, description } = found
    stand({ id: stage_id, name, description }, pid)
  }

  /** Completes with whether the stage stands. */
  async function choose(stage: CustomerStage, group: StageGroup) {
    marked.value = stage.id
    if (user_id) {
      const answer = await busy('', () => save('/api/mch/customer/changeCustomerStage', { user_id, stage_id: stage.id }))
      if (!answer.ok) {
        marked.value = nowStage.value?.id
        tell(answer)
        return false
      }
    }
    stand(stage, group.id)
    return true
  }

  return { stages, own, nowStage, ready, marked, tab, choose, load: () => busy('', () => Promise.all([own.load(), stages.load()])) }
}
