/** The heads of the mall and the merchant, for `bgColor`: one colour from left to right. */
export const ORANGE = [{ item: '#FA700E' }, { item: '#FA700E' }]
