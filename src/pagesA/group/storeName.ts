import { get } from '@/common/req/network'
import { address } from '@/common/routes'
import { settings } from '@/common/settings'
import { stored } from '@/common/storage'
import { insideWechat } from '@/platform/wechat'
import { config } from '@/platform/wechatShare'
import type { GroupQuery } from './useGroupGoods'

/**
 * A visitor looks at the goods of the merchant who sells them; whoever is logged in keeps the own one.
 * In WeChat's browser the merchant's name stands on what is shared.
 */
export async function storeName({ pro_id, activity_no, platform_activities_id, a_type, user_en = '' }: GroupQuery) {
  const isVisitor = !stored.get('access_id')
  if (!isVisitor && !insideWechat()) return
  const answer = await get('/api/store/getInfo', {})
  if (!answer.ok || !answer.data) return
  const { mch_id, mch_name, recommend_en = '' } = answer.data
  if (isVisitor) {
    stored.set('mch_id', mch_id)
    stored.set('recommend_en', recommend_en)
  }
  const page = `${settings.browserApp}pagesA/group/groupDetailed`
  void config(mch_name, address(page, { pro_id, activity_no, platform_activities_id, a_type, user_en, recommend_en }))
}
