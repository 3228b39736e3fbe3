import type { MerchantGoods } from '@contract/merchandise'

/** An amount of money as it is typed: nothing below zero, and two decimals at most. */
export const isAmount = (text: string) => /^\d+(\.\d{1,2})?$/.test(text)
export const isCount = (text: string) => /^\d+$/.test(text)

const REVIEW = 1
const APPROVED = 2
const REFUSED = 3
const OPEN = 4
const ON = 2

export type ProductButton = 'delPro' | 'stock' | 'upPro' | 'downPro' | 'edit' | 'cancelAudit' | 'submitAudit'

/** What can be done with goods on sale. */
export function saleButtons({ status }: Pick<MerchantGoods, 'status'>): ProductButton[] {
  return Number(status) === ON ? ['stock', 'downPro'] : ['delPro', 'stock', 'upPro', 'edit']
}

/** What can be done with goods that the platform looks at. */
export function auditButtons({ mch_status }: Pick<MerchantGoods, 'mch_status'>): ProductButton[] {
  const buttons: Record<number, ProductButton[]> = { [REVIEW]: ['cancelAudit'], [REFUSED]: ['delPro', 'edit'], [OPEN]: ['delPro', 'edit', 'submitAudit'] }
  return buttons[Number(mch_status)] ?? []
}

export type ProductLabel = 'notOn' | 'beenOn' | 'shelves' | 'inReview' | 'approve' | 'failAudit' | 'noAudit'

export function saleLabel({ status }: Pick<MerchantGoods, 'status'>): ProductLabel | undefined {
  return ([undefined, 'notOn', 'beenOn', 'shelves'] as const)[Number(status)]
}

export function auditLabel({ mch_status }: Pick<MerchantGoods, 'mch_status'>): ProductLabel {
  const labels: Record<number, ProductLabel> = { [REVIEW]: 'inReview', [APPROVED]: 'approve', [REFUSED]: 'failAudit' }
  return labels[Number(mch_status)] ?? 'noAudit'
}
