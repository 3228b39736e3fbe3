/** Viewing scopes, by the code that `is_boss` and `identity` hold. */
export const SCOPES = { staff: 0, boss: 1, manager: 2, leader: 3, patrol: 4, partner: 5 } as const

interface Editor { id: number, is_boss: number }

/** Who keeps the staff accounts: the boss, store managers, and whoever has the right. */
export const keepsStaff = ({ is_boss }: Pick<Editor, 'is_boss'>, hasRight?: boolean) => is_boss === SCOPES.boss || is_boss === SCOPES.manager || !!hasRight

/**
 * What somebody may change of a staff account beside its profile. Nobody changes their own role or scope, and a boss
 * stays one; a store manager who moved would look into another store.
 */
export function changeable(editor: Editor, keeps: boolean, account: { user_id: number, identity: number }) {
  const place = keeps && editor.id !== account.user_id && account.identity !== SCOPES.boss
  return { place, store: place || editor.is_boss === SCOPES.boss }
}
