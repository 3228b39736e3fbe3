/*
 * Carries a whole poster inside its own path, so nothing has to be stored: posterPath packs link,
 * title and name as JSON in base64url, and posterPicture unpacks them and draws the poster around
 * the link's QR code.
 */
import { drawCode } from './codePicture'

export interface Poster {
  /** Where its code leads. */
  link: string
  title: string
  /** Who hands it out. */
  name: string
}

const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
/**
 * One pass over the text, so the ampersand of an inserted entity isn't escaped again. Takes
 * unknown because unpacked JSON may hold something other than text.
 */
const plain = (text: unknown) => String(text).replace(/[&<>"]/g, sign => SIGNS[sign])

/** So much of a name as fits into a line. */
function fitting(name: unknown) {
  // Spreading splits by code points, so no emoji made of two units is cut in half. 16 fit; 17
  // become 15 and an ellipsis.
  const signs = [...String(name)]
  return signs.length > 16 ? `${signs.slice(0, 15).join('')}…` : signs.join('')
}

/** Where the poster is that somebody shares. */
export const posterPath = ({ link, title, name }: Poster) => `posters/${Buffer.from(JSON.stringify({ link, title, name })).toString('base64url')}.svg`

function posterOf(path: string): Poster | undefined {
  const [, text] = /^posters\/([\w-]{1,2000})\.svg$/.exec(path) ?? []
  // Text that isn't JSON throws in parse and counts as no poster.
  try {
    return text ? JSON.parse(Buffer.from(text, 'base64url').toString()) as Poster : undefined
  }
  catch {
    return undefined
  }
}

/** The poster that a path names. */
export function posterPicture(path: string) {
  const poster = posterOf(path)
  if (!poster) return undefined
  return {
    type: 'image/svg+xml',
    body: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 1120" font-family="sans-serif" text-anchor="middle">
      <defs><linearGradient id="ground" x2="1" y2="1"><stop stop-color="#fa700e"/><stop offset="1" stop-color="#ffb25e"/></linearGradient></defs>
      <path fill="url(#ground)" d="M0 0h750v1120H0z"/>
      <circle cx="650" cy="90" r="180" fill="#fff" opacity=".1"/><circle cx="60" cy="1040" r="220" fill="#fff" opacity=".1"/>
      <text x="375" y="170" fill="#fff" font-size="54" font-weight="600">${plain(poster.title)}</text>
      <text x="375" y="238" fill="#fff" font-size="30">${plain(fitting(poster.name))} 邀请您</text>
      <rect x="95" y="310" width="560" height="660" rx="28" fill="#fff"/>
      ${drawCode(String(poster.link), 'x="135" y="350" width="480" height="480"')}
      <text x="375" y="905" fill="#5f5b56" font-size="30">扫描二维码打开</text>
    </svg>`,
  }
}
