import type { AttrGroup, SkuRow } from '@contract/merchandise'
import { computed, markRaw, ref, watch, type Ref } from 'vue'
import { toast } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { pickPictures } from '@/common/picks'
import { act } from '@/common/req/action'
import { sendAhead } from '@/common/uploads'
import { setAttr as texts } from '@/language/merchandise'
import { choicesOf, choiceSign, fullWidth, isAmount, isCount, MOST_CHOICES, type FirstChoice } from '@/rules/products'
import { shopId } from './shopId'
import type { Attributes } from './useProductForm'

/** A value that an attribute can have. */
export interface AttrValueOption {
  value: string
  /** The product comes in it. */
  status: boolean
  /** It was added on this page. */
  isAdd?: boolean
}

/** What a product varies in: names, the values of each, and a row for every choice of them. */
export function useAttributes(first: Ref<FirstChoice>, { attr_group: groups, attr_arr: rows }: Attributes) {
  const { data: offered, problem, load } = useLoad(() => act('mch/attributes', { shop_id: shopId() }))
  void load()

  const attrDataList = ref(new Map<string, AttrValueOption[]>(groups.map(({ attr_group_name, attr_list }) =>
    [attr_group_name, attr_list.map(({ attr_name }) => ({ value: attr_name, status: true }))])))

  /** Chosen values first, as they stood, and then those that are offered. */
  const valuesOf = (name: string) => {
    const own = attrDataList.value.get(name) ?? []
    const others = offered.value?.list.find(({ text }) => text === name)?.values.filter(value => !own.some(one => one.value === value)) ?? []
    return [...own, ...others.map((value): AttrValueOption => ({ value, status: false }))]
  }

  const names = computed(() => [...attrDataList.value.keys()])
  const showAttrName = computed(() => names.value.join('，'))

  const attr_group = computed((): AttrGroup[] => names.value
    .map(name => ({ attr_group_name: name, attr_list: (attrDataList.value.get(name) ?? []).filter(({ status }) => status).map(({ value }) => ({ attr_name: value })) }))
    .filter(({ attr_list }) => attr_list.length))

  /** What was typed for a choice stays while its values come and go. */
  const typed = new Map<string, SkuRow>()
  const signOf = (groups: AttrGroup[], values: string[]) => choiceSign(groups.map(({ attr_group_name }) => attr_group_name), values)
  for (const row of rows) typed.set(signOf(groups, row.attr_list.map(({ attr_name }) => attr_name)), row)

  const attr_arr = ref<SkuRow[]>([])
  let before = groups
  watch([attr_group, first], ([groups, { costM: cbj, oldM: yj, sellM: sj, stock: kucun }]) => {
    for (const row of attr_arr.value) typed.set(signOf(before, row.attr_list.map(({ attr_name }) => attr_name)), row)
    before = groups
    attr_arr.value = choicesOf(groups).map(values => ({
      ...typed.get(signOf(groups, values)) ?? { cbj, yj, sj, kucun, img: '' },
      // there may be hundreds of rows, and these never change
      attr_list: markRaw(values.map(attr_name => ({ attr_name }))),
    }))
  }, { immediate: true, flush: 'sync' })

  function _chooseAttrData(name: string, { value }: AttrValueOption) {
    const values = valuesOf(name).map(one => one.value === value ? { ...one, status: !one.status } : one)
    const others = attr_group.value.filter(({ attr_group_name }) => attr_group_name !== name)
    const count = others.reduce((all, { attr_list }) => all * attr_list.length, values.filter(({ status }) => status).length)
    if (count > MOST_CHOICES) toast(texts.tooMany)
    else attrDataList.value.set(name, values)
  }

  /** The names that count from now on; those that stay keep their values. */
  function setNames(chosen: string[]) {
    attrDataList.value = new Map(chosen.map(name => [name, valuesOf(name)]))
  }

  const deleteAttr = (name: string) => void attrDataList.value.delete(name)

  function attrValOk(text: string) {
    const name = fullWidth(text)
    if (!name) toast(texts.namePlaceholder)
    else if (names.value.includes(name)) toast(texts.known)
    else attrDataList.value.set(name, valuesOf(name))
    return attrDataList.value.has(name)
  }

  function addValueOk(name: string, text: string) {
    const value = fullWidth(text)
    const values = valuesOf(name)
    if (!value) toast(texts.valuePlaceholder)
    else if (values.some(one => one.value === value)) toast(texts.known)
    else {
      attrDataList.value.set(name, [...values, { value, status: false, isAdd: true }])
      _chooseAttrData(name, { value, status: false })
      return true
    }
    return false
  }

  function removeValue(name: string, { value }: AttrValueOption) {
    attrDataList.value.set(name, valuesOf(name).filter(one => one.value !== value))
  }

  async function upImgClick(row: SkuRow) {
    const [file] = await pickPictures(1)
    if (!file) return
    row.img = file
    void sendAhead(file, () => row.img = '')
  }

  /** Why the page cannot be completed yet. */
  function missing() {
    if (!attr_arr.value.length) return texts.noValues
    const whole = attr_arr.value.every(({ cbj, yj, sj, kucun }) => [cbj, yj, sj].every(isAmount) && isCount(kucun))
    return whole ? '' : texts.incomplete
  }

  return {
    offered, problem, load, names, showAttrName, attr_group, attr_arr, valuesOf, setNames, missing,
    _chooseAttrData, deleteAttr, attrValOk, addValueOk, removeValue, upImgClick,
  }
}
