/** Further than this the mouse has drawn something, and its release is no click. */
const CLICK = 6

/** In a browser the mouse draws rows and layers as a finger does: it sends the touches that they listen to. */
export function attachMouse() {
  // #ifdef H5
  let target: EventTarget | null = null
  let from = { x: 0, y: 0 }

  function touch(type: string, { clientX, clientY, pageX, pageY }: PointerEvent) {
    const point = { identifier: 0, target, clientX, clientY, pageX, pageY, force: 1 }
    const event = new Event(type, { bubbles: true, cancelable: true })
    target?.dispatchEvent(Object.assign(event, { touches: type === 'touchend' ? [] : [point], changedTouches: [point] }))
  }

  function swallowClick() {
    const swallow = (event: Event) => event.stopPropagation()
    window.addEventListener('click', swallow, true)
    setTimeout(() => window.removeEventListener('click', swallow, true))
  }

  window.addEventListener('pointerdown', (event) => {
    if (event.pointerType !== 'mouse' || event.button !== 0) return
    target = event.target
    from = { x: event.clientX, y: event.clientY }
    touch('touchstart', event)
  }, true)

  window.addEventListener('pointermove', event => touch('touchmove', event), true)

  for (const end of ['pointerup', 'pointercancel'] as const) {
    window.addEventListener(end, (event) => {
      if (!target) return
      touch('touchend', event)
      target = null
      if (Math.hypot(event.clientX - from.x, event.clientY - from.y) > CLICK) swallowClick()
    }, true)
  }
  // #endif
}
