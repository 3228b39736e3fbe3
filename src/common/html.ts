import { escapeAttrValue, FilterXSS, whiteList } from 'xss'
import { sourceOf } from '@/rules/entities'

/** Pictures and tables never grow wider than the screen. */
const FIT = 'max-width:100%;height:auto;'

const filter = new FilterXSS({
  whiteList: {
    ...whiteList,
    ...Object.fromEntries(['p', 'div', 'span', 'h1', 'h2', 'h3', 'h4', 'ul', 'ol', 'li', 'table', 'td', 'th', 'strong', 'em', 'u', 's'].map(tag => [tag, ['style', 'align', 'colspan', 'rowspan', 'start', 'type']])),
    img: ['src', 'alt', 'style'],
  },
  stripIgnoreTag: true,
  stripIgnoreTagBody: ['script', 'style'],
  onTag: (tag, html) => ['img', 'table'].includes(tag) && !html.startsWith('</') ? fitted(tag, html) : undefined,
})

function fitted(tag: string, html: string) {
  if (tag === 'table') return `<table style="${FIT}">`
  const src = sourceOf(html)
  return /^(https?:)?\/\/|^\//i.test(src) ? `<img src="${escapeAttrValue(src)}" style="${FIT}">` : ''
}

/** HTML that came from the server or from people, as text and pictures only. */
export function htmlToNodes(html: string) {
  return filter.process(html)
}
