import type { AfterSaleDetail, AfterSaleRecord, AllowedRequests } from '@contract/afterSale'

export type RequestControl = 'details' | 'cancelAudit' | 'service' | 'receipt' | 'send' | 'couriers'

/** What is asked for, by the code that `re_type` holds. */
export const RETURN = 1
export const REFUND = 2
export const EXCHANGE = 3

/** How far a request is, by the code that `r_type` holds. */
export const ASKED = 0
export const AGREED = 1
export const RETURN_REFUSED = 2
export const SENT_BACK = 3
export const REFUNDED = 4
export const REJECTED = 5
export const REFUND_REFUSED = 8
export const RETURNED_REFUNDED = 9
export const GIVEN_BACK = 10
export const REPLACED = 11
export const EXCHANGED = 12

const NEVER: Record<string, number[]> = { MS: [REFUND, RETURN], FX: [REFUND, RETURN], PM: [RETURN] }

/** What a shopper can ask for: what the server allows, as far as there is such a thing for this kind of order. */
export function requestKinds({ refund_only_status, return_refund_status, exchange_goods_status, orderType }: AllowedRequests) {
  const allowed: [kind: number, on: boolean][] = [[REFUND, refund_only_status], [RETURN, return_refund_status], [EXCHANGE, exchange_goods_status]]
  return allowed.filter(([kind, on]) => on && !NEVER[orderType]?.includes(kind)).map(([kind]) => kind)
}

type State = Pick<AfterSaleRecord, 're_type' | 'r_type'>

/** What a shopper can do with a request. */
export function requestControls(state: State): RequestControl[] {
  const [kind, progress] = [Number(state.re_type), Number(state.r_type)]
  const goesBack = kind === RETURN || kind === EXCHANGE
  const controls: [RequestControl, boolean][] = [
    ['details', true],
    ['cancelAudit', progress === ASKED],
    ['service', progress === REJECTED && kind === EXCHANGE],
    ['receipt', progress === REPLACED],
    ['send', goesBack && progress === AGREED],
    ['couriers', goesBack && (progress === SENT_BACK || progress === REPLACED)],
  ]
  return controls.filter(([, on]) => on).map(([name]) => name)
}

/** Place of the kind's text: return, refund, exchange that is over, exchange. */
export function requestKind(state: State) {
  const kind = Number(state.re_type)
  if (kind === RETURN) return 0
  if (kind === REFUND) return 1
  return Number(state.r_type) === EXCHANGED ? 2 : 3
}

/** Places of the title and of the explanation in the detail's texts; 7 introduces the shop's reason. */
export function requestProgress({ type, r_content }: Pick<AfterSaleDetail['info'], 'type' | 'r_content'>, receiving: string[]): [title?: number, explanation?: number] {
  const received = receiving.includes(r_content)
  switch (type) {
    case '0': return [0, 0]
    case '1': return [1, 1]
    case '2': return [2, 7]
    case '3': return [1, 2]
    case '4':
    case '9': return [4, 3]
    case '5': return [3, 7]
    case '8': return received ? [5, 6] : [2, 7]
    case '10': return received ? [3] : [3, 7]
    case '11': return [5, 4]
    case '12': return [4, 5]
    default: return []
  }
}
