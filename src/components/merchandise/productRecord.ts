import type { MerchantProduct } from '@contract/merchandise'
import { followForm } from '@/rules/products'

type Written = Omit<MerchantProduct, 'content'> & { content?: string }

/** A product whose fields count one by one, but its choices and their prices together. What was sold or added since they were read changes none of them. */
export function recordOf({ attr_group, attr_arr, costM, oldM, sellM, stock, ...rest }: Written) {
  const rows = followForm(attr_arr, { costM, oldM, sellM, stock }).map(({ had, kucun, ...row }) => ({ ...row, kucun: kucun === had ? '' : kucun }))
  return { ...rest, choices: JSON.stringify([attr_group, rows]) }
}

/** The product as it is sent: its choices come from the one that has them so. */
export function productOf({ choices, ...rest }: ReturnType<typeof recordOf>, products: Written[]): Written {
  const from = products.find(product => recordOf(product).choices === choices) ?? products[0]
  return { ...from, ...rest, attr_arr: followForm(from.attr_arr, from) }
}
