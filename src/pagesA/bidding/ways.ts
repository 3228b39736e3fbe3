import type { AuctionRow } from '@contract/auctions'
import { openPage } from '@/common/routes'
import { store } from '@/common/store'
import type { WayIn } from '@/rules/auctions'

/** The pages that an auction leads to. Its id stands in the address, too: a reload empties what pages hand to one another. */
export const WAYS: Record<WayIn['to'], (of: Pick<AuctionRow, 'id' | 'mark' | 'is_buy'>) => void> = {
  detail: ({ id, mark }) => openPage('/pagesA/bidding/bidding_detailed', { bid: JSON.stringify({ bindding_id: id, type: mark }) }),
  result: ({ id, mark }) => openPage('/pagesA/bidding/bidding_detailed_Two', { mark, bindding_id: id }),
  order: ({ id }) => openPage('/pagesA/bidding/bidding_order', { bindding_id: id }),
  orders({ is_buy }) {
    store.status = is_buy === 1 ? 0 : 1
    openPage('/pages/order/myOrder')
  },
}

/** The auction that a page was opened for. */
export function auctionOf({ bid = '', bindding_id }: Record<string, string | undefined> = {}) {
  const [, id] = /"bindding_id":\s*"?(\d+)/.exec(bid) ?? []
  return Number(id ?? bindding_id) || store.bindding_num
}
