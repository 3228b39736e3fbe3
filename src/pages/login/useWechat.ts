import { ref } from 'vue'
import { crmShareContacts, keepLogin, wayOn } from '@/common/entry'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { useWechatSwitch } from '@/common/wechatSwitch'
import { broughtCode, wechatCode } from '@/platform/wechat'
import type { LoginForm } from './loginForm'
import { agreed, useEntry } from './useLogin'

/** Where somebody goes on whom the server does not know yet. */
export const ROADS = [
  { value: '/pages/login/register', label: '注册新店铺' },
  { value: '/pages/login/accessaccount', label: '绑定已有账户' },
]

/**
 * The key of the WeChat that this device was logged in with, for a page that was opened to bind it. One in the address
 * would be whoever's had sent the link.
 */
export const wechatKey = (query?: { wechat?: string }) => query?.wechat && stored.get('wechat_key') || ''

/** Login by WeChat; an identity without an account registers a store or is bound to an account. */
export function useWechat(page: LoginForm) {
  const { ios_is_open_wechat, appInit } = useWechatSwitch()
  /** The choice sheet is open. */
  const actionSheet = ref(false)

  const { submit: wechatLogin } = useEntry(async (brought?: string) => {
    const code = brought ?? (agreed(page) && await wechatCode())
    return code ? socialStore(code) : undefined
  })

  /** A browser leaves this page for WeChat's; the login goes on when it is opened again. */
  function comeBack() {
    const code = broughtCode()
    if (code) void wechatLogin(code)
  }

  async function socialStore(code: string) {
    const answer = await busy('登录中....', () => save('/api/mch/authorization/socialStore', { code }))
    if (!answer.ok) {
      tell(answer)
      return undefined
    }
    if (answer.data.type === 1 && answer.data.login_info) {
      keepLogin(answer.data.login_info)
      return wayOn(crmShareContacts)
    }
    stored.set('wechat_key', answer.data.key)
    actionSheet.value = true
    return undefined
  }

  function chooseRoad({ value }: { value: string }) {
    actionSheet.value = false
    openPage(value, { wechat: 1 })
  }

  return { actionSheet, chooseRoad, ios_is_open_wechat, appInit, wechatLogin, comeBack }
}
