import type { AuctionRow } from '@contract/auctions'
import { onReachBottom } from '@dcloudio/uni-app'
import { usePagedList } from '@/common/lists'
import { act } from '@/common/req/action'
import { store } from '@/common/store'
import { after } from '@/rules/auctions'
import { parseTime } from '@/rules/dates'

/** Kinds of lists, as `store.head_id` names them. */
export const READY = 0
export const RUNNING = 1
export const MY = 2
const TYPES = ['ready', 'running', 'my']

/** An auction with the moment that its time counts to. */
export interface TimedAuction extends AuctionRow { ends: Date }

/** The auctions of the kind that is shown. For pages. */
export function useAuctions() {
  const list = usePagedList<TimedAuction>(async (page) => {
    const answer = await act('auction/index', { type: TYPES[store.head_id], page })
    return answer.ok ? { rows: answer.data.list.map(row => ({ ...row, ends: row.lefttime === undefined ? parseTime(row.endtime) : after(row.lefttime) })) } : answer
  }, { id: ({ id }) => id })

  onReachBottom(list.more)

  return list
}
