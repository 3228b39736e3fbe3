import type { ApiEnvelope } from '@contract/envelope'
import { t, pack } from '@/language/pack'

const texts = pack({
  lost: t('网络连接失败，请稍后重试', 'No connection, please try again'),
  refused: t('没有成功，请稍后重试', 'That did not work, please try again'),
})

/** An answer as pages get it: always one, also when the server could not be reached. */
export interface Answer<Data> extends ApiEnvelope<Data> {
  /** It worked; each interface of the server has a code of its own for that. */
  ok: boolean
  /** Nothing came back: no connection, or nobody waits for it any more. */
  lost?: 'connection' | 'aborted'
}

/** An answer that did not work, as far as a person is told about it. */
export type Refused = Pick<Answer<unknown>, 'code' | 'message'>

/** Pages test `ok` alone. What did not work always says why. */
export async function settled<Data>(request: Promise<{ data: ApiEnvelope<Data> }>, success: number): Promise<Answer<Data>> {
  try {
    const { data: body } = await request
    // one old path answers its list without an envelope
    if (Array.isArray(body)) return { code: success, ok: true, message: '', data: body as Data }
    if (!body || typeof body !== 'object' || !('code' in body)) return missing('connection')
    const code = Number(body.code)
    const ok = code === success
    return { ...body, code, ok, message: body.message || (ok ? '' : texts.refused) }
  }
  catch (error) {
    const reason = String((error as { errMsg?: string }).errMsg)
    // a phone calls a lost connection "abort statusCode:-1"
    return missing(/abort$/.test(reason) ? 'aborted' : 'connection')
  }
}

function missing<Data>(lost: 'connection' | 'aborted'): Answer<Data> {
  return { code: -1, ok: false, message: lost === 'connection' ? texts.lost : '', data: undefined as Data, lost }
}
