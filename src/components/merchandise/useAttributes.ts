import type { AttrGroup, SkuRow } from '@contract/merchandise'
import { computed, markRaw, ref, watch, type Ref } from 'vue'
import { toast } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { ownShop } from '@/common/login'
import { pickPictures } from '@/common/picks'
import { act } from '@/common/req/action'
import { sendAhead } from '@/common/uploads'
import { setAttr as texts } from '@/language/merchandise'
import { fullWidth, keepSizes, MOST_SIZES, type FirstSize, type Sizes } from '@/rules/sizes'
import type { GivenSizes } from './useProductForm'

/** A value that an attribute can have. */
export interface AttrValueOption {
  value: string
  /** The product comes in it. */
  status: boolean
  /** It was added on this page. */
  isAdd?: boolean
}

/** What a product varies in: names, the values of each, and a row for every choice of them. */
export function useAttributes(form: Ref<FirstSize>, { saved, ...opened }: GivenSizes) {
  const { data: offered, problem, load } = useLoad(() => act('mch/attributes', { shop_id: ownShop() }))
  void load()

  const attrDataList = ref(new Map<string, AttrValueOption[]>(opened.attr_group.map(({ attr_group_name, attr_list }) =>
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

  const resize = keepSizes(saved, opened)
  const attr_arr = ref<SkuRow[]>([])
  watch(attr_group, (groups) => {
    // there may be hundreds of rows, and their values never change
    attr_arr.value = resize(groups, attr_arr.value).map(row => ({ ...row, attr_list: markRaw(row.attr_list) }))
  }, { immediate: true, flush: 'sync' })

  /** What stands in the product's form is that of the first size; a new one in its place has it from there. */
  const first = computed(() => {
    const { costM, oldM, sellM, stock } = form.value
    const { cbj, yj, sj, kucun } = attr_arr.value[0] ?? {}
    return { cbj: cbj || costM, yj: yj || oldM, sj: sj || sellM, kucun: kucun || stock }
  })

  function _chooseAttrData(name: string, { value }: AttrValueOption) {
    const values = valuesOf(name).map(one => one.value === value ? { ...one, status: !one.status } : one)
    const others = attr_group.value.filter(({ attr_group_name }) => attr_group_name !== name)
    const count = others.reduce((all, { attr_list }) => all * attr_list.length, values.filter(({ status }) => status).length)
    if (count > MOST_SIZES) toast(texts.tooMany)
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
    void sendAhead(file, () => {
      for (const row of attr_arr.value) if (row.img === file) row.img = ''
    })
  }

  /** The page's result; the first size as it stands in the form from now on. */
  const sizes = (): Sizes => JSON.parse(JSON.stringify({
    attr_group: attr_group.value, attr_arr: attr_arr.value.map((row, at) => at ? row : { ...row, ...first.value }),
  })) as Sizes

  return {
    offered, problem, load, names, showAttrName, attr_group, attr_arr, first, valuesOf, setNames, sizes,
    _chooseAttrData, deleteAttr, attrValOk, addValueOk, removeValue, upImgClick,
  }
}
