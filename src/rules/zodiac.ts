export const ANIMALS = ['鼠', '牛', '虎', '兔', '龙', '蛇', '马', '羊', '猴', '鸡', '狗', '猪']
export const SIGNS = ['摩羯座', '水瓶座', '双鱼座', '白羊座', '金牛座', '双子座', '巨蟹座', '狮子座', '处女座', '天秤座', '天蝎座', '射手座']

/** Day of each month on which the next sign begins. */
const CUT_OFFS = [20, 19, 20, 20, 21, 21, 22, 23, 23, 23, 22, 22]

/** The animal of a calendar year; none before 1900. */
export const getChineseZodiac = (year: number) => ANIMALS[(year - 1900) % 12] ?? ''

export const getZodiacSign = (month: number, day: number) => SIGNS[(month - (day < CUT_OFFS[month - 1] ? 1 : 0)) % 12]
