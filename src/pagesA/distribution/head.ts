/** Colours of the header on all pages about distribution. */
export const ORANGE = [{ item: '#FA700E' }, { item: '#FA700E' }]
