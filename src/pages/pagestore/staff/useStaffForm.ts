/*
 * Loads a staff account together with the form's options and the signed-in user, and derives from
 * them what that user may change. `open` has to come first, since the id it sets is used by the
 * load and by the fresh read for saving. Edits go straight into the loaded form. On submit the
 * form passes through `withAddresses`, then `saveTouched`, and `sent` brings its id lists into
 * line just before the request.
 */
import type { StaffProfile } from '@contract/staffAccounts'
import { computed, watch } from 'vue'
import { useReward } from '@/subjects/rewards'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { staffRights } from '@/common/login'
import { pickPictures } from '@/common/picks'
import type { Answer } from '@/common/req/answer'
import { get, save } from '@/common/req/network'
import { goBack, openPage } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { sendAhead, withAddresses } from '@/common/uploads'
import { knownUser } from '@/common/userInfo'
import type { Lists } from '@/rules/merging'
import { changeable, keepsStaff, SCOPES } from '@/rules/staff'

/** The lists of ids that the server reads follow what the form shows of them. */
function sent(form: StaffProfile): StaffProfile {
  const { identity, team_user_arr, mch_store_arr } = form
  // Only the list that belongs to the chosen scope is rebuilt: a leader whose `team_user_arr`
  // holds ids 3 and 7 sends `team_user_ids` [3, 7], while `mch_store_ids` goes out as it was.
  const given = identity === SCOPES.patrol || identity === SCOPES.partner
  return {
    ...form,
    team_user_ids: identity === SCOPES.leader ? team_user_arr.map(({ id }) => id) : form.team_user_ids,
    mch_store_ids: given ? mch_store_arr.map(({ id }) => id) : form.mch_store_ids,
  }
}

/** What is given one by one. */
const LISTS: Lists<StaffProfile> = {
  // Each function gives the key by which an entry of that list is told from the others: people and
  // stores by id, the last two by the entry itself.
  team_user_arr: ({ id }) => id,
  mch_store_arr: ({ id }) => id,
  be_good_at: id => id,
  be_good_at_list: name => name,
}

/** One staff account, what can be chosen in its form, and how much of it the signed-in member may change. */
export function useStaffForm() {
  let id = ''

  const { filled, saveTouched } = useTouched(async () => recordIn(await get('/api/mchEmployee/editDetail', { id }, true), ({ form }) => form), LISTS)

  const record = useLoad(async () => {
    const [detail, options, user] = await Promise.all([get('/api/mchEmployee/editDetail', { id }), get('/api/mchEmployee/editInit', {}), knownUser()])
    // The answer that failed is passed on, the account's own first, so its failure is the one
    // reported when both fail.
    if (!detail.ok || !options.ok) return { ...detail.ok ? options : detail, data: undefined as never }
    // without it the form would lack what this member may change
    if (!user) return { ...detail, ok: false, code: -1, data: undefined as never }
    const { form } = detail.data
    const editor = { id: Number(user.id), is_boss: user.is_boss }
    const keeps = keepsStaff(editor, !!staffRights(user.special_competencies).storeInformation)
    // The rights are worked out once per load from the form as it arrived, so changing the scope
    // in the form does not change them.
    return { ...detail, data: { form, options: options.data, may: { ...changeable(editor, keeps, form), book: editor.is_boss !== SCOPES.staff } } }
  }, ({ form }) => filled(form))
  const { data: page } = record

  function open(wanted = '') {
    id = wanted
    return record.load()
  }

  async function openingAvatar() {
    const form = page.value?.form
    const [file] = await pickPictures(1)
    if (!file || !form) return
    const before = form.headimgurl
    // The picked file stands in the form at once, before it has been sent.
    form.headimgurl = file
    void sendAhead(file, () => {
      // The former picture comes back only while this file is still the one shown; one picked in
      // the meantime is left alone.
      if (form.headimgurl === file) form.headimgurl = before
    })
  }

  /** They have a save of their own, and this form leaves them as they are by then. */
  const editRights = () => openPage('/pagesC/activityManagement/edit', { id })

  const { levelPopup, rewarded } = useReward()
  const { submit: sumbit, pending, done: submitted } = useSubmit(async () => {
    if (!page.value) return false
    const written = page.value.form
    // A rejection from either step is caught and treated as an answer, so it takes the same path
    // as a failed save.
    const answer = await busy('提交中...', async () => saveTouched(
      await withAddresses(written),
      whole => save('/api/mchEmployee/changeEmployeeInfo', { form: sent(whole) }),
    )).catch(refused => refused as Answer<unknown>)
    if (!answer.ok) {
      tell(answer)
      return false
    }
    // The plain message appears only when `rewarded` comes back with nothing truthy, and it is
    // awaited before success is returned.
    if (!await rewarded(answer)) toast('保存成功')
    return true
  }, goBack, 300)

  // Watching the ref is shallow: this runs when a load replaces the page, not when a field of the
  // form is edited.
  watch(page, useUnsaved(() => page.value?.form, () => submitted.value))

  /** Whom or what the chosen scope covers; nothing for those that need no list. */
  const scope = computed({
    get() {
      const form = page.value?.form
      // The picker works with `name`, team members carry `user_name`; the setter turns it back the
      // same way.
      if (form?.identity === SCOPES.leader) return form.team_user_arr.map(({ id, user_name }) => ({ id, name: user_name }))
      return form?.identity === SCOPES.patrol || form?.identity === SCOPES.partner ? form.mch_store_arr : undefined
    },
    // Setting undefined empties the list.
    set(list = []) {
      const form = page.value?.form
      if (form?.identity === SCOPES.leader) form.team_user_arr = list.map(({ id, name }) => ({ id, user_name: name }))
      else if (form) form.mch_store_arr = list
    },
  })

  return { record, open, scope, openingAvatar, editRights, sumbit, pending, levelPopup }
}
