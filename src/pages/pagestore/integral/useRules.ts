import type { EditedRule, ScoreRuleGroup } from '@contract/scores'
import { computed, ref } from 'vue'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { post, save } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useTimers } from '@/common/timers'

/** How the staff earn and lose points, and what a month asks for. */
export function useRules() {
  const { after } = useTimers()
  const groups = ref<ScoreRuleGroup[]>()
  const group_arr = ref<string[]>([])
  const pass_mark = ref(0)
  const current = ref(0)
  const problem = ref('')

  /** The rules of the chosen group themselves: what is edited here is what a save sends. */
  const rules = computed(() => groups.value?.[current.value]?.list ?? [])

  async function getList() {
    const answer = await busy('加载中...', () => post('/api/mch/user/getScoreRuleData', {}))
    problem.value = answer.code === 0 ? '' : answer.message
    if (answer.code !== 0) return
    groups.value = answer.data.data
    group_arr.value = answer.data.group_arr
    pass_mark.value = answer.data.pass_mark
  }

  function onKeyBlur(rule: EditedRule) {
    rule.score = Math.abs(Number(rule.score)) || 0
  }

  const { submit: sumbit } = useSubmit(async () => {
    const data = groups.value
    if (!data) return false
    const answer = await busy('加载中...', () => save('/api/mch/user/editScoreRuleData', { data }))
    if (answer.code !== 0) {
      tell(answer)
      return false
    }
    toast('保存成功！')
    after(200, goBack)
    return true
  })

  const { submit: btnDel } = useSubmit(async (rule: EditedRule) => {
    if (!await confirmed(`确定删除“${rule.name}”积分规则`)) return false
    const answer = await save('/api/mch/user/delMchScoreRule', { id: rule.id })
    if (answer.code !== 0) {
      tell(answer)
      return false
    }
    for (const group of groups.value ?? []) group.list = group.list.filter(({ id }) => id !== rule.id)
    toast('已删除')
    return false
  })

  /** Says whether it was saved. */
  async function editPassMark(typed: string) {
    if (!Number(typed)) {
      toast('请先填写元气值哦!')
      return false
    }
    const answer = await save('/api/mch/user/editMchPassMark', { pass_mark: Number(typed) })
    if (answer.code !== 0) {
      tell(answer)
      return false
    }
    pass_mark.value = Number(typed)
    toast('保存成功!')
    return true
  }

  return { groups, group_arr, pass_mark, current, problem, rules, getList, onKeyBlur, sumbit, btnDel, editPassMark }
}
