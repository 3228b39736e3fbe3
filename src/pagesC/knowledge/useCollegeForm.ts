/*
 * Runs the forms for channels, courses and camps. An id in the query loads a record into the form,
 * while no id leaves the initial one. Staff choices and the long text, written in the editor page
 * or on a computer, flow back into the same form, and submitting finishes the text, then the
 * uploads, then the save.
 */
import type { Id } from '@contract/envelope'
import type { CollegeChannel, CollegeCourse, Draft, TrainingCamp } from '@contract/teaching'
import { onLoad, onShow } from '@dcloudio/uni-app'
import { computed, ref } from 'vue'
import { useComputer } from '@/components/guideItems/useComputer'
import type { TreeEntry } from '@/components/treePicker/treePicker.vue'
import { useStores } from '@/subjects/stores'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { ownSteps } from '@/common/onward'
import type { Answer } from '@/common/req/answer'
import { askPage, goBack } from '@/common/routes'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { withAddresses } from '@/common/uploads'

const EDITOR = '/pagesC/knowledge/editRichText'

/** A channel, a course or a camp. What the form does not show goes back as it came. */
export type CollegeForm = Draft<CollegeChannel & CollegeCourse & TrainingCamp>
export type FormField = keyof CollegeForm

interface Calls {
  /** The record, as the first of a list. It is read again to be saved. */
  detail: (id: Id, forSave?: boolean) => Promise<Answer<CollegeForm[]>>
  send: (form: CollegeForm) => Promise<Answer<string>>
}

/**
 * `user_ids` follows from `user_arr`: staff 3 and 8 give [3, 8], and a record without staff gives
 * [].
 */
const formOf = (record: CollegeForm): CollegeForm => ({ ...record, user_ids: record.user_arr?.map(({ id }) => id) ?? [] })

/** What the forms of the college have in common: the record that is changed, the staff that may see it, its long text, and the save. */
export function useCollegeForm(first: CollegeForm, { detail, send }: Calls) {
  const form = ref(first)
  const id = ref(0)
  // The record is read again with `forSave` and goes through `formOf` too, so both sides of the
  // comparison have the same shape. Staff are matched by id.
  const { filled, saveTouched } = useTouched<CollegeForm>(
    async () => recordIn(await detail(id.value, true), records => records.map(formOf)[0]),
    { user_ids: id => id, user_arr: ({ id }) => id },
  )
  // An empty list is treated as a failed load, so `ready` stays false and the form can't overwrite
  // the record. `filled` and `begin` come after the form is set, as they start from its content.
  const { data: loaded, problem, load } = useLoad(() => busy('加载中...', () => detail(id.value)), ([record]) => {
    if (!record) throw new Error('no record')
    form.value = formOf(record)
    filled(form.value)
    staff.value = record.user_arr?.map(({ id, user_name }) => ({ id, label: user_name })) ?? []
    begin()
  })
  /** What did not load is not saved over. */
  const ready = computed(() => !id.value || !!loaded.value)
  // Puts a new object in place of the old one, keeping the other fields.
  const set = (field: FormField, value: string | number) => void (form.value = { ...form.value, [field]: value })

  const { tree, findStore, findStaff, choosable } = useStores('stay')
  /** As they are ticked; they count once they are confirmed. */
  const staff = ref<TreeEntry[]>([])
  const openStore = ({ id }: TreeEntry) => busy('加载中...', () => findStaff(id))

  // Sets both staff fields together; changing one alone would let the ids and the names drift
  // apart.
  function nameStaff(chosen: TreeEntry[]) {
    form.value = { ...form.value, user_ids: chosen.map(({ id }) => id), user_arr: chosen.map(({ id, label }) => ({ id, user_name: label })) }
  }

  // The text goes out through storage and as `content`. `set` reads the form after the editor has
  // answered, so changes to other fields in the meantime are kept.
  async function write(query: { showdetail?: string, key?: string }) {
    const content = form.value.showdetail ?? ''
    stored.set('html', content)
    set('showdetail', await askPage<string>(EDITOR, query, { content }))
  }

  const btnEditText = () => write({ showdetail: 'storage' })

  const { link, shown: shareShow, begin: btnEditUrl, linking, fetch: btnWebEditText, fetching, whole: textWhole } = useComputer(() => form.value.showdetail ?? '', (_, key) => write({ key }))

  const { submit, done, sent } = useSubmit(async () => {
    const own = ownSteps()
    // Stops before any upload if the record did not load or the text could not be completed.
    if (!ready.value || !await textWhole()) return false
    // Works on a result of its own, leaving the form on screen for another try if an upload fails.
    const whole = await busy('提交中...', () => withAddresses(form.value)).catch(tell)
    if (!whole) return false
    // An existing record goes through the comparison with the server's version; a new one has none
    // and is sent whole.
    const answer = await own(() => busy('提交中...', () => id.value ? saveTouched(whole, send) : send(whole)))
    if (answer.ok) toast(answer.data)
    else tell(answer)
    return answer.ok
  }, goBack, 800)
  const begin = useUnsaved(() => [form.value, link.value.key], () => done.value)

  onLoad((query) => {
    stored.remove('html')
    // A missing or unreadable id becomes 0, which means a new record.
    id.value = Number(query?.item) || 0
    if (id.value) void load()
  })
  onShow(() => void findStore())

  return {
    form, set, ready, problem, load, tree, choosable, staff, openStore, nameStaff,
    btnEditText, btnEditUrl, linking, link, shareShow, btnWebEditText, fetching, submit, off: sent,
  }
}
