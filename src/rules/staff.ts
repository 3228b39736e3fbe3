import type { Scope, Scopes } from '../../contract/staff'

export const SCOPES: Scopes = { staff: 0, boss: 1, manager: 2, leader: 3, patrol: 4, partner: 5 }

interface Editor { id: number, is_boss: Scope }

/** Staff and team leaders see to their own work; everybody else looks after the whole store. */
export const leadsStore = ({ is_boss }: Pick<Editor, 'is_boss'>) => is_boss !== SCOPES.staff && is_boss !== SCOPES.leader

/** Who keeps the staff accounts: the boss, store managers, and whoever has the right. */
export const keepsStaff = ({ is_boss }: Pick<Editor, 'is_boss'>, hasRight?: boolean) => is_boss === SCOPES.boss || is_boss === SCOPES.manager || !!hasRight

/** Who looks after the merchant's money. */
export const keepsFunds = ({ is_boss }: Pick<Editor, 'is_boss'>) => is_boss === SCOPES.boss || is_boss === SCOPES.partner

/** From those who see their own work to the boss, who sees everything. */
const RANKS: Record<Scope, number> = {
  [SCOPES.staff]: 0, [SCOPES.leader]: 1, [SCOPES.manager]: 2, [SCOPES.patrol]: 3, [SCOPES.partner]: 4, [SCOPES.boss]: 5,
}

/** Whoever keeps the staff changes those who stand below them, and gives only scopes from there; with the right alone one stands where a store manager does. */
export function outranks({ is_boss }: Pick<Editor, 'is_boss'>, keeps: boolean, scope: Scope) {
  if (is_boss === SCOPES.boss) return true
  return keeps && Math.max(RANKS[is_boss], RANKS[SCOPES.manager]) > RANKS[scope]
}

/**
 * What somebody may change of a staff account beside its profile. Nobody changes their own role or scope, and a boss
 * stays one, with every right; a store manager who moved would look into another store.
 */
export function changeable(editor: Editor, keeps: boolean, account: { user_id: number, identity: Scope }) {
  const isBoss = editor.is_boss === SCOPES.boss
  const place = editor.id !== account.user_id && account.identity !== SCOPES.boss && outranks(editor, keeps, account.identity)
  return {
    place,
    store: place || isBoss,
    rights: isBoss && account.identity !== SCOPES.boss,
    scopes: Object.values(SCOPES).filter(scope => scope !== SCOPES.boss && outranks(editor, keeps, scope)),
  }
}
