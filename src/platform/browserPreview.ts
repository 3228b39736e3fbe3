import { standBeside } from './beside'

/** Above the page's own layers, and below a question. */
const STRIP = 'position:fixed;top:0;left:0;z-index:999;width:100%;height:100%;display:flex;scroll-snap-type:x mandatory;background:#000;scrollbar-width:none;touch-action:pan-x pinch-zoom'
const SLIDE = 'flex:none;width:100%;height:100%;object-fit:contain;scroll-snap-align:center'

/** Pictures side by side, to be leafed through; a tap closes them. */
export function show(urls: string[], current: number) {
  const strip = document.createElement('div')
  // under it the page stays where it is, as under any layer
  strip.className = 'layer--open'
  strip.style.cssText = STRIP
  strip.append(...urls.map((url) => {
    const slide = new Image()
    slide.src = url
    slide.style.cssText = SLIDE
    return slide
  }))
  const close = () => {
    strip.remove()
    gone()
  }
  const gone = standBeside(close)
  strip.onclick = close
  document.body.append(strip)
  strip.scrollLeft = current * strip.clientWidth
}
