/** States of a slot and of its goods. */
export const OVER = 0
export const OPEN = 1
export const COMING = 2
