/*
 * Checks that names and titles are cut between whole signs, never inside a joined emoji or a flag.
 */
import { expect, it } from 'vitest'
import { endOfName, signs } from './signs'

it.each([
  ['林晓梅', '晓梅'],
  ['梅', '梅'],
  ['', ''],
  ['小美🌸', '美🌸'],
  ['小美👩🏽‍⚕️🇨🇳', '👩🏽‍⚕️🇨🇳'],
])('%s ends in %s', (name, end) => {
  expect(endOfName(name)).toBe(end)
})

it('a title begins with a whole sign', () => {
  expect(signs('❤️新品到店')[0]).toBe('❤️')
})
