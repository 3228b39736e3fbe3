import type { ApiEnvelope } from '@contract/envelope'
import { t, pack } from '@/language/pack'
import { isUnasked } from '../feedback'
import { promised } from './promised'

const texts = pack({
  lost: t('网络连接失败，请稍后重试', 'No connection, please try again'),
  nonsense: t('服务器的回答不完整，请刷新后再试', 'The server\'s answer was incomplete. Please refresh and try again'),
  refused: t('没有成功，请稍后重试', 'That did not work, please try again'),
  unsure: t('网络连接失败，可能已经成功，请先查看再重试', 'No connection, but it may have worked. Please look before you try again'),
})

/** An answer as pages get it: always one, also when the server could not be reached. */
export interface Answer<Data> extends ApiEnvelope<Data> {
  /** It worked; each interface of the server has a code of its own for that. */
  ok: boolean
  /** Nothing came back: no connection, or nobody waits for it any more. */
  lost?: 'connection' | 'aborted'
  /** Words came in place of a record: no empty answer, and no page of whoever stands in the way. */
  plain?: boolean
  /** Nothing at all came in place of what was asked for. Where these are rows it worked, and there are none. */
  empty?: boolean
  /** The server has nothing at that address. */
  unknown?: boolean
  /** Nobody has tapped for it (`isUnasked`). */
  unasked?: boolean
  /** What was asked for, where the answer did not work. */
  call?: string
}

/** An answer that did not work, as far as a person is told about it. */
export type Refused = Pick<Answer<unknown>, 'code' | 'message' | 'unasked' | 'empty'>

/** Pages test `ok` alone. What did not work always says why; what did holds what the contract promises. */
export async function settled<Data>(request: Promise<{ data: ApiEnvelope<Data>, statusCode?: number }>, success: number, call = ''): Promise<Answer<Data>> {
  const unasked = isUnasked() || undefined
  // on its way while the server answers
  const mending = call && promised(call)
  try {
    const { data, statusCode } = await request
    const unknown = statusCode === 404
    // one old path answers its list without an envelope
    const body = Array.isArray(data) ? { code: success, message: '', data: data as Data } : data
    if (typeof body === 'string') return { ...missing<Data>('connection'), plain: /^\s*[^\s<]/.test(body), unknown }
    if (!body || typeof body !== 'object') return missing('connection')
    // an area says it with what it brings alone
    const { code: said = (body.data as ApiEnvelope | null)?.code } = body
    if (said === undefined) return { ...missing<Data>('connection'), unknown }
    const code = Number(said)
    const answer: Answer<Data> = { ...body, unasked, code, ok: code === success, message: typeof body.message === 'string' ? body.message : '' }
    const mend = await mending
    if (mend && !mend(call, answer)) return { ...missing('connection', texts.nonsense), empty: answer.empty }
    return answer.ok ? answer : { ...answer, message: answer.message || texts.refused, unknown, call }
  }
  catch (error) {
    const reason = String((error as { errMsg?: string }).errMsg)
    // a phone calls a lost connection "abort statusCode:-1"
    return missing(/abort$/.test(reason) ? 'aborted' : 'connection')
  }
}

function missing<Data>(lost: 'connection' | 'aborted', message = lost === 'connection' ? texts.lost : ''): Answer<Data> {
  return { code: -1, ok: false, message, data: undefined as Data, lost }
}

/** For what is saved back whole, or what a form begins with or chooses from: nothing at all does not say that there is none. */
export const certain = <Data>(answer: Answer<Data>) => answer.ok && answer.empty ? missing<Data>('connection', texts.nonsense) : answer

/** When a save gets no answer, nobody knows whether it was done. */
export function orUnsure<One extends Pick<Answer<unknown>, 'lost' | 'message'>>(answer: One): One {
  return answer.lost === 'connection' ? { ...answer, message: texts.unsure } : answer
}
