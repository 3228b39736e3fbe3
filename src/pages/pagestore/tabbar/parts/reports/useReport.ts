/*
 * Keeps the state of a page where the day's plan, summary and hygiene check are written and handed
 * in. `open` takes the kinds already sent out of the choice, then has the template, appointments
 * and stores read. The three kinds keep their own templates, while the plan's appointments also
 * supply the visit count to all three templates, and the attached files are shared by plan and
 * summary. Submitting checks the chosen kind, sends it and hands over to `leave`, which moves to
 * another begun report or goes back.
 */
import type { ReportKind, WorkFinishStatus } from '@contract/reports'
import { computed, ref } from 'vue'
import type { MediaFile } from '@/components/mediaUpload/mediaFile'
import { mayHaveRecord } from '@/subjects/customerMatches'
import { useReward } from '@/subjects/rewards'
import { useStores, type StoreChoice } from '@/subjects/stores'
import { busy, confirmed, toast, unnoticed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLookAgain } from '@/common/lookAgain'
import { ownSteps } from '@/common/onward'
import { post, save } from '@/common/req/network'
import { askPage, goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { today } from '@/common/today'
import { useUnsaved } from '@/common/unsaved'
import { withAddresses } from '@/common/uploads'
import { usePlanRows } from './usePlanRows'
import { useReportTemplate } from './useReportTemplate'

export const PLAN = 1
export const HYGIENE = 3
/**
 * The order matters: `current` finds a kind at index `checkIndex - 1`, so kind 2 must stand at
 * index 1.
 */
const KINDS: { kind: ReportKind, name: string, submit: string }[] = [
  { kind: PLAN, name: '日计划', submit: '提交计划' },
  { kind: 2, name: '日总结', submit: '提交总结' },
  { kind: HYGIENE, name: '卫生检查', submit: '提交卫生检查' },
]

const readStatus = () => post('/api/mch/work/getWorkReportFinishStatus', {})

async function isSent(kind: ReportKind) {
  const answer = await busy('', readStatus)
  // A failed status request counts as not sent, so a lost submission is then reported as an error.
  return answer.ok && !!answer.data[`status_${kind}`]
}

/** Writing one of the day's reports. What was entered for each kind stays while another one is looked at. */
export function useReport() {
  /** Those that were not sent yet today. */
  const kinds = ref(KINDS)
  const checkIndex = ref<ReportKind>(PLAN)
  const current = computed(() => KINDS[checkIndex.value - 1])

  const plan = usePlanRows()
  const visits = computed(() => plan.shown.value.length)
  // All three exist from the start, so switching kinds only picks another one and discards
  // nothing.
  const templates = { 1: useReportTemplate(1, visits), 2: useReportTemplate(2, visits), 3: useReportTemplate(3, visits) }
  const template = computed(() => templates[checkIndex.value])
  /** They go with the plan or the summary, whichever is handed in first. */
  const files = ref<MediaFile[]>([])

  const { stores, findStore, choosable } = useStores('tell', loadStore)
  const store = ref<StoreChoice>()

  async function loadStore() {
    store.value = await findStore(store.value?.value)
  }

  function tapRadio(kind: ReportKind) {
    checkIndex.value = kind
    // Groups that are already there are not read again; a load that brought none is tried again on
    // the next tap.
    if (!template.value.groups.value) void template.value.load()
  }

  function open(status: Partial<WorkFinishStatus> = {}) {
    kinds.value = KINDS.filter(({ kind }) => !status[`status_${kind}`])
    if (!kinds.value.length) return
    // The chosen kind stays if it is still unsent. With `status_1` set, kind 1 drops out and the
    // choice moves to kind 2, or to 3 if that is the only one left.
    if (!template.value.groups.value || !kinds.value.includes(current.value)) tapRadio(kinds.value[0].kind)
    void (plan.booked.value ? plan.moveOn() : plan.getNowMake())
    void loadStore()
  }

  /** What was begun yesterday goes on as a report of the new day. */
  let day = today.value
  useLookAgain(async () => {
    if (day === today.value) return () => {}
    const answer = await unnoticed(readStatus)
    // `day` moves on only in the function returned below, so after a failed read the next look
    // still finds the day changed.
    if (!answer.ok) return undefined
    return () => {
      day = today.value
      // the month's figures are others by now; what was entered stays
      for (const { groups, load } of Object.values(templates)) if (groups.value) void unnoticed(load)
      open(answer.data)
    }
  })

  async function editTemp() {
    if (!store.value) return toast('请选择门店')
    // Taken before the page is asked, so the picked template goes to the kind it was picked for
    // even if `checkIndex` changes meanwhile.
    const { templateClick } = template.value
    const id = await askPage<number>('/pages/pagestore/tabbar/templateList', { types: checkIndex.value, mch_store_id: store.value.value })
    if (id) void templateClick(id)
  }

  const { levelPopup, rewarded } = useReward()
  /** What was handed in last; another kind may be looked at before its answer comes. */
  let handed: ReportKind
  const { submit, pending, done, again } = useSubmit(async () => {
    const own = ownSteps()
    const { template_id, groups } = template.value
    // Fixed once for the whole submission, because `checkIndex` can change during the waits below.
    const type = handed = checkIndex.value
    if (!template_id.value || !groups.value?.some(({ sublist }) => sublist.length)) {
      toast(type === HYGIENE ? '请选择填写卫生检查模板！' : '请选择填写工作模板！')
      return false
    }
    if (type === PLAN && !plan.isToday()) {
      if (await plan.moveOn()) toast('今日预约已更新，请核对后再提交')
      // Ends the attempt even when the new day's appointments have arrived, so that they are
      // looked over before a second submit.
      return false
    }
    // Rows added by hand that have a name but no customer id; deleted rows are already left out of
    // `shown`. The first possible match ends the submission.
    const strangers = type === PLAN ? plan.shown.value.filter(({ id, consumerId }) => !id && !consumerId) : []
    for (const { consumerName } of strangers) if (await mayHaveRecord(consumerName)) return false
    if (!await confirmed('是否确认提交?')) return false
    // The plan sends `service_arr` rather than `shown`, so deleted rows go along with their
    // `is_del` mark. A hygiene check sends empty strings for files and appointments.
    const report = await busy('提交中...', () => withAddresses({
      type, template_id: template_id.value, mch_store_id: store.value?.value ?? '' as const, details_info: groups.value ?? [],
      file_path: type === HYGIENE ? '' as const : files.value.map(({ url }) => url),
      ...type === PLAN ? { appoint_data: plan.service_arr.value } : type === HYGIENE ? { appoint_data: '' as const } : {},
    })).catch(tell)
    if (!report) return false
    const answer = await own(() => busy('提交中...', () => save('/api/mch/work/submitWorkReportInfo', report)))
    if (answer.ok) await rewarded(answer)
    // it may have arrived though its answer did not
    else if (answer.lost && await isSent(type)) return true
    else tell(answer)
    return answer.ok
  }, leave)

  // Two filled fields and one added appointment make 3 for the plan; other kinds count their
  // fields alone.
  const begun = (kind: ReportKind) => templates[kind].written.value.length + (kind === PLAN ? plan.written.value.length : 0)
  // Only unsent kinds are added up, starting from the number of files, so a report that has gone
  // out no longer counts as something to lose.
  useUnsaved(() => kinds.value.reduce((all, { kind }) => all + begun(kind), files.value.length), () => done.value)

  /** A report that was begun beside the one that is sent now comes next. */
  function leave() {
    kinds.value = kinds.value.filter(({ kind }) => kind !== handed)
    if (handed !== HYGIENE) files.value = []
    // Waiting files make a plan or summary count as begun even with nothing typed. After a hygiene
    // check with two files attached, an unsent plan comes next; after a plan the files are
    // cleared, so a summary needs entries of its own.
    const next = kinds.value.find(({ kind }) => begun(kind) || kind !== HYGIENE && files.value.length)
    if (!next) return goBack()
    again()
    tapRadio(next.kind)
    void uni.pageScrollTo({ scrollTop: 0, duration: 0 })
    toast(`${next.name}还没有提交`)
  }

  return { kinds, checkIndex, current, plan, template, files, stores, store, choosable, tapRadio, open, editTemp, submit, pending, levelPopup }
}
