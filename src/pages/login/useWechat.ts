import { ref } from 'vue'
import { crmShareContacts } from '@/common/entry'
import { busy, tell } from '@/common/feedback'
import { writeLogin } from '@/common/login'
import { get, save } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { isIos } from '@/platform/device'
import { broughtCode, wechatCode } from '@/platform/wechat'
import type { LoginForm } from './loginForm'
import { agreed } from './useLogin'

/** Login by WeChat; an identity without an account registers a store or is bound to an account. */
export function useWechat(page: LoginForm) {
  const ios_is_open_wechat = ref(0)
  const status_key = ref('')

  /** On iOS the server says whether WeChat is offered. */
  async function appInit() {
    if (!isIos()) {
      ios_is_open_wechat.value = 1
      return
    }
    const { code, data } = await get('/api/mch/noLogin/appInit', {})
    if (code === 0) ios_is_open_wechat.value = data[0]?.ios_is_open_wechat ?? 0
  }

  async function wechatLogin() {
    if (!agreed(page)) return
    const code = await wechatCode()
    if (code) await socialStore(code)
  }

  /** A browser leaves this page for WeChat's; the login goes on when it is opened again. */
  async function comeBack() {
    const code = broughtCode()
    if (code) await socialStore(code)
  }

  async function socialStore(code: string) {
    const answer = await busy('登录中....', () => save('/api/mch/authorization/socialStore', { code }))
    if (answer.code !== 0) return tell(answer)
    status_key.value = answer.data.key
    if (answer.data.type === 1 && answer.data.login_info) {
      writeLogin(answer.data.login_info)
      await crmShareContacts()
    }
    else {
      chooseRoad()
    }
  }

  function chooseRoad() {
    const roads = ['/pages/login/register', '/pages/login/accessaccount']
    uni.showActionSheet({
      title: '请选择注册新店铺或绑定已有账户',
      itemList: ['注册新店铺', '绑定已有账户'],
      success: ({ tapIndex }) => openPage(roads[tapIndex], { status_key: status_key.value }),
    })
  }

  return { ios_is_open_wechat, appInit, wechatLogin, comeBack }
}
