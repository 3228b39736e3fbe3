/*
 * Turns what a page prepared into a share through the platform and, after a successful one,
 * reports it to the server for points. shareTo sends links, texts and videos, sendCard a
 * mini-program card; both end in report, except for videos. The sheet is read at the moment of
 * sharing, so a page may fill it in later.
 */
import type { ShareKey } from '@contract/rewards'
import { useReward } from '@/subjects/rewards'
import { toast } from '@/common/feedback'
import { save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'
import { gist, share, shareCard, type SharedContent, type ShareTo } from '@/platform/share'
import { hasWechat } from '@/platform/wechat'

/** What a page wants to share; a mini-program card needs the last three. */
export interface SharePayload {
  type?: SharedContent['type']
  strShareUrl?: string
  strShareTitle?: string
  strShareSummary?: string
  strShareImageUrl?: string
  strShareMediaUrl?: string
  title?: string
  path?: string
  imagePath?: string
}

interface Sheet {
  sharedataTemp?: SharePayload
  shareKey?: ShareKey | ''
}

const TEXT = 1
const VIDEO = 4

function contentOf({ type = 0, strShareUrl, strShareTitle, strShareSummary = '', strShareImageUrl, strShareMediaUrl }: SharePayload): SharedContent {
  // A video carries mediaUrl and no href, and gets a default title when the page gives none.
  if (type === VIDEO) return { type, title: strShareTitle || '视频链接', summary: strShareSummary, mediaUrl: strShareMediaUrl }
  // pages give a text as the title, WeChat takes it from the summary
  const summary = type === TEXT ? strShareSummary || strShareTitle : strShareSummary
  // A text with only the title "Hi" leaves with "Hi" as title and as summary.
  return { type, title: strShareTitle, summary, href: strShareUrl, imageUrl: strShareImageUrl }
}

/** Shares what the page prepared, and tells the server of it where that may earn points. */
export function useSharing(sheet: Sheet, emit: { (event: 'changeBtn', value: 0): void, (event: 'hidePopup'): void }) {
  const { levelPopup, rewarded } = useReward()

  // changeBtn goes out before rewarded is awaited, as that may last until the popup has been seen;
  // hidePopup follows only if it resolves to true. A refused answer sends neither event.
  async function report() {
    // guests earn nothing
    if (!sheet.shareKey || !stored.get('access_id')) return emit('changeBtn', 0)
    const answer = await save('/api/mch/user/userShareAction', { type: sheet.shareKey })
    if (!answer.ok) return
    emit('changeBtn', 0)
    if (await rewarded(answer)) emit('hidePopup')
  }

  const { submit: shareTo } = useSubmit(async (to: ShareTo) => {
    const content = contentOf(sheet.sharedataTemp ?? {})
    if (!gist(content)) {
      toast('分享内容还在准备，请稍候')
      return
    }
    const outcome = await share(to, content)
    if (outcome === 'copied') toast('已复制，快去微信粘贴分享吧')
    // Copied content was not shared yet, so it is not reported.
    if (outcome === 'shared' && content.type !== VIDEO) await report()
  })

  // Does without contentOf and gist: path is the one field checked, title and image may be
  // missing.
  const { submit: sendCard } = useSubmit(async () => {
    const { title, path, imagePath } = sheet.sharedataTemp ?? {}
    if (!hasWechat) toast('小程序卡片请在手机 App 中分享')
    else if (!path) toast('分享内容还在准备，请稍候')
    else if (await shareCard({ title, path, imageUrl: imagePath })) await report()
  })

  return { levelPopup, report, shareTo, sendCard }
}
