/** Whose customers somebody sees first: 3 the own ones, 4 all of the store. */
export function belongOf(is_boss?: number) {
  return [1, 2, 4, 5].includes(Number(is_boss)) ? 4 : 3
}
