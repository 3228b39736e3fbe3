import type { Stop } from '@contract/home'

/** Colour stops of the operator as a gradient from left to right. */
export function gradient(stops: Stop[] | undefined) {
  return stops?.length ? `linear-gradient(90deg, ${stops.map(({ item }) => item).join(', ')}${stops.length === 1 ? `, ${stops[0].item}` : ''})` : undefined
}
