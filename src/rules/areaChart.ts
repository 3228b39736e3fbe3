/** One point of a chart, in parts of a hundred of its width and height. */
export interface ChartPoint { x: number, y: number, label: string, value: number }

export const CHART = { width: 700, height: 420, left: 56, right: 28, top: 40, bottom: 56 }
const DIVISIONS = 5

/** Whole steps, so that the lines of the grid stand at whole numbers. */
function stepOf(values: number[]) {
  return Math.max(1, Math.ceil(Math.max(0, ...values) / DIVISIONS))
}

/** Where the points stand, each in the middle of its part of the width. */
export function chartPoints(labels: string[], values: number[]): ChartPoint[] {
  const { width, height, left, right, top, bottom } = CHART
  const most = stepOf(values) * DIVISIONS
  return values.map((value, at) => ({
    x: (left + (width - left - right) * (at + 0.5) / values.length) / width * 100,
    y: (top + (height - top - bottom) * (1 - value / most)) / height * 100,
    label: labels[at] ?? '',
    value,
  }))
}

/** An area chart as a drawing. Its x labels may be left out. */
export function chartDrawing(labels: string[], values: number[], color: string, named: boolean) {
  const { width, height, left, right, top, bottom } = CHART
  const step = stepOf(values)
  const floor = height - bottom
  const places = chartPoints(labels, values).map(({ x, y, ...point }) => ({ ...point, x: (x * width / 100).toFixed(1), y: (y * height / 100).toFixed(1) }))
  const line = places.map(({ x, y }) => `${x},${y}`).join(' ')
  const grid = Array.from({ length: DIVISIONS + 1 }, (_, at) => {
    const y = floor - (floor - top) * at / DIVISIONS
    return `<line x1="${left}" x2="${width - right}" y1="${y}" y2="${y}" stroke="#ccc"${at ? ' stroke-dasharray="4"' : ''}/><text x="${left - 12}" y="${y + 8}" text-anchor="end">${at * step}</text>`
  })
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" font-family="sans-serif" font-size="${values.length > 10 ? 20 : 24}" fill="#666">`,
    `<defs><linearGradient id="area" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${color}" stop-opacity=".6"/><stop offset="1" stop-color="${color}" stop-opacity=".1"/></linearGradient></defs>`,
    ...grid,
    places.length ? `<polygon fill="url(#area)" points="${places[0].x},${floor} ${line} ${places[places.length - 1].x},${floor}"/>` : '',
    `<polyline fill="none" stroke="${color}" stroke-width="4" points="${line}"/>`,
    ...places.map(({ x, y }) => `<circle cx="${x}" cy="${y}" r="${values.length > 10 ? 5 : 8}" fill="${color}"/>`),
    // a row of zeros would hide what there is
    ...places.filter(({ value }) => value || values.length <= 10).map(({ x, y, value }) => `<text x="${x}" y="${Number(y) - 14}" text-anchor="middle">${value}</text>`),
    ...named ? places.map(({ x, label }) => `<text x="${x}" y="${floor + 36}" text-anchor="middle">${label}</text>`) : [],
    '</svg>',
  ].join('')
}
