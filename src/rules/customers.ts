import type { Scope } from '@contract/staff'
import { leadsStore } from './staff'

/** Whose customers somebody sees first: 3 the own ones, 4 all of the store. */
export const belongOf = (is_boss?: Scope) => is_boss !== undefined && leadsStore({ is_boss }) ? 4 : 3
