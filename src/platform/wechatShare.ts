import { DorvaneCommon } from '@/common/dorvaneCommon'
import { post } from '@/common/req/network'
import { settings } from '@/common/settings'
import { stored } from '@/common/storage'
import { shareLink } from '@/rules/shareLink'
import { insideWechat } from './wechat'

const jsApiList = ['updateAppMessageShareData' as const, 'updateTimelineShareData' as const]

/** Says what the menu of WeChat's own browser shares of this page: a link, or the page itself with the code of who recommends it. */
export async function config(title: string, linkOrCode: string) {
  // #ifdef H5
  if (!insideWechat()) return
  const signed = await post('/api/wxJssdk/config', {
    jsApiList,
    openTagList: [],
    url: location.href.split('#')[0],
    ip: DorvaneCommon.WX_H5_LOGIN_ACCOUNT_TEST,
  })
  if (!signed.ok) return
  const { default: wx } = await import('weixin-js-sdk')
  const card = {
    title,
    desc: '一起来享受美容之旅吧!',
    link: shareLink(linkOrCode, location.href, String(stored.get('mch_id'))),
    imgUrl: settings.shareLogo,
    success: () => {},
  }
  wx.config({ ...signed.data, jsApiList })
  wx.ready(() => {
    wx.updateAppMessageShareData(card)
    wx.updateTimelineShareData(card)
  })
  // #endif
}
