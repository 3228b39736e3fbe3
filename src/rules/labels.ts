import type { LabelView } from '@contract/portraits'

/** Where a label is drawn; its colour and text come from its item. */
export type Placed = Omit<LabelView, 'bgColor' | 'value'>

/** The box that a portrait is shown in, in px. */
export const PORTRAIT = { width: 200, height: 400 }
const BUBBLE = { width: 90, height: 32 }
const LINE = 2
/** Between two bubbles so far apart there is room for a third. */
const ROOM = 70
/** From the screen's edge to a bubble on the right. */
const RIGHT = 120

export const HAD = '#f9c2eb'
export const NOT_HAD = '#84befd'

export const LEFT_SIDE = 0
const RIGHT_SIDE = 1

/** The labels of one side, from top to bottom. */
export function sideOf<Label extends Placed>(labels: Label[], side: LabelView['type']) {
  return labels.filter(({ type }) => type === side).sort((one, other) => one.clientY - other.clientY)
}

/** The height at which a new label leaves the portrait, so that its bubble finds room among those that stand. */
function anchor(y: number, side: Placed[]) {
  const heights = side.map(({ clientY, boxBtom }) => clientY - boxBtom)
  const last = side.length - 1
  const below = side.findIndex(({ clientY }) => clientY > y)
  if (below === 0) return side[0].clientY - 50
  if (below < 0) return side[last].clientY + 50
  const gaps = heights.map((_, at) => at).filter(at => at === last || Math.abs(heights[at + 1] - heights[at]) > ROOM)
  const away = (gap: number) => Math.abs(gap - (below - 1))
  const nearest = gaps.reduce((best, gap) => away(gap) < away(best) ? gap : best)
  return heights[nearest] + 30
}

/** A new label for a point of the portrait, whose box begins so far from the left of a screen of that width. */
export function placeLabel({ x, y }: { x: number, y: number }, labels: Placed[], box: { left: number }, screen: number): Placed {
  const type = x < PORTRAIT.width / 2 ? LEFT_SIDE : RIGHT_SIDE
  const boxLeft = type === LEFT_SIDE ? -(x + BUBBLE.width) : screen - (box.left + x) - RIGHT
  const edge = type === LEFT_SIDE ? 0 : PORTRAIT.width
  const side = sideOf(labels, type)
  const placed = { clientX: x, clientY: y, type, boxLeft } as const
  if (side.length < 2) return { ...placed, lineWidth: Math.abs(edge - x), rotateNum: type === LEFT_SIDE ? 180 : 0, boxBtom: -15 }
  const height = anchor(y, side)
  const angle = Math.atan2(height - y, edge - x) * 180 / Math.PI
  return { ...placed, lineWidth: Math.hypot(edge - x, height - y), rotateNum: angle < 0 ? angle + 360 : angle, boxBtom: y - height - 10 }
}

/**
 * Lengths for the three parts of a drawn label, from the top left of the portrait's box, which stands in the middle of the
 * screen. A bubble that was placed on a wider screen stays within this one.
 */
export function drawn({ clientX, clientY, lineWidth, rotateNum, boxLeft, boxBtom }: Placed) {
  const middle = PORTRAIT.width / 2
  return {
    line: { left: `${clientX}px`, top: `${clientY}px`, width: `${lineWidth}px`, transform: `rotate(${rotateNum}deg)` },
    bubble: { left: `max(${middle}px - 50vw, min(${clientX + boxLeft}px, 50vw + ${middle - BUBBLE.width}px))`, top: `${clientY + LINE - boxBtom - BUBBLE.height}px` },
  }
}
