interface Box { left: number, top: number, width: number, height: number }

export const COLUMNS = 4

/** The place of a point among so many tiles, four to a row; beside them it is the nearest one. */
export function placeAt({ x, y }: { x: number, y: number }, { left, top, width, height }: Box, rows: number, tiles: number) {
  const column = Math.max(0, Math.min(Math.floor((x - left) / width * COLUMNS), COLUMNS - 1))
  const row = Math.floor((y - top) / height * rows)
  return Math.max(0, Math.min(row * COLUMNS + column, tiles - 1))
}

/** Two change places, the others stay where they are. */
export function swapped<Item>(list: Item[], one: number, other: number) {
  return list.map((item, at) => at === one ? list[other] : at === other ? list[one] : item)
}
