/*
 * Draws a page that lists the world's WeChat users, each as a link back to the app with a code of
 * its own. The codes are stored while the page is drawn, so three users mean three new codes,
 * whichever link is followed.
 */
import { html } from 'hono/html'
import { newToken } from '../secrets'
import type { World } from '../world'

/** In place of WeChat's own authorisation page: whoever is picked goes back to the app with a code. */
export function wechatPage(world: World, back: string, state: string) {
  if (!/^https?:/.test(back)) return undefined

  function returning(identity: string) {
    const code = newToken()
    world.wechatCodes.set(code, identity)
    // Other parameters of the address are kept, while a code or state already in it is replaced.
    const url = new URL(back)
    url.searchParams.set('code', code)
    url.searchParams.set('state', state)
    return url.href
  }

  // The html tag escapes the nicknames put into it, but not the nested html pieces.
  return html`<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>微信授权</title>
<style>
  body { margin: 0; padding: 72px 28px; font: 16px/1.5 system-ui, sans-serif; color: #1d1b19 }
  h1 { margin: 0 0 4px; font-size: 22px }
  p { margin: 0 0 28px; color: #9a958f; font-size: 14px }
  a { display: flex; justify-content: space-between; padding: 18px 0; color: inherit; text-decoration: none; border-bottom: 1px solid #eeebe7 }
  small { color: #9a958f; font-size: 13px; line-height: 24px }
</style>
<h1>以哪个微信登录？</h1>
<p>演示用的授权页，请选择一个微信身份</p>
${world.wechatUsers.map(({ id, nickname }) => {
  const account = world.people.find(({ wechat }) => wechat === id)
  return html`<a href="${returning(id)}">${nickname}<small>${account ? `已绑定 ${account.nickname}` : '尚无账户'}</small></a>`
})}
</html>`
}
