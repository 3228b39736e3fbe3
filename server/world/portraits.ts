/*
 * Makes the pictures that customers are marked on, and puts two labels on the first picture for
 * every other customer. The labels become one flat list before they are numbered, so their ids run
 * on across customers.
 */
import type { LabelView } from '../../contract/portraits'
import type { Customer, ServiceItem } from './customers'

/** A picture that every customer is marked on. */
export interface Portrait {
  id: number
  name: string
  url: string
}

export interface PlacedLabel {
  id: number
  customer: number
  portrait: number
  item_id: number
  /** The customer has had it. */
  had: boolean
  view: Omit<LabelView, 'bgColor' | 'value'>
}

export interface Portraits {
  portraits: Portrait[]
  portraitLabels: PlacedLabel[]
}

const PORTRAITS = ['面部', '身体正面', '身体背面']

/** Some customers have a label on either side of the face. */
export function seedPortraits(customers: Customer[], items: ServiceItem[]): Portraits {
  const level = { clientY: 150, boxBtom: -15 }
  // The place in this list also decides `had`, which is true for the first side alone, and which
  // of the merchant's items the label names. So the merchant of a marked customer needs at least
  // two items.
  const sides: PlacedLabel['view'][] = [
    { ...level, clientX: 70, type: 0, lineWidth: 70, rotateNum: 180, boxLeft: -160 },
    { ...level, clientX: 135, type: 1, lineWidth: 65, rotateNum: 0, boxLeft: 33 },
  ]
  return {
    portraits: PORTRAITS.map((name, at) => ({ id: at + 1, name, url: `images/portrait/${at}.svg` })),
    portraitLabels: customers.filter((_, at) => at % 2 === 0).flatMap(({ id: customer, mch_id }) => sides.map((view, at) => ({
      customer, portrait: 1, view, had: at === 0, item_id: items.filter(item => item.mch_id === mch_id)[at].item_id,
    }))).map((label, at) => ({ id: at + 1, ...label })),
  }
}
