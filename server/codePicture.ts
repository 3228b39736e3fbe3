import QRCode from 'qrcode'

/** The QR code of a text, as the picture `codes/<text>.svg`. */
export function codePicture(path: string) {
  const text = /^codes\/([\w-]{1,64})\.svg$/.exec(path)?.[1]
  if (!text) return undefined
  const { data, size } = QRCode.create(text, {}).modules
  const dots = Array.from(data, (dark, at) => dark ? `M${at % size} ${Math.floor(at / size)}h1v1h-1z` : '').join('')
  return {
    type: 'image/svg+xml',
    body: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-2 -2 ${size + 4} ${size + 4}" shape-rendering="crispEdges"><path fill="#fff" d="M-2-2h${size + 4}v${size + 4}h-${size + 4}z"/><path d="${dots}"/></svg>`,
  }
}
