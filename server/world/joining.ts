import type { BusinessScope } from '../../contract/registration'

/** A link by which a shop takes people in. */
export interface Invitation {
  key: string
  mch_id: number
  /** Whoever comes by it joins the staff, and does not only shop there. */
  staff?: boolean
  /** Whose link it is, where staff join. */
  made_by?: number
  until: number
  /** Who is bound to the shop by it, or has joined its staff. */
  accepted: { user_id: number }[]
}

/** A store that another system shared; it waits here until its merchant decides about it. */
export interface SharedStore {
  id: number
  name: string
  crm_share: string
  /** 0 until somebody registers by the link. */
  mch_id: number
  created: Date
}

export interface Joining {
  scopes: BusinessScope[]
  invitations: Invitation[]
  sharedStores: SharedStore[]
}

const DAY = 24 * 60 * 60_000

export function seedJoining(now: Date): Joining {
  const scopes = ['美容护肤', '皮肤管理', '美发造型', '美甲美睫', '养生 SPA', '产后修复', '医美咨询', '纹绣']
  return {
    scopes: scopes.map((name, at) => ({ id: at + 1, name })),
    invitations: [
      { key: 'nanzhi-7c41e9', mch_id: 2, until: now.getTime() + 30 * DAY, accepted: [] },
      { key: 'nanzhi-03b5d2', mch_id: 2, until: now.getTime() - DAY, accepted: [] },
    ],
    sharedStores: [
      ...['和风里 · 湖滨店', '和风里 · 城西店'].map(name => ({ name, crm_share: 'hefengli-58a0', mch_id: 0 })),
      ...['南枝 · 湖墅店', '南枝 · 解放路店', '南枝 · 钱江店'].map(name => ({ name, crm_share: 'nanzhi-20f7', mch_id: 2 })),
    ].map((store, at) => ({ ...store, id: at + 1, created: new Date(now.getTime() - DAY) })),
  }
}
