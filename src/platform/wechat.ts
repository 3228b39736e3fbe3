import { settings } from '@/common/settings'
import { stored } from '@/common/storage'

/** What a browser goes to WeChat for: a code that the page itself needs, or a login to go on with. */
type Errand = 'code' | 'login'

/** Whether the phone's own WeChat can be called. */
export const hasWechat = (() => {
  // #ifdef APP-PLUS
  return true
  // #endif
  // #ifndef APP-PLUS
  return false
  // #endif
})()

/** A WeChat authorisation code, or nothing when the platform has no WeChat or the person declines. */
export async function wechatCode(): Promise<string | undefined> {
  // #ifdef APP-PLUS
  try {
    const { provider } = await uni.getProvider({ service: 'oauth' })
    if (!(provider as string[]).includes('weixin')) return undefined
    const { code } = await uni.login({ provider: 'weixin', onlyAuthorize: true })
    return code
  }
  catch {
    return undefined
  }
  // #endif
  // #ifndef APP-PLUS
  return askWechat('code')
  // #endif
}

/** The code that a browser left the page for, once, when it has opened it again. */
export function broughtCode() {
  const code = stored.get('wx_h5_auth_code')
  stored.remove('wx_h5_auth_code')
  return code
}

export function insideWechat() {
  // #ifdef H5
  return /MicroMessenger/i.test(navigator.userAgent)
  // #endif
  // #ifndef H5
  return false
  // #endif
}

/**
 * Leaves for WeChat's authorisation page, which sends the browser to `/pages/login/auth`.
 * Nobody else knows the state, so a code that somebody slips in by a link of their own is not taken.
 */
export function askWechat(errand: Errand): Promise<never> {
  const state = errand + Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')
  stored.set('wx_h5_auth_state', state)
  stored.set('wx_h5_auth_orgin_url', location.href)
  const page = new URL(settings.wechatPage)
  page.searchParams.set('redirect_uri', `${location.origin}${location.pathname}#/pages/login/auth`)
  page.searchParams.set('state', state)
  location.assign(page)
  return new Promise(() => {})
}

/** What the browser was sent to WeChat for, when it comes back with this state. */
export function errandOf(state?: string): Errand | undefined {
  const asked = stored.get('wx_h5_auth_state')
  stored.remove('wx_h5_auth_state')
  if (!state || state !== asked) return undefined
  return state.startsWith('login') ? 'login' : 'code'
}
