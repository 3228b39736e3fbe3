import type { Id } from '@contract/envelope'
import type { PicturedStore, StaffMember } from '@contract/stores'
import { computed, ref } from 'vue'
import { NO_STORE } from '@/subjects/stores'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { useFilter } from '@/common/loads'
import { onward, ownSteps } from '@/common/onward'
import type { Answer } from '@/common/req/answer'
import { get } from '@/common/req/network'
import { settings } from '@/common/settings'
import { useSubmit } from '@/common/submits'
import { knownUser } from '@/common/userInfo'

/** Who works in a store, and the link by which others join. `own` is the store that shows before one is chosen, `none` what happens to who has no store, `ask` brings the stores. */
export function useStaffList(own?: Id, none: keyof typeof NO_STORE = 'ask', ask: () => Promise<Answer<PicturedStore[]>> = () => get('/api/mchMember/storeList', {})) {
  const stores = ref<PicturedStore[]>([])
  const { choices, follow } = useFilter({ store: undefined as PicturedStore | undefined })

  const list = usePagedList<StaffMember>(async (page) => {
    const answer = await get('/api/mchEmployee/getList', { page, limit: 10, mch_store_id: (choices.value.store?.id ?? own) || '' })
    return answer.ok ? { rows: answer.data.list, count: answer.data.count } : answer
  }, { id: ({ id }) => id })

  const reload = () => list.reload({ keep: true })

  async function loadStores() {
    const go = onward()
    const answer = await ask()
    if (!answer.ok) return answer
    stores.value = answer.data
    if (!stores.value.length) NO_STORE[none](go)
  }

  async function load() {
    const own = ownSteps()
    if (await reload()) await own(loadStores)
  }

  /** Whether there are stores to choose from. Those that did not load are asked for once more. */
  async function choosable() {
    const refused = stores.value.length ? undefined : await busy('', loadStores)
    if (refused) tell(refused)
    return stores.value.length > 0
  }

  const link = ref('')
  const merchant = ref('')
  async function loadLink() {
    const user = await knownUser()
    const answer = await get('/api/mchEmployee/getBindUrl', { user_id: user?.id })
    if (!answer.ok) return answer
    merchant.value = user?.mch_info.name ?? ''
    link.value = answer.data.url
  }

  const inviting = ref(false)
  /** Nothing is shared before there is a link. */
  const { submit: invite } = useSubmit(async () => {
    const refused = link.value ? undefined : await busy('', loadLink)
    if (refused) tell(refused)
    inviting.value = !!link.value
  })
  const invitation = computed(() => ({
    type: 0 as const,
    strShareUrl: link.value,
    strShareTitle: `快来加入${merchant.value}的店铺吧!`,
    strShareSummary: '',
    strShareImageUrl: settings.shareLogo,
  }))

  return { stores, choices, choose: follow(reload), choosable, list, load, loadLink, inviting, invite, invitation }
}
