/*
 * Loads the rule groups and the pass mark, lets both be edited, and saves them separately. Typed
 * values are carried over a reload, while `saved` keeps the server's scores to tell what is still
 * unsaved. Before a save the groups are read afresh, and the merged scores are put into those.
 * Deleting a rule and saving the pass mark change the loaded data in place instead of reading it
 * again.
 */
import type { EditedRule, ScoreRuleGroup } from '@contract/scores'
import { computed, ref } from 'vue'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useRowSubmit, useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'

const all = (groups: ScoreRuleGroup[] = []) => groups.flatMap(({ list }) => list)

/** What each rule is worth, by its id. */
const scoresOf = (groups?: ScoreRuleGroup[]): Record<number, number> => Object.fromEntries(all(groups).map(({ id, score }) => [id, score]))

/** How the staff earn and lose points, and what a month asks for. */
export function useRules() {
  const current = ref(0)
  /** As the server has them. */
  let saved: Record<number, number> = {}
  let groups: ScoreRuleGroup[] = []

  const ask = (forSave = false) => post('/api/mch/user/getScoreRuleData', {}, forSave)
  const mark = useTouched(async () => recordIn(await ask(true), ({ pass_mark }) => ({ pass_mark: String(pass_mark) })))
  /** The new pass mark as it is typed: it stays until the page is left. */
  const typed = ref('')
  // The assignment inside also keeps the groups just read: the save sends these, not the ones on
  // the page.
  const { renewed, saveTouched } = useTouched(async () => recordIn(await ask(true), ({ data }) => scoresOf(groups = data)))

  const record = useLoad(() => busy('加载中...', ask), (fresh) => {
    // On the first load nothing has been typed, so the server's scores stand on both sides of the
    // comparison.
    const now = scoresOf(fresh.data)
    // what was typed and not yet saved outlives a new rule
    const scores = renewed(data.value ? scoresOf(data.value.data) : now, now)
    for (const rule of all(fresh.data)) rule.score = scores[rule.id]
    // Holds the server's scores and not the merged ones, so that typed values carried over still
    // count as unsaved.
    saved = now
    const pass_mark = String(fresh.pass_mark)
    // The same for the pass mark: what is typed is compared once there was a load before,
    // otherwise the loaded mark is its own counterpart.
    typed.value = mark.renewed({ pass_mark: data.value ? typed.value : pass_mark }, { pass_mark }).pass_mark
  }, true)

  const { data } = record
  const rules = computed(() => data.value?.data[current.value]?.list ?? [])

  function onKeyBlur(rule: EditedRule) {
    // Drops the sign and turns what is no number into 0: '-5' gives 5, 'abc' and an empty field
    // give 0.
    rule.score = Math.abs(Number(rule.score)) || 0
  }

  const { submit: sumbit, done, sent } = useSubmit(async () => {
    if (!data.value) return false
    // Puts every score in order once more, so the save does not depend on a blur having come
    // first.
    all(data.value.data).forEach(onKeyBlur)
    const answer = await busy('加载中...', () => saveTouched(scoresOf(data.value?.data), scores => save('/api/mch/user/editScoreRuleData', {
      data: groups.map(group => ({ ...group, list: group.list.map(rule => ({ ...rule, score: scores[rule.id] })) })),
    })))
    if (answer.ok) toast('保存成功！')
    else tell(answer)
    return answer.ok
  }, goBack, 200)

  // An input may leave text behind, so '5' must equal a saved 5. Deleted rules are no longer in
  // the list and cannot count as changes.
  useUnsaved(() => all(data.value?.data).some(({ id, score }) => Number(score) !== saved[id]), () => done.value)

  const { submit: btnDel } = useRowSubmit(({ id }: EditedRule) => id, async (rule) => {
    if (!await confirmed(`确定删除“${rule.name}”积分规则`, { color: '#F9A812' })) return
    const answer = await save('/api/mch/user/delMchScoreRule', { id: rule.id })
    if (!answer.ok) return tell(answer)
    // Taken out here without a reload, and only once the server has agreed; the other rows keep
    // what was typed.
    for (const group of data.value?.data ?? []) group.list = group.list.filter(({ id }) => id !== rule.id)
    toast('已删除')
  })

  /** Says whether it was saved. */
  async function editPassMark() {
    // An empty field, 0 and text that is no number all end in the request to fill it in.
    const pass_mark = Number(typed.value)
    if (!pass_mark) {
      toast('请先填写元气值哦!')
      return false
    }
    const answer = await mark.saveTouched({ pass_mark: String(pass_mark) }, () => save('/api/mch/user/editMchPassMark', { pass_mark }))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    // Keeps the loaded record in step without reading the rules again.
    if (data.value) data.value.pass_mark = pass_mark
    toast('保存成功!')
    return true
  }

  return { record, current, rules, sent, onKeyBlur, sumbit, btnDel, typed, editPassMark }
}
