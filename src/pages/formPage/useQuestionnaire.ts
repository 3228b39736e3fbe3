import type { FormQuestion, LoadedForm } from '@contract/questionnaires'
import { computed, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { orInstead, useLoad } from '@/common/loads'
import type { Answer } from '@/common/req/answer'
import { post, save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'
import { useTimers } from '@/common/timers'
import { progressOf } from '@/rules/questionnaire'

/** What the link to a form says about it. */
export interface FormQuery {
  userId: string
  actionId: string
  toId: string
  crm: string
}

type Question<Type> = Extract<FormQuestion, { form_type: Type }>

/** A link that the server refuses for good. */
const DEAD: Answer<LoadedForm> = { code: 500, ok: false, message: '这份问卷打不开，请向门店重新要一个链接', data: undefined as never }

/** As long as a card moves. */
const MOVE = 600

/** A store's questions, one after the other, and the answers on their way back. */
export function useQuestionnaire() {
  const Dlist = ref<FormQuestion[]>([])
  /** Equal to the number of questions once the answers are saved. */
  const nowIndex = ref(0)
  const progress = computed(() => progressOf(nowIndex.value, Dlist.value.length))
  const finished = computed(() => Dlist.value.length > 0 && nowIndex.value === Dlist.value.length)
  const { after } = useTimers()
  let moving = false
  let stepLater: (() => void) | undefined
  let sender: Record<string, unknown> = {}

  function told<Data>(answer: Answer<Data>) {
    if (answer.lost) tell(answer)
    else if (!answer.ok) toast('出错了，请联系管理员')
    return answer.ok
  }

  /** Without it there is nothing to try again. */
  const link = ref<FormQuery>()

  const { problem, load: get_form_field } = useLoad(async () => {
    const { userId, actionId, toId, crm } = link.value!
    const ask = () => post('/api/mch/noLogin/getFormOfField', { types: crm, user_id: userId, action_id: actionId, token: toId })
    const answer = await busy('加载中...', () => orInstead(ask, () => DEAD))
    if (answer.lost || !told(answer)) return answer
    return answer.data.list.length ? answer : { ...answer, ok: false, message: '这份问卷还没有题目' }
  }, take)

  function open(given?: FormQuery) {
    if (given) {
      link.value = given
      void get_form_field()
    }
    else {
      problem.value = '这个链接不完整，请向门店重新要一个'
    }
  }

  function take({ list, action_id, platform_id, platform }: LoadedForm) {
    Dlist.value = list
    sender = { user_id: link.value!.userId, action_id, platform_id, platform, types: link.value!.crm }
    begin()
  }

  function move(to: number) {
    if (moving || pending.value || to < 0) return
    stepLater?.()
    nowIndex.value = to
    moving = true
    after(MOVE, () => moving = false)
  }

  const mBack = () => move(nowIndex.value - 1)

  /** The last card waits for the answers to be sent. */
  function mNext() {
    if (nowIndex.value + 1 < Dlist.value.length) move(nowIndex.value + 1)
  }

  /** Leaves time to see what was picked, and for the card to come to rest; a second pick takes the place of the first. */
  function nextAfter(ms: number) {
    stepLater?.()
    stepLater = after(ms, () => moving ? nextAfter(MOVE) : mNext())
  }

  function choose(question: Question<'select'>, option: string) {
    question.value = option
    nextAfter(500)
  }

  function radioOut(question: Question<'apis'>, { value, label }: { value: number, label: string }) {
    Object.assign(question, { value, default_value: label })
    nextAfter(300)
  }

  function tick(question: Question<'checkbox'>, option: string) {
    question.value = question.value.includes(option) ? question.value.filter(one => one !== option) : [...question.value, option]
  }

  const { submit: submitBtn, pending, done } = useSubmit(async () => {
    const answers = Object.fromEntries(Dlist.value.map(({ field, value }) => [field, value]))
    const saved = told(await save('/api/mch/noLogin/storeH5FormSave', { ...answers, ...sender }))
    if (saved) nowIndex.value = Dlist.value.length
    return saved
  })
  const begin = useUnsaved(() => Dlist.value.map(({ value }) => value), () => done.value)

  return { Dlist, nowIndex, progress, finished, pending, problem, link, open, get_form_field, mNext, mBack, choose, radioOut, tick, submitBtn }
}
