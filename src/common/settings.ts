import { agreements } from './agreements'

/**
 * The settings of this build. Each reads `VITE_<name>` from the environment or an .env file;
 * the README lists them.
 */
const given = import.meta.env

// without one a browser talks to the address that the app was loaded from; a phone package is not built so
const server = (given.VITE_SERVER || location.origin).replace(/\/$/, '')

export const settings = {
  server,
  pictures: given.VITE_PICTURES || `${server}/operator/`,
  storeId: given.VITE_STORE_ID || '1',
  browserApp: given.VITE_BROWSER_APP || `${server}/#/`,
  /** Where shared diaries are read; their address goes on with `/H5/`. */
  diaryLinks: (given.VITE_DIARY_LINKS || server).replace(/\/$/, ''),
  ...agreements(given, server),
  disclaimer: given.VITE_DISCLAIMER || `${server}/operator/pages/disclaimer.html`,
  /** Base address of the 18 tutorial videos, `1.mp4` to `18.mp4`. */
  tutorials: given.VITE_TUTORIALS || `${server}/operator/videos/`,
  /** The manual that the staff's own tab opens. */
  manual: given.VITE_MANUAL || `${server}/operator/pages/manual.html`,
  /** The site where people fill in the stores' tables. */
  tableForms: (given.VITE_TABLE_FORMS || `${server}/operator/tables`).replace(/\/$/, ''),
  /** Tells newcomers of the staff where they get the app. */
  productPage: given.VITE_PRODUCT_PAGE || `${server}/operator/pages/welcome.html`,
  /** The server that starts the stores' instruments. */
  instruments: given.VITE_INSTRUMENTS || `${server}/operator/instruments`,
  /** The cloud file store. */
  cloudFiles: given.VITE_CLOUD_FILES || `${server}/operator/cloud`,
  appId: given.VITE_APP_ID || 'store-assistant',
  appStoreId: given.VITE_APP_STORE_ID || '',
  /** Backgrounds of a questionnaire's cards, in its first and its second half. */
  formCards: (given.VITE_FORM_CARDS || '/static/images/card1.png,/static/images/card2.png').split(','),
  /** The mini-program whose cards the staff share, and the WeCom account that they go out under. */
  miniProgram: {
    id: given.VITE_MINI_PROGRAM || '',
    /** Shown where WeChat cannot open a mini-program. */
    webUrl: given.VITE_MINI_PROGRAM_PAGE || `${server}/#/`,
    weCom: { scheme: given.VITE_WECOM_SCHEME || '', corpId: given.VITE_WECOM_CORP || '', agentId: given.VITE_WECOM_AGENT || '' },
  },
  /** A phone shares the file of the package; a browser names where it lies. */
  shareLogo: given.VITE_SHARE_LOGO || `${typeof location === 'undefined' ? '' : location.origin}/static/images/shareLogo.png`,
  /** WeChat's authorisation page for browsers; `redirect_uri` and `state` are filled in. */
  wechatPage: given.VITE_WECHAT_PAGE || `${server}/operator/wechat`,
  /** A web map for desks, with `{latitude}`, `{longitude}`, `{name}` and `{address}` where it wants them. */
  webMap: given.VITE_WEB_MAP || '',
  /** The map service: where it finds places, its key, the squares that its map is drawn of, and where that begins. */
  map: {
    places: given.VITE_MAP_PLACES || `${server}/operator/map/places`,
    key: given.VITE_MAP_KEY || '',
    squares: given.VITE_MAP_SQUARES ?? `${server}/operator/map/{z}/{x}/{y}.svg`,
    start: given.VITE_MAP_START || '120.26,30.36',
  },
  wxTestAccount: given.VITE_WX_TEST_ACCOUNT || '',
}

/** Servers name some pictures by their whole address, and others by their place at the operator. */
export const wholeAddress = (place: string, base = settings.pictures) => /^https?:/.test(place) ? place : base + place

/** A static picture of the operator, named by its place below `images/`. */
export function picture(path: string) {
  return `${settings.pictures}images/${path}`
}
