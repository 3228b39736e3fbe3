import type { CheckoutChoices } from '@contract/checkout'

type Chosen = Pick<CheckoutChoices, 'address_id' | 'shop_address_id'>

/**
 * What was chosen for an order on the pages that it has opened. Several orders can be under way, one over the other: each is
 * known by when its page was opened. The addresses of these pages name it, too, so that a browser may load them anew.
 */
const chosen: Record<string, Chosen> = {}

export const chosenFor = (opened: CheckoutChoices['opened'] = 0): Chosen => chosen[opened] ?? {}

export function chooseFor(opened: string, choice: Chosen) {
  chosen[opened] = { ...chosen[opened], ...choice }
}
