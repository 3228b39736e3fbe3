/** A page that is shared with a link. */
export interface SharedLink {
  title: string
  summary?: string
  /** The page in the browser build. */
  href: string
  imageUrl?: string
}

export type ShareTo = 'chat' | 'moments'

/** Shares a link to WeChat. A browser copies it instead. Says what really happened. */
export async function shareLink(to: ShareTo, { title, summary = '', href, imageUrl = '' }: SharedLink): Promise<'shared' | 'copied' | 'left'> {
  // #ifdef APP-PLUS
  try {
    await uni.share({ provider: 'weixin', scene: to === 'chat' ? 'WXSceneSession' : 'WXSceneTimeline', type: 0, title, summary, href, imageUrl })
    return 'shared'
  }
  catch {
    return 'left'
  }
  // #endif
  // #ifndef APP-PLUS
  void [to, title, summary, imageUrl]
  return await copyText(href) ? 'copied' : 'left'
  // #endif
}

export function copyText(data: string): Promise<boolean> {
  return new Promise(resolve => uni.setClipboardData({ data, showToast: false, success: () => resolve(true), fail: () => resolve(false) }))
}
