import { computed, reactive, watch } from 'vue'
import type { StaffTick } from '@/components/selectUser/selectUser.vue'
import { useCustomerMatches } from '@/subjects/customerMatches'
import { useStores, type StoreChoice } from '@/subjects/stores'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useFilter, useLoad } from '@/common/loads'
import { get, save } from '@/common/req/network'
import { handBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'
import { dayText } from '@/rules/dates'

export type Role = 'beautician' | 'consultant'

/** What is written down of a new customer. */
export function useNewCustomer() {
  const form = reactive({
    name: '',
    mobile: '',
    cread_date: dayText(new Date()),
    last_date: '',
    consumerType: undefined as number | undefined,
    stage_id: null as number | null,
    add_tag_ids: undefined as number[] | undefined,
    instro: '',
  })

  const { stores, staffOf, problem: storesProblem, findStore, findStaff } = useStores('stay', () => open(choices.value.store?.value))
  const { choices, follow } = useFilter({ store: undefined as StoreChoice | undefined })
  const choose = follow(async () => !choices.value.store || await findStaff(choices.value.store.value))

  const { data: levels, problem: levelsProblem, load: loadLevels } = useLoad(() => busy('加载中...', () => get('/api/mch/user/levelTypeLists', {})))

  let wanted: number | undefined
  /** Begins with the store whose customers were looked at. */
  async function open(store = wanted) {
    wanted = store
    void loadLevels()
    await choose({ store: await findStore(store) })
  }

  /** Whoever was ticked counts only in the own store. */
  const ticked = reactive<Record<Role, number[]>>({ beautician: [], consultant: [] })
  const staff = computed(() => {
    const known = choices.value.store ? staffOf(choices.value.store.value) : []
    const ticks = (role: Role): StaffTick[] => known.map(({ user_id, user_name }) => ({ user_id, name: user_name, status: ticked[role].includes(user_id) }))
    return { beautician: ticks('beautician'), consultant: ticks('consultant') }
  })
  const chosen = (role: Role) => staff.value[role].filter(({ status }) => status)
  const tick = (role: Role, list: StaffTick[]) => ticked[role] = list.filter(({ status }) => status).map(({ user_id }) => user_id)

  /** Customers who are called so already. */
  const { matches, match } = useCustomerMatches()
  watch(() => form.name, match)

  const { submit, pending, sent } = useSubmit(async () => {
    if (!await confirmed('是否保存该顾客？')) return false
    const ids = (role: Role) => chosen(role).map(({ user_id }) => user_id)
    const answer = await busy('', () => save('/api/mch/user/myCustomerAdd', {
      ...form, last_date: form.last_date || null, orgId: choices.value.store?.value, beautician: ids('beautician'), consultant: ids('consultant'),
    }))
    if (answer.ok) toast('保存成功')
    else tell(answer)
    return answer.ok
  }, () => handBack(true), 500)
  useUnsaved(() => [form, ticked], () => sent.value)

  return { form, stores, choices, choose, levels, levelsProblem, problem: storesProblem, open, staff, chosen, tick, matches, submit, pending }
}
