/** Money on its way into a wallet. */
export interface Recharge { id: number, sNo: string, attempt: string, user_id: number, money: number, created: Date, paid?: Date }

export interface Recharges { recharges: Recharge[] }
