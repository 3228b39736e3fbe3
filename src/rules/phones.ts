/** A mobile number of the mainland. */
export const isMobile = (text: unknown) => /^1[3-9]\d{9}$/.test(String(text ?? ''))
