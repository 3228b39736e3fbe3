/*
 * Hashes passwords into salt:hash text, checks a password against such text, and draws random
 * tokens.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

const COST = { N: 1024 }

/** A password as it is kept: salted and hashed. */
export function seal(password: string) {
  const salt = randomBytes(8).toString('hex')
  return `${salt}:${scryptSync(password, salt, 32, COST).toString('hex')}`
}

export function matches(password: unknown, sealed: string) {
  if (typeof password !== 'string' || !sealed) return false
  const [salt, hash] = sealed.split(':')
  // timingSafeEqual throws unless both sides have the same length, here the 32 bytes that seal
  // asks for.
  return timingSafeEqual(scryptSync(password, salt, 32, COST), Buffer.from(hash, 'hex'))
}

export function newToken() {
  return randomBytes(24).toString('hex')
}
