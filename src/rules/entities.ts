const NAMED: Record<string, string> = {
  amp: '&', lt: '<', gt: '>', quot: '"', apos: '\'', nbsp: ' ',
  ldquo: '“', rdquo: '”', lsquo: '‘', rsquo: '’', mdash: '—', ndash: '–', hellip: '…', middot: '·', bull: '•', times: '×', deg: '°', yen: '¥',
}

/** Text whose special characters were written for HTML, as a person reads it. */
export function plainText(text: string) {
  return text.replace(/&(?:#(\d+)|#x([\da-f]+)|(\w+));/gi, (whole, decimal, hex, name) => {
    const code = decimal ? Number(decimal) : hex ? Number.parseInt(hex, 16) : 0
    if (code > 0 && code <= 0x10FFFF) return String.fromCodePoint(code)
    return NAMED[name] ?? whole
  })
}

/** Where the picture or the film of a tag lies: an address may hold blanks, and the other kind of quote. */
export function sourceOf(tag: string) {
  const [,, quoted, bare] = /\ssrc\s*=\s*(?:(["'])(.*?)\1|([^\s>]+))/is.exec(tag) ?? []
  return plainText(quoted ?? bare ?? '').trim()
}

/** Whether a text shows anything: one that was emptied may still hold its paragraph. */
export const hasContent = (html: string) => /<(img|hr|video|audio|table)\b/i.test(html) || !!plainText(html.replace(/<[^>]*>/g, '')).trim()
