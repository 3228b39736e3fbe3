/** What WeChat's own browser asks for before a page may say how it is shared. */
export interface PageSignature {
  appId: string
  timestamp: number
  nonceStr: string
  signature: string
}

export interface SharingApi {
  '/api/wxJssdk/config': { fields: { jsApiList: string[], openTagList: string[], url: string, ip: string }, data: PageSignature }
}
