import type { ApiEnvelope, More } from '@contract/envelope'
import type { RestApi } from '@contract/rest'
import { openedPage } from '@/platform/pages'
import { isAwaited, isUnasked } from '../feedback'
import { anyWritten, isWritten } from '../layers'
import { forThisLogin, isNewest, openLogin } from '../login'
import { owner } from '../onward'
import { settings } from '../settings'
import { stored } from '../storage'
import { globalData, stopCidTimer } from '../globalData'
import { settled, type Answer } from './answer'
import { sendSave } from './attempts'
import { watchSave } from './saves'

export type RestUrl = keyof RestApi
type Fields<Url extends RestUrl> = RestApi[Url]['fields']
type Data<Url extends RestUrl> = RestApi[Url]['data']
/** What only reads, or counts once however often it arrives; the others are for `save`. */
type Repeatable = { [Url in RestUrl]: RestApi[Url] extends { once: unknown } ? never : Url }[RestUrl]
type Answered<Url extends RestUrl> = Promise<Answer<Data<Url>> & More<RestApi[Url]>>

interface RestOptions<Url> {
  url: Url
  method: 'get' | 'post'
  /** Changes a record: goes on when the page that sent it is left. */
  save?: boolean
}

const LOGIN_PAGE = '/pages/login/login'
export const SUCCESS = 0

/** What is being read, and the page that asked for it. */
const reading = new Map<UniApp.RequestTask, unknown>()

/** Read at every request, so a login counts from the very next one. */
export function requestHeaders() {
  return {
    'mch-id': String(stored.get('mch_id')),
    'store-id': settings.storeId,
    'store-type': stored.get('store_type'),
    'access-id': stored.get('access_id'),
    'recommend-en': stored.get('recommend_en'),
  }
}

/**
 * One request to the REST API. Completes with the whole response whatever it says, and fails
 * only when none arrives. Pages mostly call `get`, `post` and `save` below.
 */
export function baseRequest<Url extends RestUrl>({ url, method, save }: RestOptions<Url>, fields: Fields<Url>) {
  return new Promise<UniApp.RequestSuccessCallbackResult & { data: ApiEnvelope<Data<Url>> }>((resolve, reject) => {
    const { page } = owner()
    const unasked = isUnasked()
    const header = requestHeaders()
    const task = uni.request({
      url: settings.server + url,
      method: method === 'get' ? 'GET' : 'POST',
      data: fields,
      header,
      success: forThisLogin((response) => {
        const answer = response as typeof response & { data: ApiEnvelope<Data<Url>> }
        // whoever has gone on to another page hears of it when that asks for something itself, and who writes with the next tap
        const hears = unasked ? !anyWritten() : save || isAwaited() || !isWritten()
        if (Number(answer.data?.code) === 401 && isNewest(header['access-id']) && hears && (save || getCurrentPages().some(one => one === page))) loginEnded(url)
        resolve(answer)
      }, reject),
      fail: reject,
      complete: () => reading.delete(task),
    })
    if (!save) reading.set(task, page)
  })
}

/** The server does not know the login: back to the login page, once for all requests under way. */
export function loginEnded(url?: RestUrl) {
  stopCidTimer()
  if (url === '/api/mch/home/updateCid') return
  // whoever registers or sets a password anew is there already, and what was asked before may answer late
  const atDoor = openedPage()?.route?.startsWith('pages/login/')
  if (globalData.InhibitQequest || atDoor) return
  uni.showToast({ title: '请登录!', icon: 'none', duration: 2000 })
  openLogin(LOGIN_PAGE)
}

/** Cancels what a page still reads, or all that is being read; a save under way is finished. */
export function requestAbort(page?: unknown) {
  for (const [task, asker] of reading) {
    if (page && asker !== page) continue
    reading.delete(task)
    task.abort()
  }
}

/** With `save` it is read for one, and goes on with it when the page is left. */
export function get<Url extends RestUrl>(url: Url, fields: Fields<Url>, save = false): Answered<Url> {
  return settled(baseRequest({ url, method: 'get', save }, fields), SUCCESS, url) as Answered<Url>
}

export const post = <Url extends Repeatable>(url: Url, fields: Fields<Url>, save = false) => send(url, fields, save)

function send<Url extends RestUrl>(url: Url, fields: Fields<Url>, save: boolean): Answered<Url> {
  return settled(baseRequest({ url, method: 'post', save }, fields), SUCCESS, url) as Answered<Url>
}

const ARTICLE = '/api/mch/mchArticle/detail'

/** An article for everybody: the server is not told who reads it. */
export function consulting(data: Fields<typeof ARTICLE>) {
  return settled(uni.request({ url: settings.server + ARTICLE, data }) as unknown as Promise<{ data: ApiEnvelope<Data<typeof ARTICLE>> }>, SUCCESS, ARTICLE)
}

/** A post that changes a record. */
export function save<Url extends RestUrl>(url: Url, fields: Fields<Url>): Answered<Url> {
  return watchSave(sendSave(url, fields, sent => send(url, sent, true))) as Answered<Url>
}
