import type { FavouriteGoods, FavouriteShop } from '@contract/lists'
import { computed, reactive, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { act } from '@/common/req/action'
import { useSubmit } from '@/common/submits'
import { collection as texts } from '@/language/lists'

/** The favourites of a shopper in two tabs, goods (1) and shops (2), each with ticks of its own. */
export function useFavourites() {
  const loadFlag = ref(false)
  const problem = ref('')
  const collection1 = ref<FavouriteGoods[]>([])
  const collection = ref<FavouriteShop[]>([])
  const mch_status = ref(false)
  const is_grade = ref(false)

  const navType = ref<1 | 2>(1)
  /** Favourites are ticked to be given up. */
  const statevalue = ref(false)
  const ticks = reactive<Record<1 | 2, number[]>>({ 1: [], 2: [] })

  async function _axios() {
    const answer = await act('collection/index', {})
    problem.value = answer.code === 200 ? '' : answer.message
    if (answer.code !== 200) {
      if (loadFlag.value || answer.code === 404) tell(answer)
      return
    }
    collection1.value = answer.data.list
    collection.value = answer.data.mch_list
    mch_status.value = answer.data.mch_status === 1
    is_grade.value = answer.data.is_grade
    loadFlag.value = true
  }

  const ids = computed(() => navType.value === 1 ? collection1.value.map(({ p_id }) => p_id) : collection.value.map(({ mch_id }) => mch_id))
  const chosen = computed(() => ids.value.filter(id => ticks[navType.value].includes(id)))
  const selectAll = computed(() => ids.value.length > 0 && chosen.value.length === ids.value.length)

  function _checkedOne(id: number) {
    ticks[navType.value] = chosen.value.includes(id) ? chosen.value.filter(one => one !== id) : [...chosen.value, id]
  }

  function _selectAll() {
    ticks[navType.value] = selectAll.value ? [] : ids.value
  }

  const { submit: _delete } = useSubmit(async () => {
    if (!chosen.value.length) {
      toast(texts.pick, 1000)
      return false
    }
    const answer = await busy('', () => act('collection/cancel', { type: navType.value, ids: chosen.value.join(',') }))
    if (answer.code === 200) await _axios()
    else tell(answer)
    if (!ids.value.length) statevalue.value = false
    return false
  })

  return {
    loadFlag, problem, collection1, collection, mch_status, is_grade, navType, statevalue, ids, chosen, selectAll,
    _axios, _checkedOne, _selectAll, _delete,
  }
}
