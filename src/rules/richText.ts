import { FilterXSS } from 'xss'
import { plainText } from './entities'

/** What the phone's editor can show; the text of everything else would be lost in it. */
const SHOWN = 'span strong b ins em i u a s sub sup img div p h1 h2 h3 h4 h5 h6 hr ol ul li br blockquote pre code'.split(' ')
const ATTRIBUTES = ['style', 'class', 'href', 'src', 'alt', 'width', 'height', 'data-custom', 'data-checked']
/** No text: it stays away with all that is in it. */
const UNSEEN = ['script', 'style']
const BLOCKS = /^(section|article|header|footer|main|aside|figure|figcaption|center|address|dl|dt|dd)$/
/** Written on a computer: it stands for itself in the editor, as a picture, and comes back whole. */
const WHOLE = /<(\/?)(table|video|audio|iframe|svg|object)\b[^>]*>/gi
const NAMES: Record<string, string> = { table: '表格', video: '视频', audio: '音频' }

function drawing(name: string) {
  const svg = `<svg xmlns='http://www.w3.org/2000/svg' width='300' height='72'><rect width='300' height='72' rx='8' fill='#f8f1e7'/><text x='150' y='43' font-size='20' text-anchor='middle' fill='#b7905b'>${name}</text></svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg).replace(/'/g, '%27')}`
}

/** Leads to a page, a picture or a place on this server. */
const ADDRESS = /^\s*((https?|mailto|tel|blob|file):|data:image\/|[^:]*([/?#]|$))/i
/** Loads or runs something; also where it is spelt with a backslash. */
const ACTIVE = /\\|(url|expression)\s*\(/i

/** The editor puts its text into the page as it is. So that gets only what can be shown, written anew, and nothing that runs. */
const filter = new FilterXSS({
  whiteList: Object.fromEntries(SHOWN.map(tag => [tag, ATTRIBUTES])),
  stripIgnoreTag: true,
  stripIgnoreTagBody: UNSEEN,
  safeAttrValue(_, name, given) {
    let value = plainText(given)
    if (name === 'style') value = value.split(/;(?![^(]*\))/).filter(look => !ACTIVE.test(look)).join(';')
    if (/^(src|href)$/.test(name) && !ADDRESS.test(value)) value = ''
    // the editor would read past a quote that follows a backslash
    return value.replace(/[&<>"\\]/g, letter => `&#${letter.charCodeAt(0)};`)
  },
})

/** What the editor knows of letters alone, and forgets where a paragraph says it. */
const LETTERS = /(?:^|;)\s*(color|background-color|font-size|letter-spacing)\s*:\s*([^;"]+)/gi
const LINE = /^(span|strong|b|ins|em|i|u|a|s|sub|sup|code)$/i
const SINGLE = /^(img|br|hr)$/i

/** A paragraph's colour and size, written at its letters. */
function atLetters(html: string) {
  const open: { name: string, style: Record<string, string> }[] = []
  return html.replace(/<(\/?)([a-z][\w:-]*)([^>]*)>|[^<]+/gi, (part, closes?: string, name?: string, more = '') => {
    const style = { ...open[open.length - 1]?.style }
    if (!name) {
      const said = Object.entries(style).map(([key, value]) => `${key}:${value}`).join(';')
      return said && part.trim() ? `<span style="${said}">${part}</span>` : part
    }
    if (SINGLE.test(name)) return part
    if (closes) {
      const at = open.map(one => one.name).lastIndexOf(name)
      if (at >= 0) open.length = at
      return part
    }
    for (const [, key, value] of (/\bstyle\s*=\s*"([^"]*)"/i.exec(more)?.[1] ?? '').matchAll(LETTERS)) {
      if (LINE.test(name)) delete style[key.toLowerCase()]
      else style[key.toLowerCase()] = value.trim()
    }
    open.push({ name, style })
    return part
  })
}

/** A text as the phone's editor takes it, and what of it only a computer can edit. */
export function forEditor(html: string) {
  const kept: string[] = []
  let text = ''
  let done = 0
  let depth = 0
  let start = 0

  function keep(end: number) {
    const whole = html.slice(start, end)
    const name = /^<(\w+)/.exec(whole)?.[1].toLowerCase() ?? ''
    text += `${html.slice(done, start)}<p><img src="${drawing(NAMES[name] ?? '内容')}" alt="${NAMES[name] ?? '内容'}" data-custom="kept=${kept.length}"></p>`
    kept.push(whole)
    done = end
  }

  for (const { 0: tag, 1: closes, index = 0 } of html.matchAll(WHOLE)) {
    if (!closes && depth++ === 0) start = index
    if (closes && depth && --depth === 0) keep(index + tag.length)
  }
  if (depth) keep(html.length)
  text += html.slice(done)

  const plain = text
    .replace(/<\/?o:smarttagtype\b[^>]*>/gi, '')
    .replace(/<(\/?)([a-z][\w:-]*)([^>]*)>/gi, (tag, closes: string, name: string, more: string) => {
      const known = name.toLowerCase()
      if (known === 'font') return `<${closes}b${more}>`
      if (known === 'del' || known === 'strike') return `<${closes}s${more}>`
      if (SHOWN.includes(known) || UNSEEN.includes(known)) return tag
      return `<${closes}${BLOCKS.test(known) ? 'div' : 'span'}${more}>`
    })
  return { html: atLetters(filter.process(plain)), kept }
}
