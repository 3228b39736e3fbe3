import type { AttrGroup, SkuBean } from '@contract/goods'

/** The chosen value of each attribute group; empty text while there is none. */
export type Choice = string[]

/** What a shopper has decided on. */
export interface Picked { sku: SkuBean, num: number }

export interface AttrValue {
  attributeValue: string
  /** It can be chosen together with what is chosen in the other groups. */
  enable: boolean
  select: boolean
}

/** Finds a value of each group in a text that joins them by commas. */
function valuesIn(text: string, [group, ...others]: AttrGroup[]): Choice | undefined {
  if (!group) return text ? undefined : []
  for (const { attributeValue } of group.attr) {
    const rest = `${text},`.startsWith(`${attributeValue},`) && valuesIn(text.slice(attributeValue.length + 1), others)
    if (rest) return [attributeValue, ...rest]
  }
}

/** What a SKU has of each group. A value may hold a comma itself, such as "1,000ml". */
export const valuesOf = ({ path }: SkuBean, groups: AttrGroup[]) => valuesIn(path, groups) ?? path.split(',')

/** The choice with another value in one group. */
export function choose(choice: Choice, group: number, value: string): Choice {
  return choice.map((before, at) => at === group ? value : before)
}

/** Every group's values with what can and what has been chosen. */
export function attributes(groups: AttrGroup[], skus: SkuBean[], choice: Choice): { attrName: string, attr: AttrValue[] }[] {
  const sold = skus.filter(({ Stock }) => Stock > 0).map(sku => valuesOf(sku, groups))
  const fits = (choice: Choice) => sold.some(values => choice.every((value, group) => !value || value === values[group]))
  return groups.map(({ attrName, attr }, group) => ({
    attrName,
    attr: attr.map(({ attributeValue }) => ({
      attributeValue,
      select: choice[group] === attributeValue,
      enable: fits(choose(choice, group, attributeValue)),
    })),
  }))
}

/** The one SKU that a full choice names. */
export function chosenSku(skus: SkuBean[], choice: Choice): SkuBean | undefined {
  return choice.every(Boolean) ? skus.find(({ path }) => path === choice.join(',')) : undefined
}

/** Groups with a single value need no tap; a SKU that is given is taken over while it can be bought. */
export function firstChoice(groups: AttrGroup[], skus: SkuBean[], cid?: number): Choice {
  const given = skus.find(sku => sku.cid === cid && sku.Stock > 0)
  if (given) return valuesOf(given, groups)
  return groups.map(({ attr }) => attr.length === 1 ? attr[0].attributeValue : '')
}

export const MOST = 200

/** Whole pieces from 1 to what is in stock, and never more than 200. */
export function quantity(wanted: unknown, stock: number) {
  const whole = Math.floor(Number(wanted))
  return Math.max(1, Math.min(Number.isFinite(whole) ? whole : 1, stock, MOST))
}
