import { pack, t } from '@/language/pack'
import { backInBrowser, expectBack, leavePlaces } from '@/platform/history'
import { onStaffSide, openedPage } from '@/platform/pages'
import { barRests, leavePage, rest } from '@/platform/taps'
import { DorvaneCommon } from './dorvaneCommon'
import { goOnSaying, toast } from './feedback'
import { globalData } from './globalData'
import { anyWritten, closeLayer } from './layers'
import { tryPictures } from './lostPictures'
import { stored } from './storage'
import { costlyHere, givenUp } from './unsaved'

export const MALL_HOME = '/pages/tabBar/home'
export const CART = '/pages/tabBar/shoppingCart'
export const STAFF_HOME = '/pages/pagestore/tabbar/home'
export const LOGIN = '/pages/login/login'

/** Pages of the tab bar, by their place in it. */
export const TABS = [
  MALL_HOME,
  CART,
  '/pages/tabBar/my',
  STAFF_HOME,
  '/pages/pagestore/tabbar/manage',
  '/pages/pagestore/tabbar/material',
  '/pages/pagestore/tabbar/college',
  '/pages/pagestore/tabbar/my',
]

/** Whether a page of the tab bar is open. */
export const onTab = () => TABS.includes(`/${openedPage()?.route}`)

type Query = Record<string, string | number | boolean | undefined>

