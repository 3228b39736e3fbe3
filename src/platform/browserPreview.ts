/** Above the page's own layers, and below a question. */
const STRIP = 'position:fixed;top:0;left:0;z-index:999;width:100%;height:100%;display:flex;overflow-x:auto;scroll-snap-type:x mandatory;background:#000;scrollbar-width:none'
const SLIDE = 'flex:none;width:100%;height:100%;object-fit:contain;scroll-snap-align:center'

/** Pictures side by side, to be leafed through; a tap closes them. */
export function show(urls: string[], current: number) {
  const strip = document.createElement('div')
  strip.style.cssText = STRIP
  strip.append(...urls.map((url) => {
    const slide = new Image()
    slide.src = url
    slide.style.cssText = SLIDE
    return slide
  }))
  strip.onclick = () => strip.remove()
  document.body.append(strip)
  strip.scrollLeft = current * strip.clientWidth
  // the page was left
  addEventListener('popstate', () => strip.remove(), { once: true })
}
