/*
 * Loads the merchant's services by category and offers the changes to them: deleting a service,
 * and adding, changing or deleting a category. The first group of the answer holds the services
 * without a category and is split off from the rest. These changes end in `changed`, which reports
 * a failure or loads everything again, so the lists follow the server and are not patched here.
 */
import type { ServiceCategory, ServiceProduct } from '@contract/services'
import { computed, ref } from 'vue'
import { useServices } from '@/subjects/services'
import { busy, confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import type { Answer } from '@/common/req/answer'
import { post, save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { recordIn, useTouched } from '@/common/touched'

/**
 * The shape in which a category is saved, used for the opened one and the fresh read alike so that
 * the two can be compared.
 */
const writtenOf = ({ item_name: name, product_arr }: ServiceCategory) => ({ name, product_ids: product_arr.map(({ product_id }) => product_id) })

/** The merchant's services, sorted into categories, and what changes them. */
export function useCatalogue() {
  /** Here it holds the services in no category, where new ones begin. */
  const { serviceList, addService } = useServices()
  /** What a new category can take up: the same as last loaded. */
  const selectList = ref<ServiceProduct[]>([])

  const ask = (forSave = false) => post('/api/mch/mchStore/getServiceProductItemList', { mch_id: stored.get('mch_id') }, forSave)
  const record = useLoad(() => ask(), ([none]) => {
    serviceList.value = none?.product_arr ?? []
    selectList.value = serviceList.value
  }, true)
  // An answer of [none, A, B] gives [A, B]; before the first load this is undefined, not an empty
  // list.
  const categories = computed(() => record.data.value?.slice(1))

  /** The category whose form is open. */
  const edited = ref<ServiceCategory>()
  // The fresh read finds its category through `edited`, so `edit` must have run before
  // `saveProduct` is called with an `item_id`.
  const { filled, saveTouched } = useTouched(
    async () => recordIn(await ask(true), all => all.filter(({ item_id }) => item_id === edited.value?.item_id).map(writtenOf)[0]),
    { product_ids: id => id },
  )

  function edit(category: ServiceCategory) {
    // The copy is shallow: a new name stays out of the loaded list, but `product_arr` is still the
    // same array.
    edited.value = { ...category }
    filled(writtenOf(category))
  }

  async function changed(answer: Answer<unknown>, done = '') {
    if (!answer.ok) {
      tell(answer)
      return false
    }
    if (done) uni.showToast({ title: done, icon: 'success' })
    // Awaited, so the lists are renewed before the caller learns of the success.
    await record.load()
    return true
  }

  async function closeService({ product_id }: ServiceProduct) {
    if (await confirmed('是否删除该服务标签')) await changed(await busy('', () => save('/api/mch/user/delServiceProductTag', { product_id })), '删除成功')
  }

  /** Without an `item_id` it is a new category. */
  async function saveProduct(name: string, product_ids: number[], item_id?: number) {
    return changed(await busy('', () => item_id
      ? saveTouched({ name, product_ids }, whole => save('/api/mch/mchStore/setServiceProductItem', { ...whole, item_id }))
      : save('/api/mch/mchStore/addServiceProductItem', { name, product_ids })))
  }

  async function delServiceProductItem({ item_id }: ServiceCategory) {
    // Declining gives false without a request, the same result as a failed delete.
    return await confirmed('是否删除该品项') && changed(await busy('', () => save('/api/mch/mchStore/delServiceProductItem', { item_id })), '删除成功')
  }

  return { serviceList, selectList, categories, edited, edit, record, addService, closeService, saveProduct, delServiceProductItem }
}
