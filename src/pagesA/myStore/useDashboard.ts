import { computed, ref } from 'vue'
import { busy } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { act } from '@/common/req/action'
import { get } from '@/common/req/network'
import { stored } from '@/common/storage'
import { store } from '@/common/store'

const [OWN, PLATFORM] = [1, 2]

/** The merchant's shop, and who is looking at it. What the other pages of the back office read of both is kept on the device. */
export function useDashboard() {
  const setup = ref({ up1: false, up2: false })

  const shop = useLoad(() => busy('加载中...', () => act('mch/index', {})), ({ mch_data }) => {
    const sells = (what: number) => !!mch_data?.commodity_setup?.some(code => Number(code) === what)
    setup.value = { up1: sells(PLATFORM), up2: sells(OWN) }
    stored.set('_up1', setup.value.up1)
    stored.set('_up2', setup.value.up2)
    // a shopper has none yet
    if (!mch_data?.shop_id) return
    stored.set('shop_id', mch_data.shop_id)
    store.shop_id = mch_data.shop_id
  }, true)

  const { data: person, problem: unknown, load: loadPerson } = useLoad(() => get('/api/mchEmployee/info', {}), ({ is_boss }) => is_boss !== undefined && stored.set('is_boss', is_boss), true)
  const before = stored.get('is_boss')
  /** 0: plain staff; unknown until the server has said so once. */
  const is_boss = computed(() => person.value?.is_boss ?? (before === '' ? person.value && 0 : before))

  /** The shop stands when it is settled, too, who is looking at it. */
  const record = { ...shop, data: computed(() => is_boss.value === undefined && !unknown.value ? undefined : shop.data.value) }
  const load = () => Promise.all([shop.load(), loadPerson()])

  return { is_boss, unknown, setup, record, load }
}
