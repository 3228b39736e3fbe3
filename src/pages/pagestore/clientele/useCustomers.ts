import type { CustomerRow, CustomerScreen } from '@contract/customers'
import type { OwnTag } from '@contract/tags'
import { computed, ref, shallowRef } from 'vue'
import type { FilterChoice, Selected } from '@/components/filterDropdown/useFilterBar'
import type { TagChoice } from '@/components/tagList/useTagPicker'
import { asShown } from '@/common/asShown'
import { busy, confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { offered, useLoad } from '@/common/loads'
import { get, post, save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { useRowSubmit } from '@/common/submits'
import { knownUser } from '@/common/userInfo'
import { belongOf } from '@/rules/customers'

/** What the list is opened with: a store, and places of options in the groups of the menu. */
export type CustomerQuery = Partial<Record<'orgId' | 'A' | 'B' | 'C' | 'D' | 'E', string>>

/** Stages of the funnel, and the customers' own that they stand for. */
const STAGES: Record<string, number> = { 3: 6, 4: 7, 5: 8 }
const PERIODS = ['', 'this_month', 'last_month']
const LIMIT = 10

const idOf = ({ id }: CustomerRow) => id
/** What her card says of her. */
const said = ({ user_name, stage_str, consultant, beautician, lastarriveTime, stage, tag_arr, instro }: CustomerRow) =>
  [user_name, stage_str, consultant, beautician, lastarriveTime, stage, tag_arr, instro]

/** A store's customers, and what they are chosen by. */
export function useCustomers() {
  const bind_mch_id = stored.get('bind_mch_id') || stored.get('mch_id')
  let opened: CustomerQuery = {}
  const screen = shallowRef<CustomerScreen>({})
  /** Whose customers are shown first: that alone is no filter, nor is their order. */
  const belong = ref<number>()
  const filtered = computed(() => Object.entries(screen.value).some(([group, value]) =>
    !group.startsWith('asc_desc') && !!value && !(group === 'customer_belong' && Number(value) === belong.value)))
  const selected = ref<Selected>()
  const words = ref('')
  const tag_list_data = ref<OwnTag[]>([])
  let tag_ids: TagChoice['a'] | null = null

  const list = usePagedList<CustomerRow>(async (page, search, saves) => {
    if (!belong.value && !await begin()) return { code: -1, message: '' }
    const answer = await post('/api/mch/user/getCustomerList', { page, limit: LIMIT, screen: screen.value, search, orgId: Number(opened.orgId) || undefined, bind_mch_id }, saves)
    return answer.ok ? { rows: answer.data.data, count: answer.data.total } : answer
  }, { id: idOf, words })

  const menu = useLoad(() => get('/api/mch/user/listInit', {}))

  /** Sets what the list begins with: it depends on who looks at it. Completes with whether that is known. */
  async function begin() {
    const user = await knownUser()
    if (!user) return false
    const { A, B, C, D, E } = opened
    const customer_belong = belongOf(user.is_boss)
    belong.value = customer_belong
    screen.value = {
      asc_desc: '', asc_desc_type: '',
      cli_type: B ?? '', hierarchical: A ?? '', stage_id: STAGES[D ?? ''] ?? '', valid_pay: E ?? '',
      customer_belong,
      ...C && { arrival_times: C },
    }
    const places = [A, B, C, D, E && PERIODS.indexOf(E), customer_belong - 1]
    selected.value = [[...places.map(place => [place ? Number(place) : null]), [], []]]
    void menu.load()
    return true
  }

  function open(query: CustomerQuery) {
    opened = query
    void list.reload()
  }

  /** The menu says everything anew; only the tags stand beside it. */
  function filter({ arr, value }: FilterChoice) {
    screen.value = { ...Object.fromEntries(arr.map((group, at) => [group, value[at]])), tag_ids }
    void list.reload()
  }

  function chooseTags({ a, tag_list_data: chosen }: Pick<TagChoice, 'a' | 'tag_list_data'>) {
    tag_ids = a.length ? a : null
    tag_list_data.value = chosen
  }

  const { submit: remove } = useRowSubmit(idOf, async ({ ...row }: CustomerRow) => {
    if (!await confirmed('是否删除该客户？')) return
    const answer = await busy('', () => asShown(row, said, () => list.renew(row, true), () => save('/api/mch/customer/delCustomerInfo', { user_id: row.id })))
    if (answer.ok) list.remove(({ id }) => id === row.id)
    else tell(answer)
  })

  return { list, menu: menu.data, bringMenu: () => offered(menu), selected, filtered, words, tag_list_data, open, filter, chooseTags, remove }
}
