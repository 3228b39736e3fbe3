import type { ApiEnvelope } from '@contract/envelope'
import type { ScoreReward } from '@contract/rewards'
import { computed, ref, shallowRef } from 'vue'

/**
 * For pages with saves that may earn vitality points. After a success `await rewarded(answer)` shows what
 * was earned and completes when the popup is gone; without a reward it completes at once, with false.
 * The page holds the popup: `<level-anim v-if="levelPopup" v-bind="levelPopup" />`.
 */
export function useReward() {
  const levelInfo = shallowRef<ScoreReward>()
  const hideLevelPop = ref(false)
  let goOn: ((shown: boolean) => void) | undefined

  const levelPopup = computed(() => levelInfo.value && {
    hideLevelPop: hideLevelPop.value,
    score: levelInfo.value.task_score,
    oldLevel: levelInfo.value.old_level,
    newLevel: levelInfo.value.new_level,
    isLevel: levelInfo.value.is_up,
    onTapSuccess: confirm,
  })

  function confirm() {
    hideLevelPop.value = false
    goOn?.(true)
  }

  async function rewarded({ score_info }: Pick<ApiEnvelope, 'score_info'>) {
    if (!score_info) return false
    // a reward that arrives while another is shown takes its place
    goOn?.(true)
    levelInfo.value = score_info
    hideLevelPop.value = true
    return new Promise<boolean>(resolve => goOn = resolve)
  }

  return { levelPopup, rewarded }
}
