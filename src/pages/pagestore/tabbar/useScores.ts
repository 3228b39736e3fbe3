/*
 * Holds the signed-in member's record, the stores' score cards and the search text sent for them.
 * Typing restarts a timer whose end posts the search, while addScore raises the loaded month score
 * in place without asking the server.
 */
import type { StaffUser } from '@contract/staff'
import type { StoreScoreCard } from '@contract/dashboard'
import { ref, watch } from 'vue'
import { latest } from '@/common/loads'
import { post } from '@/common/req/network'
import { useTimers } from '@/common/timers'
import { loadUserInfo } from '@/common/userInfo'

/** The member's own month, and how the stores stand. */
export function useScores() {
  const infoData = ref<StaffUser>()
  const shopDetailArr = ref<StoreScoreCard[]>([])
  const searchTxt = ref('')
  const { after } = useTimers()

  async function getInfo() {
    // A load that brings nothing leaves the earlier record standing.
    infoData.value = await loadUserInfo() ?? infoData.value
  }

  const ask = latest(() => post('/api/mch/mchStore/getMchScoreChart', { search: searchTxt.value }))

  async function getMchScoreChart() {
    const answer = await ask()
    if (answer?.code === 0) shopDetailArr.value = answer.data
  }

  let stop: (() => void) | undefined
  watch(searchTxt, () => {
    stop?.()
    // An "a" followed 200 ms later by a "b" posts once, about 700 ms after the "a".
    stop = after(500, getMchScoreChart)
  })

  /** Points that a finished task has earned count at once. */
  function addScore(score: number) {
    if (infoData.value) infoData.value.month_score += score
  }

  return { infoData, shopDetailArr, searchTxt, getInfo, getMchScoreChart, addScore }
}
