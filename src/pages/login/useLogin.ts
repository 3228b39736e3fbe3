import type { LoginAnswer } from '@contract/login'
import { crmShareContacts, enter } from '@/common/entry'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import type { Answer } from '@/common/req/answer'
import { relaunch, STAFF_HOME } from '@/common/routes'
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
export async function loginByPassword({ account, password }: LoginForm, next: () => void, key?: string) {
  if (!account || !password) {
    toast(texts.nopassword, 1000)
    return false
  }
  return goOn(await busy('登录中...', () => save('/api/mch/authorization/login', { phone: account, password, key })), next)
}

function goOn(answer: Answer<LoginAnswer>, next: () => void) {
  if (answer.code === 0) enter(answer.data, next)
  else tell(answer)
  return answer.code === 0
}

/** The tap on a login button, in both modes. */
export function useLogin(page: LoginForm) {
  const { submit, pending } = useSubmit(async () => {
    if (!(page.landing ? page.pwLoginBtnStatus : page.codeLoginBtnStatus) || !agreed(page)) return false
    return page.landing ? loginByPassword(page, () => relaunch(STAFF_HOME)) : byCode()
  })

  async function byCode() {
    const missing = missingInCode(page)
    if (missing) {
      toast(missing, 1000)
      return false
    }
    const fields = { phone: page.phone, phone_code: page.phone_code }
    return goOn(await busy('登录中...', () => save('/api/mch/authorization/phoneCodeLogin', fields)), crmShareContacts)
  }

  return { submit, pending }
}
