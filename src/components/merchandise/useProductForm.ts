import type { MerchandiseActions, MerchantProduct } from '@contract/merchandise'
import type { Id } from '@contract/envelope'
import { computed, markRaw, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { ownShop } from '@/common/login'
import { onReturn } from '@/common/onReturn'
import { act, commit } from '@/common/req/action'
import { askPage, goBack, openPage } from '@/common/routes'
import { newAttempt, useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { withAddresses } from '@/common/uploads'
import { uploadPro as texts } from '@/language/merchandise'
import { detailHtml, richItems, type RichItem } from '@/rules/productDetail'
import { isAmount, isCount } from '@/rules/products'
import { priced, type Sizes } from '@/rules/sizes'
import { productOf, recordOf } from './productRecord'
import type { Side } from './sides'

type Answered<Name extends keyof MerchandiseActions> = MerchandiseActions[Name]['data']
/** What a product can be given, and how it stood before. */
type Choices = Answered<'mch/upload_merchandise_page'> & Answered<'mch/merchandise_classes'> & { known?: Answered<'mch/merchandise'> }

/** What the page of sizes and colours is given: the sizes as they stand in the form, and as the server has them. It hands back the former. */
export type GivenSizes = Sizes & { saved: Sizes }

const empty = (): MerchantProduct => ({
  proName: '', vstName: '', keyWord: '', proCode: '', chooseClass: [], proBrand: { brand_name: '' }, cover_map: '', showImg: [],
  costM: '', oldM: '', sellM: '', stock: '', stockWarn: '', unit: '', attr_group: [], attr_arr: [],
  freightSet: { id: 0, name: '' }, s_type: [], plugin_list: { active: [] }, distributorsSet: { name: '' }, content: '',
})

/** A product that a merchant writes: a new one, or its own as the server holds it. */
export function useProductForm(side: Side, p_id?: Id) {
  /** Its choices may be hundreds: they are only ever replaced, and not watched one by one. */
  const product = ref(empty())
  /** The detail, once it was edited. */
  const detail = ref<RichItem[]>()
  const attempt = newAttempt()
  let frames_status: number | string = ''
  let edited = ''
  /** What stands in the form stays when the choices are read anew. */
  let begun = false

  const ask = () => act('mch/merchandise', { shop_id: ownShop(), p_id: p_id! })
  /** As the server has it by now. */
  let saved = empty()
  const { filled, saveTouched } = useTouched(async () => recordIn(await ask(), ({ frames_status: _, edited: last, ...own }) => {
    edited = last
    return recordOf(saved = own)
  }), { attr_arr: ({ id }) => id ?? 0 })

  const record = useLoad<Choices>(async () => {
    const shop_id = ownShop()
    const [page, lists, known] = await Promise.all([
      act('mch/upload_merchandise_page', { shop_id }),
      act('mch/merchandise_classes', { shop_id }),
      p_id && !begun ? ask() : undefined,
    ])
    const refused = [lists, known].find(answer => answer && !answer.ok)
    return refused ? { ...page, ...refused, data: undefined! } : { ...page, data: { ...page.data, ...lists.data, known: known?.data } }
  }, ({ known, freight_list, s_type, plugin_list, distributors }) => {
    if (!begun) {
      const { frames_status: status, edited: save, ...own } = known ?? { frames_status: '', edited, ...empty(), s_type, plugin_list, distributorsSet: distributors?.[0] ?? { name: '' } }
      frames_status = status
      edited = save
      product.value = { ...own, attr_arr: markRaw(own.attr_arr) }
      if (known) filled(recordOf(saved = own))
    }
    const standard = freight_list.find(({ is_default }) => Number(is_default) === 1)
    if (!product.value.freightSet.id && standard) product.value.freightSet = { id: standard.id, name: standard.name }
    if (!begun) begin()
    begun = true
  })
  const { data: choices, load } = record
  void load()
  // a template may have been made meanwhile
  onReturn(() => choices.value && !choices.value.freight_list.length && load())

  const setProt = computed(() => product.value.attr_group.filter(({ attr_list }) => attr_list.length).map(({ attr_group_name }) => attr_group_name).join('，'))

  async function _setAttr() {
    const { costM, oldM, sellM, stock, stockWarn, unit, attr_group, attr_arr } = product.value
    if (!p_id && ![costM, oldM, sellM, stock, stockWarn].every(Boolean)) return toast(texts.setAttr)
    const query = { costM, oldM, sellM, stock, stockWarn, unit, pageStatus: p_id ? 1 : 0, ...p_id ? { frames_status } : {} }
    // new sizes follow the first one, which has the form's prices
    const opened = { attr_group, attr_arr: [...priced(attr_arr.slice(0, 1), product.value), ...attr_arr.slice(1)] }
    const set = await askPage<Sizes>(`${side.folder}/setAttr`, query, { ...opened, saved } satisfies GivenSizes)
    if (!set) return
    // another size may be the first one by now
    const [{ cbj, yj, sj, kucun }] = set.attr_arr
    Object.assign(product.value, { ...set, attr_arr: markRaw(set.attr_arr), costM: cbj, oldM: yj, sellM: sj, stock: kucun })
  }

  async function _toGoodDetail() {
    const before = detail.value ?? richItems(product.value.content)
    const written = await askPage<RichItem[]>(`${side.folder}/goodsDetail`, undefined, before)
    // who has only looked at it has changed nothing
    if (written && JSON.stringify(written) !== JSON.stringify(before)) detail.value = written
  }

  function showProFreight(open: () => void) {
    if (choices.value?.freight_list.length) open()
    else openPage(`${side.folder}/freight`)
  }

  /** What is not filled in yet, or not as it has to be. */
  function missing() {
    const { proName, keyWord, chooseClass, proBrand, cover_map, showImg, costM, oldM, sellM, stock, stockWarn, unit, freightSet, plugin_list, attr_arr } = product.value
    const chosen: [unknown, string][] = [
      [proName.trim(), texts.missing.proName],
      [keyWord.trim(), texts.missing.keyWord],
      [chooseClass.length, texts.Product_placeholder[4]],
      [proBrand.brand_name, texts.Product_placeholder[5]],
      [cover_map, texts.missing.cover],
      [showImg.length, texts.missing.pictures],
      [isAmount(costM), texts.wrong + texts.price[0]],
      [isAmount(oldM), texts.wrong + texts.price[1]],
      [isAmount(sellM), texts.wrong + texts.price[2]],
      [isCount(stock), texts.wrong + texts.price[3]],
      [isCount(stockWarn), texts.wrong + texts.price[4]],
      [unit, texts.price_placeholder[5]],
      [attr_arr.length, texts.missing.attributes],
      [freightSet.id, texts.set_placeholder[0]],
      [plugin_list.active.some(({ status }) => status), texts.missing.active],
    ]
    return chosen.find(([there]) => !there)?.[1]
  }

  const { submit: _Check, pending, done } = useSubmit(async (audit: 'yes' | 'no') => {
    const wrong = missing()
    if (wrong) {
      toast(wrong)
      return false
    }
    const { content, ...about } = product.value
    const answer = await busy('', async () => {
      const sound = await withAddresses({ about, detail: detail.value }).catch(tell)
      if (!sound) return undefined
      const written = { ...sound.about, content: sound.detail ? detailHtml(sound.detail) : content }
      const send = (whole: ReturnType<typeof recordOf>) => commit('mch/save_merchandise', {
        shop_id: ownShop(), p_id, attempt, edited, submit: audit === 'yes' ? 1 : 0, product: { ...productOf(whole, [saved, written]), content: sound.detail && whole.content },
      })
      return p_id ? saveTouched(recordOf(written), send) : send(recordOf(written))
    })
    if (answer?.ok) toast(audit === 'yes' ? texts.submitted : texts.saved)
    else if (answer) tell(answer)
    return !!answer?.ok
  }, goBack, 1500)

  const begin = useUnsaved(() => [product.value, detail.value], () => done.value)

  return { product, detail, record, choices, setProt, _setAttr, _toGoodDetail, showProFreight, _Check, pending }
}
