const SIGNS: Record<number, string> = { 1: '+', 2: '-' }

/** An amount that came in or went out; of anything else none is shown. */
export const signed = ({ status }: { status: number }, amount: string) => SIGNS[status] ? SIGNS[status] + amount : ''
