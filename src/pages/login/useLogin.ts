import { crmShareContacts, enter, toStaffHome, type WayOn } from '@/common/entry'
import { toast } from '@/common/feedback'
import { save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'
import { login as texts } from '@/language/login'
import type { LoginForm } from './loginForm'

/** Why the code form cannot be sent yet. */
function missingInCode(page: LoginForm) {
  if (!page.old_phone) return texts.yzmTips
  if (!page.phone_code) return texts.yzmEmpty
  if (page.phone !== page.old_phone) return texts.telTips
  if (page.phone_code.length !== 6) return texts.yzmTips1
  return ''
}

export function agreed(page: Pick<LoginForm, 'radio_value'>) {
  if (!page.radio_value) toast('请先同意隐私政策和用户协议')
  return page.radio_value
}

/** Logs in by the typed password; with a `key` the WeChat identity that it names is bound to the account. */
export async function loginByPassword({ account, password }: LoginForm, next: () => WayOn | Promise<WayOn>, key?: string) {
  if (account && password) return enter(() => save('/api/mch/authorization/login', { phone: account, password, key }), next)
  toast(texts.nopassword, 1000)
}

async function loginByCode(page: LoginForm) {
  const missing = missingInCode(page)
  const { phone, phone_code } = page
  if (!missing) return enter(() => save('/api/mch/authorization/phoneCodeLogin', { phone, phone_code }), crmShareContacts)
  toast(missing, 1000)
}

/** The tap on a button that logs in; `logIn` completes with the way on. */
export function useEntry<Args extends unknown[]>(logIn: (...args: Args) => Promise<WayOn>) {
  let next: WayOn
  return useSubmit(async (...args: Args) => !!(next = await logIn(...args)), () => next?.())
}

/** The tap on the login page's button, in both modes. */
export function useLogin(page: LoginForm) {
  return useEntry(async () => {
    if (!(page.landing ? page.pwLoginBtnStatus : page.codeLoginBtnStatus) || !agreed(page)) return undefined
    return page.landing ? loginByPassword(page, () => toStaffHome) : loginByCode(page)
  })
}
