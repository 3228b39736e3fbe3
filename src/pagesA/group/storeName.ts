import { get } from '@/common/req/network'
import { stored } from '@/common/storage'

/** A visitor looks at the goods of the merchant who sells them; whoever is logged in keeps the own one. */
export async function storeName() {
  if (stored.get('access_id')) return
  const answer = await get('/api/store/getInfo', {})
  if (!answer.ok) return
  stored.set('mch_id', answer.data.mch_id)
  stored.set('recommend_en', answer.data.recommend_en ?? '')
}
