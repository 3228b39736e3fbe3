import type { Security } from '@contract/passwords'
import { onShow } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { tell } from '@/common/gate'
import { act } from '@/common/req/action'

/** How the account is secured now; asked for anew at every show, since the pages above change it. */
export function useSecurity() {
  const security = ref<Security>()
  const problem = ref('')

  async function loadSecurity() {
    const answer = await act('user/security', {})
    problem.value = answer.code === 200 ? '' : answer.message
    if (answer.code === 200) security.value = answer.data
    else if (security.value || answer.code === 404) tell(answer)
  }

  onShow(loadSecurity)

  return { security, problem, loadSecurity }
}
