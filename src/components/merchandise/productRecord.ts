import type { MerchantProduct } from '@contract/merchandise'
import { choicesOf, priced, valuesOf } from '@/rules/sizes'

type Written = Omit<MerchantProduct, 'content'> & { content?: string }

/** A product whose fields and sizes count one by one. What was sold or added since its stock was read changes none of them. */
export function recordOf({ attr_arr, costM, oldM, sellM, stock, ...rest }: Written) {
  const rows = priced(attr_arr, { costM, oldM, sellM, stock })
  return { ...rest, attr_arr: rows.map(({ had, kucun, ...row }) => ({ ...row, kucun: kucun === had ? '' : kucun })) }
}

/**
 * The product as it is sent. Its sizes are those of whoever set what it varies in last; each has by its id what others
 * changed meanwhile. One that others removed, or have made since, is taken from the `products` that know it.
 */
export function productOf({ attr_arr, ...rest }: ReturnType<typeof recordOf>, products: Written[]): Written {
  const known = products.map(recordOf)
  const byValues = new Map([...known.flatMap(product => product.attr_arr), ...attr_arr].map(row => [valuesOf(row).join(), row]))
  const byId = new Map(attr_arr.map(row => [row.id, row]))
  const groups = JSON.stringify(rest.attr_group)
  const ids = new Map(known.filter(({ attr_group }) => JSON.stringify(attr_group) === groups).flatMap(product => product.attr_arr).map(row => [valuesOf(row).join(), row.id]))
  const read = new Map(products.flatMap(product => product.attr_arr).map(({ id, had }) => [id, had]))
  const choices = choicesOf(rest.attr_group)
  // one that varies in nothing has a single size, without values
  const sizes = (choices.length ? choices : [[]]).flatMap((values) => {
    const id = ids.get(values.join())
    return (id ? byId.get(id) : undefined) ?? byValues.get(values.join()) ?? []
  }).map((row, at) => {
    const had = row.id ? read.get(row.id) : undefined
    return { ...row, attr_list: (choices[at] ?? []).map(attr_name => ({ attr_name })), kucun: row.kucun || (had ?? ''), had }
  })
  const [{ cbj, yj, sj, kucun }] = sizes
  return { ...rest, attr_arr: sizes, costM: cbj, oldM: yj, sellM: sj, stock: kucun }
}
