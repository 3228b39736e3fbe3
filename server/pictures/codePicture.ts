import QRCode from 'qrcode'

/** Where the QR code of a link is; a short code is simply `codes/<code>.svg`. */
export function codePath(link: string) {
  return `codes/link/${Buffer.from(link).toString('base64url')}.svg`
}

function textOf(path: string) {
  const [, link, code] = /^codes\/(?:link\/([\w-]{1,1000})|([\w-]{1,64}))\.svg$/.exec(path) ?? []
  return link ? Buffer.from(link, 'base64url').toString() : code
}

/** A text as a QR code; `place` says where it stands in a larger drawing. */
export function drawCode(text: string, place = '') {
  const { data, size } = QRCode.create(text, {}).modules
  const dots = Array.from(data, (dark, at) => dark ? `M${at % size} ${Math.floor(at / size)}h1v1h-1z` : '').join('')
  return `<svg xmlns="http://www.w3.org/2000/svg" ${place} viewBox="-2 -2 ${size + 4} ${size + 4}" shape-rendering="crispEdges"><path fill="#fff" d="M-2-2h${size + 4}v${size + 4}h-${size + 4}z"/><path d="${dots}"/></svg>`
}

/** The QR code that a path names. */
export function codePicture(path: string) {
  const text = textOf(path)
  return text ? { type: 'image/svg+xml', body: drawCode(text) } : undefined
}
