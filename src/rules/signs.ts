/** One sign, as people count them: a flag, or a face with its colour, is written with several. */
const SIGN = /(?:[\u{1F1E6}-\u{1F1FF}]{2}|.)(?:\u200D.|[\u0300-\u036F\u20E3\uFE0F\u{1F3FB}-\u{1F3FF}\u{E0020}-\u{E007F}])*/gsu

export const signs = (text: string): string[] => text.match(SIGN) ?? []

/** What stands for somebody without a picture: the end of the name. */
export const endOfName = (name: string) => signs(name).slice(-2).join('')
