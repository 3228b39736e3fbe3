import type { AttrGroup, MerchantGoods, MerchantProduct, SkuRow } from '@contract/merchandise'

/** The values of one choice are joined by commas: one that was typed is written full-width. */
export const fullWidth = (text: string) => text.trim().replace(/,/g, '，')

/** Most choices that one product comes in. */
export const MOST_CHOICES = 500

/** Names a choice by its values, in whatever order its attributes stand. */
export const choiceSign = (names: string[], values: string[]) => values.map((value, at) => JSON.stringify([names[at], value])).sort().join()

/** One value of each group, in all ways. */
export function choicesOf(groups: AttrGroup[]) {
  if (!groups.length) return []
  return groups.reduce<string[][]>((all, { attr_list }) => all.flatMap(values => attr_list.map(({ attr_name }) => [...values, attr_name])), [[]])
}

export type FirstChoice = Pick<MerchantProduct, 'costM' | 'oldM' | 'sellM' | 'stock'>

/** The first choice costs what the form says. So does every other one that has cost the same so far. */
export function followForm(rows: SkuRow[], { costM, oldM, sellM, stock }: FirstChoice): SkuRow[] {
  const [first] = rows
  return rows.map((row, at) => ({
    ...row,
    cbj: row.cbj === first.cbj ? costM : row.cbj,
    yj: row.yj === first.yj ? oldM : row.yj,
    sj: row.sj === first.sj ? sellM : row.sj,
    kucun: at ? row.kucun : stock,
  }))
}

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
