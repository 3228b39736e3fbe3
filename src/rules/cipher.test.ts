/*
 * Encrypts texts with Node's AES-CBC and has `escapeCrypto` read them back, so two separate
 * implementations must agree; input that cannot be deciphered has to give an empty string.
 */
import { createCipheriv } from 'node:crypto'
import { expect, it } from 'vitest'
import { escapeCrypto } from './cipher'

const iv = '0123456789abcdef'
function sealed(text: string, key: string) {
  // The key's bytes, not its characters, choose the variant: eight 钥 of 3 bytes and 8 k make 32,
  // so aes-256.
  const cipher = createCipheriv(`aes-${Buffer.byteLength(key) * 8}-cbc`, key, iv)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}

it.each([['k'.repeat(16), '深层补水 ✨\n换行 100%'], ['k'.repeat(24), 'https://server/1.mp4'], ['钥'.repeat(8) + 'k'.repeat(8), ''], ['k'.repeat(32), '长'.repeat(700)]])('a key of any length opens its text (%s)', (key, text) => {
  expect(escapeCrypto(sealed(text, key), { key, iv })).toBe(text)
})

it.each([['no Base64', '***', iv], ['a wrong key', sealed('护理', 'k'.repeat(16)), iv], ['a short iv', sealed('护理', 'x'.repeat(16)), '1']])('%s gives nothing', (_, text, vector) => {
  expect(escapeCrypto(text, { key: 'x'.repeat(16), iv: vector })).toBe('')
})
