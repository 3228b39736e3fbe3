/** Positions are written "longitude,latitude". */
export interface Point { longitude: number, latitude: number }

/** Side of one square of a map, in px. */
export const SQUARE = 256

export function pointOf(text: string): Point | undefined {
  const [longitude, latitude] = text.split(',').map(part => part.trim() === '' ? NaN : Number(part))
  return Number.isFinite(longitude) && Number.isFinite(latitude) ? { longitude, latitude } : undefined
}

/** What stands after the sixth decimal is less than a hand's breadth, and goes. */
export const cutPoint = (text: string) => text.replace(/(\.\d{6})\d+/g, '$1')

const worldSide = (zoom: number) => SQUARE * 2 ** zoom

/** The place of a point on the whole world drawn at this zoom, in px from its north-west corner. */
export function placeOf({ longitude, latitude }: Point, zoom: number) {
  const angle = latitude * Math.PI / 180
  return {
    x: (longitude + 180) / 360 * worldSide(zoom),
    y: (1 - Math.asinh(Math.tan(angle)) / Math.PI) / 2 * worldSide(zoom),
  }
}

export function pointAt(x: number, y: number, zoom: number): Point {
  return {
    longitude: x / worldSide(zoom) * 360 - 180,
    latitude: Math.atan(Math.sinh(Math.PI * (1 - 2 * y / worldSide(zoom)))) * 180 / Math.PI,
  }
}

/** The squares that cover a point's surroundings, so many px to each side; `left` and `top` are counted from the point. */
export function squaresAround(point: Point, zoom: number, across: number, down: number) {
  const { x, y } = placeOf(point, zoom)
  const numbers = (from: number, to: number) => Array.from({ length: Math.floor(to / SQUARE) - Math.floor(from / SQUARE) + 1 }, (_, at) => Math.floor(from / SQUARE) + at)
  return numbers(y - down, y + down).flatMap(row => numbers(x - across, x + across).map(column => ({
    column, row, left: Math.round(column * SQUARE - x), top: Math.round(row * SQUARE - y),
  })))
}
