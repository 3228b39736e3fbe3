import { askWechat, insideWechat } from '@/platform/wechat'
import { act, commit } from './req/action'
import { settings } from './settings'
import { stored } from './storage'
import { followLogin, loginLapsed } from './login'
import { store } from './store'

const DVN_API_URL = `${settings.server}/index.php?store_id=${settings.storeId}`

/** The value of a query parameter inside an address; the first place that holds the name counts. */
export function getQueryValue(name: string, text: string) {
  const at = text.indexOf(name)
  if (at < 0) return ''
  return text.slice(at + name.length + 1).split('&')[0]
}

let urlConfig: Promise<void> | undefined

/** Where the action API, shared links and static pictures live: as the server says, else as the build does. */
async function addresses() {
  // every launch asks this first, and loads lighter so
  const answer = await act('url/geturl', { get: 'mini_url,H5,endurl' }, true)
  if (answer.lost) return undefined
  const known = answer.ok ? answer.data : undefined
  return {
    url: `${known?.mini_url || DVN_API_URL}&store_type=2`,
    h5_url: known?.H5 || settings.browserApp,
    endurl: known?.endurl || settings.pictures,
  }
}

function keep({ url, h5_url, endurl }: { url: string, h5_url: string, endurl: string }) {
  Object.assign(store, { url, h5_url, endurl })
  stored.set('url', url)
  stored.set('h5_url', h5_url)
  stored.set('endurl', endurl)
}

async function geturl() {
  const known = await addresses()
  if (known) keep(known)
  else urlConfig = undefined
}

/** The build's addresses and ids, with the functions that depend on them. */
export const DorvaneCommon = {
  DVN_ROOT_URL: settings.server,
  DVN_ROOT_VERSION_URL: settings.pictures,
  DVN_STORE_ID: settings.storeId,
  DVN_API_URL,
  DVN_H5_DEFURL: settings.browserApp,
  DVN_ENDURL: settings.pictures,
  DVN_NRL_TYPE: { NRL: 'NRL' },
  WX_H5_LOGIN_ACCOUNT_TEST: settings.wxTestAccount,
  USER_AGREEMENT_URL: settings.userAgreement,
  PRIVACY_POLICY_URL: settings.privacyPolicy,

  getQueryValue,

  /** Done once the first answer about the addresses is in, whatever it was. */
  getDVNApiUrl() {
    urlConfig ??= geturl()
    return urlConfig
  },

  async getUrlFirst(then?: () => void) {
    await DorvaneCommon.getDVNApiUrl()
    then?.()
  },

  /** `visitor`: nobody is logged in, or the server no longer knows the login. */
  async dorvaCheckTimeout() {
    followLogin()
    const visitor = !stored.get('access_id') || loginLapsed.value
    // WeChat logs its people in by itself: the page is left for it and opened again
    if (visitor && insideWechat()) await askWechat('login')
    return { visitor }
  },

  /** Reads the addresses again and ties the entry address to the merchant of this login. */
  async refreshUrlConfig() {
    const known = await addresses()
    if (!known) return
    const url = `${known.url}&mch_id=${stored.get('mch_id')}&recommend_en=${stored.get('recommend_en')}`
    keep({ ...known, url })
    stored.set('store_type', getQueryValue('store_type', url))
    stored.set('newApi', true)
  },

  /** Closes the login window that lies over a page. */
  closeMPAuthWin(page?: { closeWin: () => void } | null) {
    page?.closeWin()
  },

  /** Binds the person who opened a shared link to the one who shared it. The first link counts. */
  async bindPID(isfx: string, fatherId: string) {
    if (!stored.get('followed')) stored.set('followed', { isfx, fatherId })
    await DorvaneCommon.bindFollowed()
  },

  /** A visitor is bound by the login, and whoever had no connection later. */
  async bindFollowed() {
    await DorvaneCommon.getDVNApiUrl()
    const followed = stored.get('followed')
    if (!followed || !stored.get('access_id')) return
    stored.remove('followed')
    const answer = await commit('user/bindPID', followed)
    if (!answer.ok && answer.lost !== 'aborted') stored.set('followed', followed)
  },
}
