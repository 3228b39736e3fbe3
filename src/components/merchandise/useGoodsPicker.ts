/*
 * Lets a merchant filter the platform's goods, choose some and add them to the shop. The filter's
 * choices feed each request of the paged list, and a change made through choose or pick empties
 * chosen and reloads the rows. add sends the chosen ids, but only once useFreightNeeded has found
 * a freight template, and then moves on to the shop's products.
 */
import type { PlatformGoods } from '@contract/productActivities'
import { onLoad } from '@dcloudio/uni-app'
import { computed, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { isLogin, tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { offered, useFilter, useLoad } from '@/common/loads'
import { ownShop } from '@/common/login'
import { act, commit } from '@/common/req/action'
import { openPage, replacePage } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { choose_shopping as texts } from '@/language/freight'
import type { Side } from './sides'
import { useFreightNeeded } from './useFreightNeeded'

interface Choices { product_class_id: number, product_class_id1: number, brand_id: string, proName: string }

/** Goods of the platform that the shop does not sell yet, by class, brand and name, and those that are chosen. */
export function useGoodsPicker(side: Side) {
  const hasFreight = useFreightNeeded(side)
  const chosen = ref<number[]>([])

  const { choices, follow } = useFilter<Choices>({ product_class_id: 0, product_class_id1: 0, brand_id: '', proName: '' })
  const list = usePagedList<PlatformGoods>(async (page) => {
    const { product_class_id, product_class_id1, brand_id, proName } = choices.value
    // The subclass wins over the class: class 3 with subclass 31 asks for 31, class 3 alone for 3,
    // and neither for 0.
    const answer = await act('mch/platform_merchandise', { shop_id: ownShop(), page, cid: product_class_id1 || product_class_id, brand: brand_id, name: proName })
    return answer.ok ? { rows: answer.data.list } : answer
  }, { id: ({ id }) => id })
  const reload = follow(() => list.reload({ keep: true }))

  /** What is chosen is what can be seen. */
  function choose(change: Partial<Choices>) {
    // Emptied before the reload, or add could send ids from rows that the new filter no longer
    // shows.
    chosen.value = []
    void reload(change)
  }

  const lists = useLoad(() => act('mch/merchandise_classes', { shop_id: ownShop() }))
  onLoad(() => isLogin(() => void Promise.all([lists.load(), reload()])))

  /** What one menu offers, all of it first. */
  const menu = (key: keyof Choices, title: string, options: { value: string | number, label: string }[]) => {
    const value: string | number = choices.value[key]
    // The options for everything have the value 0 or '', which is falsy, so the menu then shows
    // its own title instead of their label.
    return { key, name: title, title: options.find(option => option.value && option.value === value)?.label ?? title, value, options }
  }
  const menus = computed(() => {
    const { classes = [], brands = [] } = lists.data.value ?? {}
    // Classes form a tree through sid: below(0) gives the top ones and below(3) those whose sid is
    // 3, both with the entry for everything in front. Until the lists have come, that entry is all
    // there is.
    const below = (above: number) => [{ value: 0, label: texts.all }, ...classes.filter(({ sid }) => sid === above).map(({ cid, pname }) => ({ value: cid, label: pname }))]
    const { product_class_id } = choices.value
    return [
      menu('product_class_id', texts.classify, below(0)),
      menu('product_class_id1', texts.subclass, product_class_id ? below(product_class_id) : below(0).slice(0, 1)),
      menu('brand_id', texts.brand, [{ value: '', label: texts.all }, ...brands.map(name => ({ value: name, label: name }))]),
    ]
  })

  function pick(key: keyof Choices, value: string | number) {
    // Another class drops the subclass. Going from class 3 with subclass 31 to class 5 would
    // otherwise still ask for 31, as the subclass wins in the request.
    choose(key === 'product_class_id' ? { product_class_id: Number(value), product_class_id1: 0 } : { [key]: value })
  }

  // every is true for an empty list, so without the check of the length an empty page would show
  // as fully chosen.
  const all = computed(() => list.rows.value.length > 0 && list.rows.value.every(({ id }) => chosen.value.includes(id)))
  // Takes in the rows loaded so far. When more rows arrive, all turns false again, and the next
  // tap chooses those as well.
  const _selectAll = () => chosen.value = all.value ? [] : list.rows.value.map(({ id }) => id)
  const _checkedOne = (id: number) => chosen.value = chosen.value.includes(id) ? chosen.value.filter(one => one !== id) : [...chosen.value, id]
  const toGoods = (p_id: number) => openPage(`${side.folder}/uploadPro`, { pageStatus: 'seePro', p_id })

  const { submit: add, pending } = useSubmit(async () => {
    if (!chosen.value.length) {
      toast(texts.pleaseChoose)
      return false
    }
    if (!await hasFreight()) return false
    // The ids go as one text, so 4 and 9 are sent as "4,9".
    const answer = await busy('', () => commit('mch/choose_merchandise', { shop_id: ownShop(), ids: chosen.value.join() }))
    if (answer.ok) toast(texts.addSuc)
    else tell(answer)
    return answer.ok
  }, () => replacePage(`${side.folder}/myPro`), 1500)

  return { list, choices, choose, menus, opens: () => offered(lists), pick, chosen, all, _selectAll, _checkedOne, toGoods, add, pending }
}
