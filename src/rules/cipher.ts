import { cbc } from '@noble/ciphers/aes'

/** What the enciphered fields of a record are read with. */
export interface CipherKey { key: string, iv: string }

/** Neither platform's logic has the browser's encoders on every phone. */
const bytesOf = (text: string) => Uint8Array.from(encodeURIComponent(text).match(/%..|./g) ?? [], sign => sign.length > 1 ? parseInt(sign.slice(1), 16) : sign.charCodeAt(0))
const textOf = (bytes: Uint8Array) => decodeURIComponent(Array.from(bytes, byte => `%${byte.toString(16).padStart(2, '0')}`).join(''))

const SIGNS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'

function fromBase64(text: string) {
  const signs = text.replace(/[\s=]/g, '')
  const bytes = new Uint8Array(Math.floor(signs.length * 3 / 4))
  let [bits, held, at] = [0, 0, 0]
  for (const sign of signs) {
    const value = SIGNS.indexOf(sign)
    if (value < 0) throw new Error('no Base64')
    bits = (bits << 6 | value) & 0xfffff
    held += 6
    if (held >= 8) bytes[at++] = bits >> (held -= 8) & 0xff
  }
  return bytes
}

/** Reads an enciphered field (AES-CBC in Base64); one that cannot be deciphered is empty. */
export function escapeCrypto(text: string | undefined, { key, iv }: CipherKey) {
  if (!text) return ''
  try {
    return textOf(cbc(bytesOf(key), bytesOf(iv)).decrypt(fromBase64(text)))
  }
  catch {
    return ''
  }
}
