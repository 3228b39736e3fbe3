import type { StaffUser } from '@contract/staff'
import { ref, watch } from 'vue'
import { useLoad } from '@/common/loads'
import { useLookAgain } from '@/common/lookAgain'
import { post } from '@/common/req/network'
import { useTimers } from '@/common/timers'
import { loadUserInfo, rememberedUser } from '@/common/userInfo'

/** The member's own month, and how the stores stand. */
export function useScores() {
  const infoData = ref<StaffUser | undefined>(rememberedUser())
  /** It is not known who this is, nor how the month goes. */
  const unknown = ref(false)
  const searchTxt = ref('')
  const { after } = useTimers()

  async function getInfo() {
    infoData.value = await loadUserInfo() ?? infoData.value
    unknown.value = !infoData.value
  }

  // they follow the store cards, which look again by themselves
  useLookAgain(async () => {
    const user = await loadUserInfo()
    return user && (() => void (infoData.value = user))
  })

  const { data: shopDetailArr, problem, load: getMchScoreChart } = useLoad(() => post('/api/mch/mchStore/getMchScoreChart', { search: searchTxt.value.trim() }))

  let stop: (() => void) | undefined
  watch(searchTxt, () => {
    stop?.()
    stop = after(500, () => {
      // stores of other words are no answer to these
      shopDetailArr.value = undefined
      void getMchScoreChart()
    })
  })

  /** Points that a finished task has earned count at once. */
  function addScore(score: number) {
    if (infoData.value) infoData.value.month_score += score
  }

  return { infoData, unknown, shopDetailArr, problem, searchTxt, getInfo, getMchScoreChart, addScore }
}
