import { toast } from '@/common/feedback'
import { settings } from '@/common/settings'
import { pack, t } from '@/language/pack'

/** A page that is shared with a link. */
export interface SharedLink {
  title: string
  summary?: string
  /** The page in the browser build. */
  href: string
  imageUrl?: string
}

/** What a share consists of: a link with its picture, text, a picture, or a video. */
export interface SharedContent extends Partial<SharedLink> {
  type?: 0 | 1 | 2 | 4
  mediaUrl?: string
}

export interface SharedCard {
  title?: string
  /** Page of the mini-program. */
  path?: string
  imageUrl?: string
}

export type ShareTo = 'chat' | 'moments'

/** The part that a share is about; without it there is nothing to share yet. */
export function gist({ type = 0, href, summary, imageUrl, mediaUrl }: SharedContent) {
  return { 0: href, 1: summary, 2: imageUrl, 4: mediaUrl }[type]
}

const texts = pack({ missing: t('这台手机没有安装微信，请安装后再分享', 'WeChat is not installed on this phone. Please install it to share') })

// #ifdef APP-PLUS
/** Whether it went out. Who closes WeChat knows why; where there is none, this says so. */
async function send(message: UniApp.ShareOptions) {
  try {
    await uni.share({ provider: 'weixin', ...message })
    return true
  }
  catch {
    plus.share.getServices((services) => {
      if (services.some(({ id, nativeClient }) => String(id) === 'weixin' && nativeClient === false)) toast(texts.missing)
    })
    return false
  }
}
// #endif

/** Shares to WeChat. A browser copies the gist instead. Says what really happened. */
export async function share(to: ShareTo, content: SharedContent): Promise<'shared' | 'copied' | 'left'> {
  // #ifdef APP-PLUS
  return await send({ scene: to === 'chat' ? 'WXSceneSession' : 'WXSceneTimeline', type: 0, ...content }) ? 'shared' : 'left'
  // #endif
  // #ifndef APP-PLUS
  void to
  // a picture goes with its caption
  const caption = content.type === 2 && content.title
  return await copyText([caption, gist(content)].filter(Boolean).join('\n')) ? 'copied' : 'left'
  // #endif
}

/** Sends a card of the operator's mini-program to a WeChat chat; tells whether it went out. Only a phone can. */
export async function shareCard({ path, ...card }: SharedCard): Promise<boolean> {
  // #ifdef APP-PLUS
  const { id, webUrl, weCom } = settings.miniProgram
  uni.requireNativePlugin('WeCom')?.registerApp?.(weCom)
  return send({ scene: 'WXSceneSession', type: 5, ...card, miniProgram: { id, path, type: 0, webUrl } })
  // #endif
  void [path, card, settings]
  return false
}

/** Hands several pictures of the album to whatever app the person picks. A browser cannot, and says so. */
export function plusShareFun(pictures: string[]) {
  // #ifdef APP-PLUS
  plus.share.sendWithSystem({ type: 'image', pictures }, () => console.info('success'), error => console.info('fail', error))
  return true
  // #endif
  void pictures
  return false
}

export function copyText(data: string): Promise<boolean> {
  return new Promise(resolve => uni.setClipboardData({ data, showToast: false, success: () => resolve(true), fail: () => resolve(false) }))
}
