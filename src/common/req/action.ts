import type { ActionApi } from '@contract/action'
import type { ApiEnvelope, More } from '@contract/envelope'
import { forThisLogin, isNewest, loginLapsed, ownShop } from '../login'
import { settings } from '../settings'
import { stored } from '../storage'
import { orUnsure, settled, type Answer } from './answer'
import { sendSave } from './attempts'
import { isReading, watchSave } from './saves'
import { sendFile } from './upload'

type Operation = keyof ActionApi & string
/** What changes a record, and what only reads: the contract says which. */
type Changes = { [Name in Operation]: ActionApi[Name] extends { changes: true } ? Name : never }[Operation]
type Reads = Exclude<Operation, Changes>
type Answered<Name extends Operation> = Promise<Answer<ActionApi[Name]['data']> & More<ActionApi[Name]>>

const SUCCESS = 200

/** These areas name their operation under `m`; all others under `app`. */
const BY_M = ['mch', 'platform_activities', 'auction', 'subtraction', 'seckill', 'pthd_seckill', 'groupbuy', 'pthd_groupbuy', 'getcode']

function asForm(data: object) {
  return Object.fromEntries(Object.entries(data)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => [key, value !== null && typeof value === 'object' ? JSON.stringify(value) : value]))
}

/** The client of the older interface: one address, and a form that names area and operation. */
export const $req = {
  post<Data = unknown>({ data }: { data: object }) {
    return new Promise<ApiEnvelope<Data>>((resolve, reject) => {
      const access_id = stored.get('access_id')
      uni.request({
        url: stored.get('url'),
        method: 'POST',
        header: { 'content-type': 'application/x-www-form-urlencoded' },
        data: asForm({ access_id, ...data }),
        success: forThisLogin((response) => {
          const answer = response.data as ApiEnvelope<Data>
          // what it says then is not the server's answer
          if (typeof answer === 'string' && response.statusCode >= 400) return reject(new Error(`HTTP ${response.statusCode}`))
          if (Number(answer?.code) === 404 && access_id && isNewest(access_id)) loginLapsed.value = true
          resolve(answer)
        }, reject),
        fail: reject,
      })
    })
  },

  upLoad<Data = unknown>(filePath: string, fields: Record<string, string>) {
    return sendFile<Data>(`${fields.action}/${fields.m ?? fields.app}`, SUCCESS, stored.get('url'), filePath, 'file', { access_id: stored.get('access_id'), ...fields })
  },
}

/** Stores a picture through the older interface; the answer's data is its address. */
export function uploadImgs(filePath: string) {
  const query = ['store_type', 'mch_id', 'recommend_en', 'shop_id'].map(name => `&${name}=${stored.get(name as 'mch_id')}`)
  return sendFile<string>('mch/uploadImgs', SUCCESS, `${settings.server}/index.php?store_id=${settings.storeId}${query.join('')}`, filePath, 'image', {
    module: 'app', action: 'mch', m: 'uploadImgs', name: 'file', shop_id: '0', access_id: stored.get('access_id'),
  })
}

/** A store's picture belongs to the merchant. */
export const uploadStorePicture = (filePath: string) => sendFile<string>('mch/uploadImgs', SUCCESS, stored.get('url'), filePath, 'image', {
  access_id: stored.get('access_id'), shop_id: String(ownShop()), module: 'app', action: 'mch', m: 'uploadImgs',
})

function send<Name extends Operation>(name: Name, fields: ActionApi[Name]['fields'], any = false): Answered<Name> {
  const [action, operation] = name.split('/')
  const named = operation && { [BY_M.includes(action) ? 'm' : 'app']: operation }
  const data = { module: 'app', action, ...named, ...fields }
  return settled($req.post<ActionApi[Name]['data']>({ data }).then(body => ({ data: body })), SUCCESS, any ? '' : name) as Answered<Name>
}

/**
 * One operation of the action API that reads, named area/operation. Success is `code` 200.
 * `any`: whoever asks reads any answer, so nothing is loaded to put it right.
 */
export const act = <Name extends Reads>(name: Name, fields: ActionApi[Name]['fields'], any = false) => send(name, fields, any)

/**
 * An operation that changes a record. What a page reads when it is shown waits for its answer. One that was lost says that it may
 * have worked, unless it only belongs to what is read.
 */
export function commit<Name extends Changes>(name: Name, fields: ActionApi[Name]['fields']): Answered<Name> {
  const said = isReading() ? (answer: Answer<unknown>) => answer : orUnsure
  return watchSave(sendSave(name, fields, sent => send(name, sent)).then(said)) as Answered<Name>
}
