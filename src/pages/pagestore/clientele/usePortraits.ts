import type { PortraitLabel } from '@contract/portraits'
import type { Scope } from '@contract/staff'
import { computed, ref } from 'vue'
import { asShown } from '@/common/asShown'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { offered, useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { post, save } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { recordIn, useTouched } from '@/common/touched'
import { knownUser } from '@/common/userInfo'
import { HAD, NOT_HAD, type Placed } from '@/rules/labels'
import { SCOPES } from '@/rules/staff'

/** Who is led to where categories are made; managers and team leaders go on without one. */
const KEEPERS: Scope[] = [SCOPES.boss, SCOPES.patrol, SCOPES.partner]

/** What is written in a label, and where it stands. */
interface Naming { item: { value: number, label: string }, is_expend: 0 | 1, view: Placed }

const namingOf = ({ item_id, item_name, is_expend, view_info }: PortraitLabel): Naming => ({ item: { value: item_id, label: item_name }, is_expend, view: view_info })

/** The portraits of a customer, and the labels that the staff put on them. */
export function usePortraits(customer: () => number) {
  const current = ref(0)
  /** What labels can name. */
  const items = ref<{ value: number, label: string }[]>([])

  const record = useLoad(() => busy('', () => post('/api/mch/mchStore/getBodyPortraitList', { user_id: customer() })), (loaded) => {
    current.value = Math.max(0, Math.min(current.value, loaded.length - 1))
  }, true)
  const { data: portraits, load } = record
  const categories = useLoad(() => post('/api/mch/mchStore/getServiceProductItemList', {}), ([, ...categories]) => {
    items.value = categories.map(({ item_id, item_name }) => ({ value: item_id, label: item_name }))
  })
  const portrait = computed(() => portraits.value?.[current.value])

  async function offer() {
    if (await confirmed('未设置品项！是否前往设置?')) openPage('/pages/pagestore/storeadmin/projectTemplate')
  }

  /** Whether there is anything to label with; who can do something about it is led there. */
  async function canLabel() {
    const go = onward()
    if (!await offered(categories)) return false
    if (items.value.length) return true
    const { is_boss = 0 } = await knownUser() ?? {}
    if (!is_boss) toast('未设置品项！请先联系管理设置品项')
    else if (KEEPERS.includes(is_boss)) go(offer)
    return is_boss > 0 && !KEEPERS.includes(is_boss)
  }

  /** A label as it is by now. */
  const readLabel = async (label: number) => recordIn(
    await post('/api/mch/mchStore/getBodyPortraitList', { user_id: customer() }, true),
    all => all.flatMap(({ info }) => info).find(({ id }) => id === label),
  )

  /** The one whose form is open; 0 for a new one. */
  let edited = 0
  const { filled, saveTouched } = useTouched(async () => recordIn(await readLabel(edited), namingOf))

  function openLabel(label?: PortraitLabel) {
    edited = label?.id ?? 0
    if (label) filled(namingOf(label))
  }

  /** Names what stands at a place, in the label that was opened or in a new one. Completes with whether that worked. */
  async function saveLabel(naming: Naming) {
    const id = edited
    const send = ({ view, item, is_expend }: Naming) => save('/api/mch/mchStore/saveBodyPortraitInfo', {
      id, portrait_id: portrait.value?.id ?? 0, user_id: customer(), item_id: item.value, item_name: item.label, is_expend,
      view_info: { ...view, bgColor: is_expend ? HAD : NOT_HAD, value: item.label },
    })
    const answer = await busy('', () => id ? saveTouched(naming, send) : send(naming))
    if (answer.ok) void load()
    else tell(answer)
    return answer.ok
  }

  async function removeLabel(label: PortraitLabel) {
    const { id, item_name } = label
    if (!await confirmed(`确认删除"${item_name}"品项数据？`)) return
    const answer = await asShown(label, ({ item_id, is_expend }) => [item_id, is_expend], () => readLabel(id), () => save('/api/mch/mchStore/delBodyPortraitInfo', { p_info_id: id }))
    if (!answer.ok) return tell(answer)
    toast('删除成功！')
    void load()
  }

  return { record, current, portrait, items, load, categories, canLabel, openLabel, saveLabel, removeLabel }
}
