/*
 * Maps the bargain requests onto the bargaining rules and the general ordering. Starting, helping
 * and looking at progress go straight to the rules, while settlement and placing first turn the
 * order number into a product and an offer.
 */
import type { BargainsActions } from '../../contract/bargains'
import { open, pageOf, type Answers } from '../answers'
import { bargainProgress, bargainPurchase, helpBargain, offeredBargains, ownBargains, startBargain } from '../rules/bargains'
import { place, settlement } from '../rules/ordering'

export const bargains: Answers<BargainsActions> = {
  'bargain/index': open(({ page }, session) => ({
    list: pageOf(offeredBargains(session), page, 10),
    brHeadImg: session.picture('images/banner/7.svg'),
  })),
  'bargain/mine': ({ page }, session) => ({ list: pageOf(ownBargains(session), page, 10) }),
  'bargain/start': ({ bargain_id }, session) => startBargain(session, bargain_id),
  'bargain/detail': open(({ order_no }, session) => bargainProgress(session, order_no)),
  'bargain/help': ({ order_no }, session) => helpBargain(session, order_no),

  'bargain/settlement': ({ order_no, ...choices }, session) => {
    // Only the product joins the choices; the price travels separately as the offer, so nothing
    // the request sends can set it.
    const { product, offer } = bargainPurchase(session, order_no)
    return settlement(session, { ...choices, product }, () => offer)
  },
  'bargain/place': ({ order_no, ...fields }, session) => {
    // Looked up afresh, so a bargain that can no longer be ordered is refused here even after a
    // settlement.
    const { product, offer } = bargainPurchase(session, order_no)
    return place(session, { ...fields, product }, () => offer)
  },
}
