import type { CustomerTag, OwnTag, TagGroup } from '@contract/tags'
import type { Id } from '@contract/envelope'
import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { covered, usePagedList } from '@/common/lists'
import { useLoad } from '@/common/loads'
import { onReturn } from '@/common/onReturn'
import { post, save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'
import { useTimers } from '@/common/timers'
import { useTouchedRows } from '@/common/touched'

/** What was chosen: ids of the tags to have, of those taken away, and the records of the first. */
export interface TagChoice { a: Id[], b: Id[], tag_list_data: OwnTag[] }

interface Options {
  /** Whose tags they are; nobody's for a filter or a customer who is still to come. */
  detail_id?: number | string
  /** The choice is only reported. */
  tagStatus?: number | string
  /** What was chosen before, where nobody's tags are asked for. */
  chosen?: OwnTag[]
}

const GROUPS = 15
const LOOSE = 55
const WHITE = '#FFFFFF'

/** The choice of tags out of the store's library; `done` follows a choice that was saved or is to be reported. */
export function useTagPicker({ detail_id, tagStatus, chosen: before = [] }: Options, done: (choice: TagChoice) => void) {
  const user_id = Number(detail_id) || 0
  /** 0 tags in groups, 1 those in none. */
  const current = ref(0)
  const search = ref('')
  /** The tags that are shown as the customer's. */
  const tag_list_data = shallowRef<OwnTag[]>([])
  /** In the order they were chosen, also those that a search hides. */
  const chosen = ref<Id[]>(before.map(({ tag_id }) => Number(tag_id)))
  /** What is known of them beside the lists. */
  const known = new Map<Id, OwnTag>(before.map(tag => [Number(tag.tag_id), tag]))
  const { after } = useTimers()

  const groups = usePagedList<TagGroup>(async (page) => {
    const answer = await covered(page, () => post('/api/mch/user/getTagGroupList', { page, limit: GROUPS, is_tag_list: 1, search: search.value.trim() }))
    return answer.ok ? { rows: answer.data } : answer
  }, { id: ({ group_id }) => group_id })

  const loose = usePagedList<CustomerTag>(async (page) => {
    const answer = await covered(page, () => post('/api/mch/user/getTagList', { group_id: 0, page, limit: LOOSE, search: search.value.trim() }))
    return answer.ok ? { rows: answer.data } : answer
  }, { id: ({ tag_id }) => tag_id })

  const reload = () => void (current.value ? loose : groups).reload({ keep: true })

  const readOwn = (forSave = false) => post('/api/mch/user/getCustomerTag', { user_id }, forSave)
  /** Colleagues choose tags for the same customer. */
  const { filled, renewed, saveTouched } = useTouchedRows<Id>(async () => {
    const answer = await readOwn(true)
    return { ...answer, data: answer.data?.tag_ids ?? [] }
  }, id => id)
  filled([])

  /** The customer's tags as they are saved, and with them what has been tapped since. */
  function show({ info = [], tag_ids = [] }: { info?: OwnTag[], tag_ids?: Id[] }) {
    tag_list_data.value = info
    for (const tag of info) known.set(tag.tag_id, tag)
    chosen.value = renewed(chosen.value, tag_ids)
  }

  const { data: own, problem, load: loadOwn } = useLoad(() => readOwn(), show, true)
  /** It is known which tags the customer has. */
  const ready = computed(() => !user_id || own.value !== undefined)

  function changeTab(tab: number) {
    current.value = tab
    reload()
  }

  let stop: (() => void) | undefined
  watch(search, () => {
    stop?.()
    stop = after(500, reload)
  })

  const isChosen = ({ tag_id }: CustomerTag) => chosen.value.includes(tag_id)

  function toggle(tag: CustomerTag) {
    known.set(tag.tag_id, tag)
    chosen.value = isChosen(tag) ? chosen.value.filter(id => id !== tag.tag_id) : [...chosen.value, tag.tag_id]
  }

  /** A new tag in no group, called as it was searched for. */
  const { submit: add, pending: adding } = useSubmit(async () => {
    const tag_name = search.value
    const answer = await busy('', () => save('/api/mch/user/addTagInfo', { group_id: 0, tag_name, color: WHITE }))
    if (answer.ok) {
      const tag = { tag_id: answer.data.tag_id, tag_name, color: WHITE }
      // the search for its name may have brought it by now
      if (!loose.rows.value.some(({ tag_id }) => tag_id === tag.tag_id)) loose.rows.value.push(tag)
      toggle(tag)
    }
    else tell(answer)
  })

  /** In the order of the lists, those in no group first, and last what a search hides. */
  function records() {
    const listed = [...loose.rows.value, ...groups.rows.value.flatMap(({ tag_list = [] }) => tag_list)].filter(isChosen)
    const found = new Map<Id, OwnTag>(listed.map(tag => [tag.tag_id, tag]))
    for (const id of chosen.value) {
      const tag = known.get(id)
      if (tag && !found.has(id)) found.set(id, tag)
    }
    return [...found.values()]
  }

  const { submit: confirm, pending } = useSubmit(async () => {
    const had = own.value?.tag_ids ?? before.map(({ tag_id }) => tag_id)
    const without = (wanted: Id[]) => had.filter(id => !wanted.includes(id))
    const choice = { a: [...chosen.value], b: without(chosen.value), tag_list_data: records() }
    if (!tagStatus) {
      const answer = await busy('', () => saveTouched(choice.a, whole => save('/api/mch/user/setCustomerTag', { user_id, add_tag_ids: whole, del_tag_ids: without(whole) })))
      if (!answer.ok) {
        tell(answer)
        return
      }
      toast('添加标签成功！')
      void loadOwn()
    }
    tag_list_data.value = choice.tag_list_data
    done(choice)
  })

  function load() {
    void groups.reload({ keep: true })
    void loose.reload({ keep: true })
  }

  /** The tag library was opened from here: its tags may be others now. */
  let away = false
  const leave = () => away = true
  onReturn(() => {
    if (away) load()
    if (user_id) void loadOwn()
    away = false
  })

  if (user_id) void busy('', loadOwn)
  load()

  return reactive({ current, search, groups, loose, tag_list_data, ready, problem, loadOwn, adding, pending, changeTab, isChosen, toggle, add, confirm, leave })
}

export type TagPicker = ReturnType<typeof useTagPicker>
