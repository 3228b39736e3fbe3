import type { MerchantProduct } from '@contract/merchandise'
import { choicesOf, priced, valuesOf } from '@/rules/sizes'

type Written = Omit<MerchantProduct, 'content'> & { content?: string }

/** A product whose fields and sizes count one by one. What was sold or added since its stock was read changes none of them. */
export function recordOf({ attr_arr, costM, oldM, sellM, stock, ...rest }: Written) {
  const rows = priced(attr_arr, { costM, oldM, sellM, stock })
  return { ...rest, attr_arr: rows.map(({ had, kucun, ...row }) => ({ ...row, kucun: kucun === had ? '' : kucun })) }
}

/** The product as it is sent. A size that others removed, or have made since, is taken from the `products` that know it. */
export function productOf({ attr_arr, ...rest }: ReturnType<typeof recordOf>, products: Written[]): Written {
  const rows = new Map([...products.flatMap(product => recordOf(product).attr_arr), ...attr_arr].map(row => [valuesOf(row).join(), row]))
  const read = new Map(products.flatMap(product => product.attr_arr).map(({ id, had }) => [id, had]))
  const choices = choicesOf(rest.attr_group)
  // one that varies in nothing has a single size, without values
  const sizes = (choices.length ? choices : [[]]).flatMap(values => rows.get(values.join()) ?? []).map((row) => {
    const had = row.id ? read.get(row.id) : undefined
    return { ...row, kucun: row.kucun || (had ?? ''), had }
  })
  const [{ cbj, yj, sj, kucun }] = sizes
  return { ...rest, attr_arr: sizes, costM: cbj, oldM: yj, sellM: sj, stock: kucun }
}
