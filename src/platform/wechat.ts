/** A WeChat authorisation code, or nothing when the platform has no WeChat or the person declines. */
export async function wechatCode(): Promise<string | undefined> {
  // #ifdef APP-PLUS
  try {
    const { provider } = await uni.getProvider({ service: 'oauth' })
    if (!(provider as string[]).includes('weixin')) return undefined
    const { code } = await uni.login({ provider: 'weixin', onlyAuthorize: true })
    return code
  }
  catch {
    return undefined
  }
  // #endif
  // #ifndef APP-PLUS
  return undefined
  // #endif
}

/** Whether this build can log in by WeChat at all. */
export const hasWechat = (() => {
  // #ifdef APP-PLUS
  return true
  // #endif
  // #ifndef APP-PLUS
  return false
  // #endif
})()
