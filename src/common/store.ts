import { reactive } from 'vue'

/**
 * What pages hand to one another while the app runs. What must outlive the run is in `stored`. The addresses stand
 * in both and are read from that; `data_height`, `frompage` and `address_id` are kept though nothing in this app reads them.
 */
export const store = reactive({
  access_id: '',
  /** When that login began: its token can be renewed. */
  login: '' as number | '',
  data_height: 0,
  url: '',
  h5_url: '',
  endurl: '',
  shop_id: '' as number | string,
  /** Where the level badge was put in this run, for all pages at once. */
  logoBottom: 0,
  /** Tab of the shopper's order list. */
  status: 0,
  /** Kind of the auctions that are listed, and the auction that was tapped last. */
  head_id: 1,
  bindding_num: 0,
  /** The number of whoever is logged in here, and where the shopper was last. */
  user_phone: '',
  /** Their id, where they are staff: it stays when the number changes. */
  user_id: '' as number | '',
  frompage: '',
  /** The rows of the cart that were ordered, joined by ",", until their payment is seen, or the shopper is told that they are gone. */
  cart_ordered: '',
  /** Payments for a membership that may still come, though nobody has heard of them: the attempt, how the membership stood before, and whether the answer is still awaited. */
  unheard: new Set<{ attempt: string, before?: Promise<string | undefined>, hangs: boolean }>(),
  /** Delivery address chosen last, and the person's default one. */
  address_id: '' as number | '',
  address_id_def: '' as number | '',
})
