import { confirmed } from '@/common/feedback'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'

/** Whoever signs contracts has a login of their own for it. */
export const contractUser = () => stored.get('userInfo') || undefined

/** Opens a page for those who have it; others are led to the login. */
export async function openSigned(route: string, query?: { id: number }) {
  if (contractUser()?.token) openPage(route, query)
  else if (await confirmed('请先登录/注册，方可进行下一步操作', { title: '温馨提示', yes: '去登录' })) openPage('/pages/login/login?logout=1')
}

export const SIGN = '/pages/tabbar/sign'
export const DETAILS = '/pages/switchIdentity/contractDetails'
export const REVOKE = '/pages/switchIdentity/revoke'
