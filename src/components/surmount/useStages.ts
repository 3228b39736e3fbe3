import type { CurrentStage, CustomerStage, StageGroup } from '@contract/stages'
import { ref } from 'vue'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import { latest, useLoad } from '@/common/loads'
import { useLookAgain } from '@/common/lookAgain'
import { post, save } from '@/common/req/network'

/** The stages of the sales cycle, and the one that a customer stands in. Without a customer a choice is only kept. */
export function useStages(user_id: number | null) {
  const nowStage = ref<CustomerStage>()
  /** It is known where the customer stands. */
  const ready = ref(!user_id)
  /** Marked in the list: the stage that stands, or the one that was just tapped. */
  const marked = ref<number>()
  /** Place of the group that is looked at. */
  const tab = ref(0)

  const { data: groups, problem, load: loadGroups } = useLoad<StageGroup[]>(() => busy('', () => post('/api/mch/customer/getMchStageList', {})))

  const ask = latest(() => post('/api/mch/customer/getCustomerStage', { user_id }))

  function stand(stage?: CustomerStage, pid?: number) {
    ready.value = true
    nowStage.value = stage
    marked.value = stage?.id
    const place = groups.value?.findIndex(({ id }) => id === pid) ?? -1
    if (place >= 0) tab.value = place
  }

  function show(found: CurrentStage | []) {
    // without a customer, what was chosen meanwhile stays
    if (Array.isArray(found)) return user_id ? stand() : undefined
    const { pid, stage_id, name, description } = found
    stand({ id: stage_id, name, description }, pid)
  }

  function take(answer: Awaited<ReturnType<typeof ask>>) {
    if (answer?.ok) show(answer.data)
    else if (answer) tell(answer)
  }
  const loadStage = async () => take(await ask())
  useLookAgain(async () => {
    const answer = await ask()
    return answer?.ok ? () => show(answer.data) : undefined
  })

  async function load() {
    const [stage] = await Promise.all([busy('', ask), loadGroups()])
    if (groups.value) take(stage)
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

  return { groups, problem, nowStage, ready, marked, tab, load, loadStage, choose }
}
