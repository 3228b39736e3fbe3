import type { GoodsCard, MallHome, NearStore } from '@contract/home'
import { computed, ref } from 'vue'
import { usePagedList } from '@/common/lists'
import { act } from '@/common/req/action'
import { stored } from '@/common/storage'
import { position } from '@/platform/location'

/** What the mall home shows: its layout, the goods of the chosen tab, and the stores nearby. */
export function useMallHome() {
  const home = ref<MallHome>()
  const problem = ref('')
  const bottomIndex = ref(0)
  const r_mch = ref<NearStore[]>([])
  /** The position is not known: the stores give way to a notice. */
  const opensetting = ref(false)

  async function _axios() {
    const answer = await act('index/index', { mch_id: stored.get('mch_id') })
    problem.value = answer.code === 200 ? '' : answer.message
    if (answer.code === 200) home.value = answer.data
  }

  const goods = usePagedList<GoodsCard>(async (page) => {
    const tab = home.value?.bottom_list[bottomIndex.value]
    if (!tab) return { rows: [] }
    const answer = await act('index/goods', { id: tab.id, page })
    return answer.code === 200 ? { rows: answer.data.class_pro } : undefined
  }, { size: 20, id: ({ id }) => id })

  const listLeft = computed(() => goods.rows.value.filter((_, at) => at % 2 === 0))
  const listRight = computed(() => goods.rows.value.filter((_, at) => at % 2 === 1))

  function changeBottom(tab: number) {
    bottomIndex.value = tab
    void goods.reload()
  }

  async function nearStores() {
    const here = await position()
    opensetting.value = !here
    if (!here) return
    stored.set('longitude', here.longitude)
    stored.set('latitude', here.latitude)
    const answer = await act('index/near', { longitude: here.longitude, latitude: here.latitude })
    if (answer.code === 200) r_mch.value = answer.data.r_mch
  }

  async function open() {
    await _axios()
    if (!home.value || home.value.is_diy) return
    void goods.reload()
    void nearStores()
  }

  return { home, problem, bottomIndex, r_mch, opensetting, goods, listLeft, listRight, open, _axios, changeBottom, nearStores }
}
