/*
 * Writes, changes, shows and deletes one freight template. open takes the kind of page and the id
 * from the query and loads the record, unless a new one is written; the load fills formData, which
 * the rule methods and both submits then work on. Saving and deleting each go back when they
 * succeed, and either of them ends the watch for unsaved changes.
 */
import type { FreightRule } from '@contract/freight'
import { computed, reactive, ref } from 'vue'
import { busy, confirmed, deleting, toast } from '@/common/feedback'
import { isLogin, tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { ownShop } from '@/common/login'
import { act, commit } from '@/common/req/action'
import { askPage, goBack } from '@/common/routes'
import { newAttempt, useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { freight_add as texts } from '@/language/freight'
import type { Side } from './sides'

/**
 * A rule with a mark that is only for the page; rules() leaves it out of what is sent and
 * compared.
 */
interface ShownRule extends FreightRule {
  /** Its provinces are shown. */
  status: boolean
}

const shown = (rule: FreightRule): ShownRule => ({ ...rule, status: false })

/** A freight template as its merchant writes it, or looks at it. */
export function useFreightForm(side: Side) {
  const type = ref<keyof typeof texts.titles>('add')
  let id: number | undefined
  const formData = reactive({ name: '', rules: [] as ShownRule[], is_default: false })
  // Built from freight and freight_sheng alone, so unfolding a rule neither counts as an unsaved
  // change nor reaches the server.
  const rules = () => formData.rules.map(({ freight, freight_sheng }): FreightRule => ({ freight, freight_sheng }))
  const attempt = newAttempt()

  let edited = ''
  const ask = () => act('mch/freight', { shop_id: ownShop(), id: id! })
  const { filled, saveTouched } = useTouched(async () => recordIn(await ask(), ({ name, rules, edited: last }) => {
    edited = last
    return { name, rules }
  }), { rules: ({ freight_sheng }) => freight_sheng.id })
  const record = useLoad(ask, ({ name, rules }) => {
    Object.assign(formData, { name, rules: rules.map(shown) })
    filled({ name, rules })
    // Comes last, when the form already holds the loaded values. begin is declared further down,
    // which works because a load can only start after this function has returned.
    begin()
  })

  function open(query: Record<string, string | undefined> = {}) {
    // Any other type leaves 'add', and then nothing is loaded.
    if (query.type === 'edit' || query.type === 'see') type.value = query.type
    // A missing id, 0 or text that is no number all become undefined, which makes saveOk treat the
    // template as a new one.
    id = Number(query.id) || undefined
    void isLogin(() => type.value !== 'add' && void record.load())
  }

  async function addRule() {
    const rule = await askPage<FreightRule>(`${side.folder}/freight_rules`, {}, rules())
    // Whoever comes back without a rule adds nothing.
    if (rule) formData.rules.push(shown(rule))
  }

  const click_bottom = (rule: ShownRule) => rule.status = !rule.status
  const click_del = (at: number) => formData.rules.splice(at, 1)

  const { submit: saveOk, pending: saving, done } = useSubmit(async () => {
    // The name is looked at first, so with both missing only noName is shown. A name of spaces
    // counts as none.
    const missing = formData.name.trim() ? formData.rules.length ? '' : texts.noRules : texts.noName
    if (missing) {
      toast(missing)
      return false
    }
    const written = { name: formData.name, rules: rules() }
    const send = (whole: typeof written) => commit('mch/save_freight', { shop_id: ownShop(), id, attempt, edited, ...whole, is_default: formData.is_default ? 1 : 0 })
    // Only a template with an id goes through saveTouched, which is given send to call; a new one
    // has no record on the server to go by and is sent as it is.
    const answer = await busy('', () => id ? saveTouched(written, send) : send(written))
    if (answer.ok) toast(texts.saved, 1500)
    else tell(answer)
    return answer.ok
  }, goBack, 1500)

  const { submit: delC, pending: removing, done: gone } = useSubmit(async () => {
    if (!await confirmed(texts.confirmDel, deleting)) return false
    const answer = await busy('', () => commit('mch/del_freight', { shop_id: ownShop(), id: id! }))
    if (answer.ok) toast(texts.deleted, 1500)
    else tell(answer)
    return answer.ok
  }, goBack, 1500)

  const begin = useUnsaved(() => [formData.name, rules(), formData.is_default], () => done.value || gone.value)

  // One flag for both, so the page can hold back its buttons while either saving or deleting runs.
  return { type, formData, record, open, addRule, click_bottom, click_del, saveOk, delC, pending: computed(() => saving.value || removing.value) }
}
