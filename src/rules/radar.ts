/** What a radar chart draws: a value in percent of its radius for each group. */
export interface RadarValue { name: string, num: number }

const MIDDLE = 200
const RADIUS = 150

/** Part of what could be reached, never so small that it vanishes. */
export function radarValue(score: number, total_score: number) {
  return total_score ? Math.max(5, Math.floor(score * 100 / total_score)) : 1
}

function points(count: number, radiusOf: (at: number) => number) {
  return Array.from({ length: count }, (_, at) => {
    const angle = at * 2 * Math.PI / count
    return `${(MIDDLE + radiusOf(at) * Math.cos(angle)).toFixed(1)},${(MIDDLE + radiusOf(at) * Math.sin(angle)).toFixed(1)}`
  })
}

/** The chart as a drawing of 400 by 400: rings, spokes, and the area of the values. */
export function radarDrawing(values: RadarValue[]) {
  const count = values.length
  if (!count) return ''
  const rings = Array.from({ length: Math.max(0, count - 2) }, (_, ring) => points(count, () => (ring + 1) * RADIUS / (count - 2)))
  // more than there was to reach ends at the edge
  const area = points(count, at => RADIUS * Math.min(100, values[at].num) / 100)
  const [x, y] = area[0].split(',')
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400"><defs><linearGradient id="area" gradientUnits="userSpaceOnUse" x1="${x}" y1="${y}" x2="150" y2="150">`,
    '<stop offset="0" stop-color="#fa0" stop-opacity=".5"/><stop offset="1" stop-color="#f00" stop-opacity=".5"/></linearGradient></defs>',
    '<g fill="none" stroke-width="1.5">',
    ...rings.map(ring => `<polygon stroke="#c3c3c3" points="${ring.join(' ')}"/>`),
    ...points(count, () => RADIUS).map(end => `<polyline stroke="#b4b4b4" points="${MIDDLE},${MIDDLE} ${end}"/>`),
    `</g><polygon fill="url(#area)" points="${area.join(' ')}"/></svg>`,
  ].join('')
}
