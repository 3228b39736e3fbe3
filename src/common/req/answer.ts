import type { ApiEnvelope } from '@contract/envelope'
import { t, pack } from '@/language/pack'

const texts = pack({ lost: t('网络连接失败，请稍后重试', 'No connection, please try again') })

/** An answer as pages get it: always one, also when the server could not be reached. */
export interface Answer<Data> extends ApiEnvelope<Data> {
  /** Nothing came back: no connection, or the page was left while it loaded. */
  lost?: 'connection' | 'aborted'
}

/** Pages test `code` alone: what never arrived has a code that no success has. */
export async function settled<Data>(request: Promise<{ data: ApiEnvelope<Data> }>): Promise<Answer<Data>> {
  try {
    const { data: body } = await request
    // one old path answers its list without an envelope
    if (Array.isArray(body)) return { code: 0, message: '', data: body as Data }
    if (body && typeof body === 'object' && 'code' in body) return { ...body, code: Number(body.code) }
    return missing('connection')
  }
  catch (error) {
    const reason = String((error as { errMsg?: string }).errMsg)
    // a phone calls a lost connection "abort statusCode:-1"
    return missing(/abort$/.test(reason) ? 'aborted' : 'connection')
  }
}

function missing<Data>(lost: 'connection' | 'aborted'): Answer<Data> {
  return { code: -1, message: lost === 'connection' ? texts.lost : '', data: undefined as Data, lost }
}