/** Values are encoded here and nowhere else; `onLoad` hands them over decoded. */
export function address(route: string, query: Query = {}) {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`)
  if (!pairs.length) return route
  return route + (route.includes('?') ? '&' : '?') + pairs.join('&')
}

const texts = pack({ coming: t('该功能即将上线', 'Coming soon') })

/** An entry may stand before its page does. Nothing is said of the second tap on one that is opening already. */
function fail({ errMsg }: { errMsg: string }) {
  if (errMsg.endsWith('is not found')) toast(texts.coming)
}

/** Opens a page on top of this one; a page of the tab bar is switched to. */
export function openPage(route: string, query?: Query) {
  const url = address(route, query)
  if (TABS.includes(route.split('?')[0])) uni.switchTab({ url: route.split('?')[0], fail })
  else uni.navigateTo({ url, fail })
}

/** Closes every page and opens this one alone; `otherwise` is for an app without such a page. */
export function relaunch(route: string, query?: Query, otherwise: (why: { errMsg: string }) => void = fail) {
  uni.reLaunch({ url: address(route, query), fail: otherwise })
}

/** Opens a page in the place of this one. Whoever has written something is asked first. */
export function replacePage(route: string, query?: Query, otherwise: (why: { errMsg: string }) => void = fail) {
  const go = () => uni.redirectTo({ url: address(route, query), fail: otherwise })
  if (!closeLayer(true, go)) go()
}

/**
 * An address that came from the server: a page of ours, or a web page, and nothing else. Before a page of the tab bar
 * closes all others, whoever has written something on one of them is asked; and so is whoever pays at the moment.
 */
export function openGiven(url: string) {
  const route = /^https?:\/\//i.test(url) ? address('/pages/index/webview', { url }) : url.replace(/^\/?/, '/')
  if (!/^\/pages[ABC]?\//.test(route)) return
  const all = TABS.includes(route.split('?')[0]) && !onTab()
  if (all ? !anyWritten() : !costlyHere()) openPage(route)
  else void givenUp(all ? 'all' : 'leave').then(yes => yes && openPage(route))
}

let leaving: unknown

/** One page back, or to the home of its side when nothing is below. The second of two quick taps leaves no second page. */
export function goBack() {
  const page = openedPage()
  if (page && page === leaving) return
  leaving = page
  setTimeout(() => leaving = undefined, 1000)
  if (getCurrentPages().length > 1) uni.navigateBack()
  else if (!backInBrowser()) uni.switchTab({ url: onStaffSide() ? STAFF_HOME : MALL_HOME })
}

const asked: { depth: number, given?: unknown, answer: (result: unknown) => void }[] = []

/** Opens a page that picks or saves something. Completes with what that hands back, if it does. `given` is what it begins with, where an address would not hold that. */
export function askPage<Result>(route: string, query?: Query, given?: unknown) {
  const depth = getCurrentPages().length + 1
  while (asked.length && asked[asked.length - 1].depth >= depth) asked.pop()
  return new Promise<Result>((resolve) => {
    asked.push({ depth, given, answer: result => resolve(result as Result) })
    openPage(route, query)
  })
}

/** Who has asked for the page on top. */
const askedHere = () => asked.find(({ depth }) => depth === getCurrentPages().length)

/** What the page that asked has given this one, which is just being set up. */
export const givenHere = <Given>() => askedHere()?.given as Given | undefined

/** For a result that comes with an answer, called while its page is set up: the page that asked gets it then, also when this one has been left. */
export function useHand<Result>() {
  const asker = askedHere()
  return (result: Result) => asker?.answer(result)
}

/** Gives the page that asked what was picked here, and goes back to it. */
export function handBack<Result>(result: Result) {
  askedHere()?.answer(result)
  goBack()
}

/** Keeps the merchant that a link names. One that ran into the next words of a chat can't be sent with any request. */
export function takeMerchant(mch_id = '') {
  if (/^[\w-]+$/.test(mch_id)) stored.set('mch_id', mch_id)
}

/** Any page may be opened with a merchant and with who shared it. */
export function takeReferral(query: Record<string, string | undefined>) {
  takeMerchant(query.mch_id)
  if (!query.fatherId) return
  stored.set('fatherId', query.fatherId)
  if (query.isfx) void DorvaneCommon.bindPID(query.isfx, query.fatherId)
}

function queryOf(url: string) {
  const pairs = (url.split('?')[1] ?? '').split('&').filter(Boolean).map(pair => pair.split('='))
  return Object.fromEntries(pairs.map(([key, value = '']) => [key, decoded(value)]))
}

/** A parameter of a web address, whether it stands before the "#" or after it. */
export function parameter(name: string, url: string) {
  const value = new RegExp(`[?&]${name}=([^&#]*)`).exec(url)?.[1]
  return value === undefined ? undefined : decoded(value)
}

/** Text that was encoded for an address; what cannot be read stays as it is. */
export function decoded(text: string) {
  try {
    return decodeURIComponent(text)
  }
  catch {
    return text
  }
}

/** An address as it was opened. The platform encodes each of its values once more than it was. */
export const toOpenAgain = (url: string) => url.replace(/=([^&]*)/g, (_, value: string) => `=${encodeURIComponent(decoded(decoded(value)))}`)

/** Before a page loads, its query is looked through: the page's own first request already counts on it. */
export function watchRoutes() {
  for (const way of ['navigateTo', 'redirectTo', 'reLaunch', 'switchTab']) {
    uni.addInterceptor(way, {
      invoke(options: { url: string, from?: string }) {
        if (options.from === 'tabBar' && barRests()) return false
        rest()
        tryPictures()
        takeReferral(queryOf(options.url))
        // whoever goes elsewhere has left a login that did not load: it opens again
        if (!options.url.startsWith(LOGIN)) globalData.InhibitQequest = false
        if (way === 'reLaunch' || way === 'switchTab') return leavePlaces(options.url)?.then(() => options)
      },
    })
  }
  // a phone's own way back closes what lies over the page first
  uni.addInterceptor('navigateBack', {
    invoke({ from }: { from?: string }) {
      if (from === 'backbutton' && closeLayer()) return false
      expectBack()
    },
    success() {
      leavePage()
      goOnSaying()
    },
  })
  uni.addInterceptor('reLaunch', { success: goOnSaying })
  uni.addInterceptor('switchTab', { success: rest })
}
