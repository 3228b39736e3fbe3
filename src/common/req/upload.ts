import type { ApiEnvelope } from '@contract/envelope'
import { pack, t } from '@/language/pack'
import { settings } from '../settings'
import { forThisLogin, isNewest, loginLapsed, ownShop } from '../login'
import { loginEnded, requestHeaders, SUCCESS } from './network'
import { settled, type Answer } from './answer'

const texts = pack({ tooLarge: t('文件过大', 'The file is too large') })

const CALL = '/api/aliOss/upload'
export const uploadUrl = settings.server + CALL

export function uploadHeaders() {
  return { ...requestHeaders(), 'shop-id': String(ownShop()) }
}

/** Sends one file as a form, to either interface; both answer text that holds an envelope. */
export function sendFile<Data>(call: string, success: number, url: string, filePath: string, name: string, formData: Record<string, string>, header: Record<string, string> = {}) {
  return settled(new Promise<{ data: ApiEnvelope<Data> }>((resolve, reject) => {
    uni.uploadFile({
      url, filePath, name, formData, header,
      success: forThisLogin((response) => {
        // a web server in front of the operator's says so with a page of its own
        if (response.statusCode === 413) return resolve({ data: { code: 413, message: texts.tooLarge, data: undefined as Data } })
        try {
          const data = JSON.parse(response.data)
          const code = Number(data?.code)
          if (code === 401 && isNewest(header['access-id'] ?? formData.access_id)) loginEnded()
          if (code === 404 && formData.access_id && isNewest(formData.access_id)) loginLapsed.value = true
          resolve({ data })
        }
        catch (error) {
          reject(error)
        }
      }, reject),
      fail: reject,
    })
  }), success, call)
}

/** Stores a picked, filmed or recorded file; the answer's `url` is its address. */
export function uploadFile(filePath: string, formData: Record<string, string> = {}): Promise<Answer<{ url: string }>> {
  return sendFile(CALL, SUCCESS, uploadUrl, filePath, 'file', formData, uploadHeaders())
}

/** What belongs to a report of the staff. */
export const uploadReportFile = (filePath: string) => uploadFile(filePath, { module: 'oa_log', type: 'file' })
