import type { FavouriteGoods, FavouriteShop } from '@contract/lists'
import { computed, reactive, ref, watch } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { act, commit } from '@/common/req/action'
import { useSubmit } from '@/common/submits'
import { collection as texts } from '@/language/lists'

/** The favourites of a shopper in two tabs, goods (1) and shops (2), each with ticks of its own. */
export function useFavourites() {
  const collection1 = ref<FavouriteGoods[]>([])
  const collection = ref<FavouriteShop[]>([])

  const record = useLoad(() => act('collection/index', {}), ({ list, mch_list }) => {
    collection1.value = list
    collection.value = mch_list
  }, true)
  const { data, load: _axios } = record

  const navType = ref<1 | 2>(1)
  /** Favourites are ticked to be given up. */
  const statevalue = ref(false)
  const ticks = reactive<Record<1 | 2, number[]>>({ 1: [], 2: [] })
  watch(statevalue, () => Object.assign(ticks, { 1: [], 2: [] }))

  const ids = computed(() => navType.value === 1 ? collection1.value.map(({ p_id }) => p_id) : collection.value.map(({ mch_id }) => mch_id))
  const chosen = computed(() => ids.value.filter(id => ticks[navType.value].includes(id)))
  const selectAll = computed(() => ids.value.length > 0 && chosen.value.length === ids.value.length)

  function _checkedOne(id: number) {
    ticks[navType.value] = chosen.value.includes(id) ? chosen.value.filter(one => one !== id) : [...chosen.value, id]
  }

  function _selectAll() {
    ticks[navType.value] = selectAll.value ? [] : ids.value
  }

  const { submit: _delete, pending } = useSubmit(async () => {
    if (!chosen.value.length) {
      toast(texts.pick, 1000)
      return
    }
    const type = navType.value
    const gone = chosen.value
    const answer = await busy('', () => commit('collection/cancel', { type, ids: gone.join(',') }))
    if (!answer.ok) tell(answer)
    else if (type === 1) collection1.value = collection1.value.filter(({ p_id }) => !gone.includes(p_id))
    else collection.value = collection.value.filter(({ mch_id }) => !gone.includes(mch_id))
    if (!ids.value.length) statevalue.value = false
  })

  return {
    record, data, collection1, collection, navType, statevalue, ids, chosen, selectAll,
    _axios, _checkedOne, _selectAll, _delete, pending,
  }
}
