/*
 * Fills in, checks and sends an application for a shop. `open` fetches the terms and, for a
 * further application, what was sent before, which then replaces the whole `form`. `checkName` and
 * `modifyAddress` work on that form while it is being filled in. `_submit` sends nothing until
 * `fault` returns an empty string, and success leads to another page.
 */
import type { ShopApplication } from '@contract/openings'
import { computed, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { isLogin, tell } from '@/common/gate'
import { latest, useLoad } from '@/common/loads'
import { ownSteps } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import { askPage, replacePage } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'
import { withAddresses } from '@/common/uploads'
import { applyAgreement, applyStore as texts } from '@/language/myStore'
import { addressParts, isMobile, wholeAddress } from '@/rules/addresses'

const EMPTY: ShopApplication = { storeName: '', storeTitle: '', sellRange: '', userName: '', userID: '', userPhone: '', userAdd: '', address: '', storeType: 0, upImg: '' }

/** What cannot be left out, in the order of the form. */
const NEEDED = ['storeName', 'storeTitle', 'sellRange', 'userName', 'userID', 'userPhone', 'userAdd'] as const

/** Asks for a shop in the mall. A further application begins with what was sent before. */
export function useApplication() {
  // A copy, so that typing does not change `EMPTY` itself.
  const form = ref({ ...EMPTY })
  const agreement = ref(false)
  /** A name that another shop has. */
  const taken = ref('')
  // Goes away without a request as soon as the name differs: with `taken` "Tea", " Tea " still
  // warns and "Tea 2" does not.
  const warnTextStatus = computed(() => !!taken.value && form.value.storeName.trim() === taken.value)

  const { data: terms, load: loadTerms } = useLoad(() => act('mch/agreement', {}))
  const name = computed(() => terms.value?.name || applyAgreement.title)

  // `begin` is declared further down. That works because this callback runs only when an answer
  // has come, long after the function has returned.
  const before = useLoad(() => busy('加载中...', () => act('mch/application', {})), (sent) => {
    form.value = { ...sent }
    begin()
  })

  function open(again: boolean) {
    void isLogin(() => {
      void loadTerms()
      if (again) void before.load()
    })
  }

  const askName = latest((storeName: string) => act('mch/shop_name', { storeName }))
  async function checkName(): Promise<void> {
    const storeName = form.value.storeName.trim()
    // An empty name is not asked about and clears `taken`. If "Tea" was asked and the field says
    // "Tea House" by the time the answer comes, that answer is dropped and the new name is
    // checked.
    const answer = storeName ? await askName(storeName) : undefined
    // what was typed last can arrive after the field was left
    if (form.value.storeName.trim() !== storeName) return checkName()
    // A failed request counts as not taken, so it does not hold up the application here.
    taken.value = answer?.ok && Number(answer.data.taken) === 1 ? storeName : ''
  }

  async function modifyAddress() {
    const { userAdd, address } = form.value
    const chosen = await askPage<string>('/pagesA/myStore/modifyAdress', { draft: true, address: wholeAddress(userAdd, address) })
    if (chosen === undefined) return
    const { region, street } = addressParts(chosen)
    Object.assign(form.value, { userAdd: region, address: street })
  }

  /** The first thing that is missing or wrong. */
  function fault() {
    // `find` follows the order of `NEEDED`, so the topmost gap is told first. Blanks alone count
    // as missing.
    const missing = NEEDED.find(field => !form.value[field].trim())
    if (missing) return texts[`${missing}PH`]
    // A region without a street gets the same message as no region.
    if (!form.value.address) return texts.userAddPH
    if (warnTextStatus.value) return texts.nameExisting
    // 15 digits, or 17 followed by a digit or X in either case. The value is not trimmed, so a
    // space at the end fails.
    if (!/^(\d{15}|\d{17}[\dXx])$/.test(form.value.userID)) return texts.wrongID
    if (!isMobile(form.value.userPhone)) return texts.wrongPhone
    return agreement.value ? '' : texts.accept
  }

  const { submit: _submit, pending, done } = useSubmit(async () => {
    const why = fault()
    if (why) {
      toast(why)
      return false
    }
    const own = ownSteps()
    const send = async () => {
      const written = await withAddresses(form.value)
      return own(() => commit('mch/apply', written))
    }
    // A rejection becomes an ordinary answer here, so that it is told in the same way as a refusal
    // by the server.
    const answer = await busy('', send).catch(refused => refused as Awaited<ReturnType<typeof send>>)
    if (!answer.ok) tell(answer)
    return answer.ok
  }, () => replacePage('/pagesA/myStore/applySuc'))
  // A getter, because `before` puts a new object into `form`.
  const begin = useUnsaved(() => form.value, () => done.value)

  return { form, agreement, name, warnTextStatus, before, open, checkName, modifyAddress, _submit, pending }
}
