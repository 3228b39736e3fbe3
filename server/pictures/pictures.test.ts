/*
 * Checks picture from outside, by path: that each icon has its drawing and which type a path
 * yields.
 */
import { expect, it } from 'vitest'
import { picture } from '.'
import { icons } from './icons'

it('every icon that pages name has its drawing', () => {
  for (const name of Object.keys(icons)) expect(picture(`images/icon1/${name}.png`)?.body, name).toContain('stroke-width')
})

// The second path has no icon and still gets a picture; the last matches no folder.
it.each([
  ['images/people/7.svg', 'image/svg+xml'],
  ['images/icon/nobody-drew-this.png', 'image/svg+xml'],
  ['images/icon1/mch/edit.png', 'image/svg+xml'],
  ['videos/12.mp4', 'video/mp4'],
  ['pages/service.html', 'text/html; charset=utf-8'],
  ['../package.json', undefined],
])('%s', (path, type) => expect(picture(path)?.type).toBe(type))
