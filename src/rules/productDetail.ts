import { blocksOf } from './blocks'
import { plainText, sourceOf } from './entities'

/** One block of a product's detail. */
export interface RichItem {
  tagType: 'p' | 'image' | 'video'
  /** The text, or the address of the picture or film. */
  value: string
  /** How the text looks. */
  style?: string
  /** As the detail brought it; what is written anew has none. */
  html?: string
}

/** What is more than letters and lines, and would be lost in a text field. */
const MORE = /<(table|ul|ol|a|img|video|audio|iframe|svg|object|hr)\b/i
/** Pictures that belong together. */
const TOGETHER = /<(table|ul|ol)\b/i
const MEDIA = /<img\b[^>]*>|<video\b[^>]*>.*?<\/video>|<video\b[^>]*\/>/gis

const textOf = (html: string) => plainText(html.replace(/<br\s*\/?>/gi, '\n').replace(/<[^>]*>/g, ''))

function itemsOf(html: string): RichItem[] {
  if (!html.trim()) return []
  const media = html.match(MEDIA) ?? []
  if (media.length && !TOGETHER.test(html) && !textOf(html.replace(MEDIA, '')).trim()) {
    // each keeps the links and the looks around it
    return media.map((tag, at) => {
      let other = 0
      return { tagType: /^<img/i.test(tag) ? 'image' : 'video', value: sourceOf(tag), html: html.replace(MEDIA, one => other++ === at ? one : '') }
    })
  }
  return [{ tagType: 'p', value: MORE.test(html) ? '' : textOf(html).trim(), style: /^\s*<\w+[^>]*\sstyle\s*=\s*"([^"]*)"/i.exec(html)?.[1], html }]
}

/** A detail as its blocks. */
export const richItems = (html: string) => blocksOf(html).flatMap(itemsOf)

/** A block that can only stay or go, such as a table. */
export const isWhole = ({ tagType, html = '' }: RichItem) => tagType === 'p' && MORE.test(html)

const ESCAPED: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
const escaped = (text: string) => text.replace(/[&<>"]/g, sign => ESCAPED[sign])

/** The detail that is saved. What nobody touched is as it was. */
export function detailHtml(items: RichItem[]) {
  return items.map(({ tagType, value, style, html }) => {
    if (html) return html
    if (tagType === 'image') return `<img src="${escaped(value)}">`
    if (tagType === 'video') return `<video src="${escaped(value)}" controls></video>`
    return `<p${style ? ` style="${escaped(style)}"` : ''}>${escaped(value).replace(/\n/g, '<br>')}</p>`
  }).join('')
}

/** Text and pictures, and the films between them, which a text cannot play. */
export function detailParts(html: string) {
  const parts: ({ html: string, film?: undefined } | { film: string, html?: undefined })[] = []
  for (const block of blocksOf(html)) {
    const films = block.match(MEDIA)?.filter(tag => /^<video/i.test(tag)).map(sourceOf) ?? []
    const text = films.length ? block.replace(MEDIA, tag => /^<video/i.test(tag) ? '' : tag) : block
    const last = parts[parts.length - 1]
    if (last?.html !== undefined) last.html += text
    else parts.push({ html: text })
    parts.push(...films.filter(film => /^https?:/i.test(film)).map(film => ({ film })))
  }
  return parts.filter(({ html }) => html === undefined || html.trim())
}

/** Looks of a text that are on or off. */
const LOOKS = { bold: ['font-weight', 'bold'], italic: ['font-style', 'italic'], underline: ['text-decoration', 'underline'], strike: ['text-decoration', 'line-through'], alignleft: ['text-align', 'left'], aligncenter: ['text-align', 'center'], alignright: ['text-align', 'right'] } as const
const SIZES = ['', '18px', '22px']

export type Look = keyof typeof LOOKS | 'fontsize'

function read(style: string) {
  return new Map(style.split(';').map(one => one.split(':').map(part => part.trim())).filter(([key, value]) => key && value).map(([key, value]) => [key, value.split(/\s+/)]))
}

const written = (looks: Map<string, string[]>) => [...looks].filter(([, values]) => values.join('')).map(([key, values]) => `${key}:${values.join(' ')}`).join(';')

export function hasLook(style: string, name: Look) {
  if (name === 'fontsize') return SIZES.indexOf(read(style).get('font-size')?.[0] ?? '') > 0
  const [key, value] = LOOKS[name]
  return !!read(style).get(key)?.includes(value)
}

/** Switches a look; sizes follow one another. Lines under and through a text go together, everything else stands alone. */
export function withLook(style: string, name: Look) {
  const looks = read(style)
  if (name === 'fontsize') {
    const at = SIZES.indexOf(looks.get('font-size')?.[0] ?? '')
    looks.set('font-size', [SIZES[(at + 1) % SIZES.length]])
    return written(looks)
  }
  const [key, value] = LOOKS[name]
  const before = looks.get(key) ?? []
  const others = key === 'text-decoration' ? before.filter(one => one !== value) : []
  looks.set(key, before.includes(value) ? others : [...others, value])
  return written(looks)
}
