/** The first pixels tell a touch that goes sideways from one that scrolls. */
const UNDECIDED = 6

/** Follows one finger from where it touched down. */
export function useTouch() {
  let from = { x: 0, y: 0, time: 0 }
  let sideways: boolean | undefined

  function begin({ touches, timeStamp }: TouchEvent) {
    from = { x: touches[0].clientX, y: touches[0].clientY, time: timeStamp }
    sideways = undefined
  }

  /** How far it went, in px, and for how long, in ms. */
  function way({ touches, changedTouches, timeStamp }: TouchEvent) {
    const { clientX, clientY } = touches[0] ?? changedTouches[0]
    const x = clientX - from.x
    const y = clientY - from.y
    if (sideways === undefined && Math.hypot(x, y) > UNDECIDED) sideways = Math.abs(x) > Math.abs(y)
    return { x, y, sideways, time: timeStamp - from.time }
  }

  return { begin, way }
}
