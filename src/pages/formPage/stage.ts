/** The window as it was before a keyboard came up. */
export const windowHeight = `${uni.getSystemInfoSync().windowHeight}px`

export const DARK = [{ item: '#101010' }, { item: '#101010' }]
