import { computed, reactive, ref, watch } from 'vue'
import type { StaffTick } from '@/components/selectUser/selectUser.vue'
import { mayHaveRecord, useCustomerMatches } from '@/subjects/customerMatches'
import { useStores, type StoreChoice } from '@/subjects/stores'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { get, save } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { today } from '@/common/today'
import { useUnsaved } from '@/common/unsaved'

export type Role = 'beautician' | 'consultant'

/** What is written down of a new customer. */
export function useNewCustomer() {
  const form = reactive({
    name: '',
    mobile: '',
    /** Today, until another day is chosen. */
    cread_date: '',
    last_date: '',
    consumerType: undefined as number | undefined,
    stage_id: null as number | null,
    add_tag_ids: undefined as number[] | undefined,
    instro: '',
  })

  const { stores, staffOf, problem: storesProblem, findStore, findStaff } = useStores('stay', () => open())
  const store = ref<StoreChoice>()

  /** A store whose staff did not come stays: they are asked for again when somebody is to be ticked. */
  async function choose(chosen?: StoreChoice) {
    store.value = chosen
    return !chosen || busy('', () => findStaff(chosen.value))
  }

  const { data: levels, problem: levelsProblem, load: loadLevels } = useLoad(() => busy('加载中...', () => get('/api/mch/user/levelTypeLists', {})))

  let opened: number | undefined
  /** Begins with the store whose customers were looked at; one that was chosen stays while it is there. */
  async function open(from = opened) {
    opened = from
    void loadLevels()
    await choose(await findStore(store.value?.value ?? from))
  }

  /** Whoever was ticked counts only in the own store. */
  const ticked = reactive<Record<Role, number[]>>({ beautician: [], consultant: [] })
  const staff = computed(() => {
    const known = store.value ? staffOf(store.value.value) : []
    const ticks = (role: Role): StaffTick[] => known.map(({ user_id, user_name }) => ({ user_id, name: user_name, status: ticked[role].includes(user_id) }))
    return { beautician: ticks('beautician'), consultant: ticks('consultant') }
  })
  const chosen = (role: Role) => staff.value[role].filter(({ status }) => status)
  const tick = (role: Role, list: StaffTick[]) => ticked[role] = list.filter(({ status }) => status).map(({ user_id }) => user_id)

  /** Customers who are called so already. */
  const { matches, match } = useCustomerMatches()
  watch(() => form.name, match)

  const { submit, pending, done } = useSubmit(async () => {
    if (await mayHaveRecord(form.name) || !await confirmed('是否保存该顾客？')) return false
    const ids = (role: Role) => chosen(role).map(({ user_id }) => user_id)
    const answer = await busy('', () => save('/api/mch/user/myCustomerAdd', {
      ...form, cread_date: form.cread_date || today.value, last_date: form.last_date || null, orgId: store.value?.value, beautician: ids('beautician'), consultant: ids('consultant'),
    }))
    if (answer.ok) toast('保存成功')
    else tell(answer)
    return answer.ok
  }, goBack, 500)
  useUnsaved(() => [form, ticked], () => done.value)

  return { form, stores, store, choose, levels, levelsProblem, problem: storesProblem, open, staff, chosen, tick, matches, submit, pending }
}
