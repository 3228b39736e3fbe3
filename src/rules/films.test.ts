/*
 * Checks that an address is sorted as film, picture or neither by its first known ending, with or
 * without a query behind it. A folder named "png" has no dot before it and does not count.
 */
import { expect, it } from 'vitest'
import { isFilm, isPicture } from './films'

it.each([
  ['https://files.test/a.PNG?size=2', 'picture'],
  ['https://files.test/a.jpeg', 'picture'],
  ['https://files.test/a.HEIC', 'picture'],
  ['https://files.test/a.jpg!small', 'picture'],
  ['https://files.test/get?file=a.jpg&size=2', 'picture'],
  ['https://files.test/a.jfif', 'picture'],
  ['https://files.test/5f0c2a', 'picture'],
  ['https://files.test/png/clip.mov', 'film'],
  ['https://files.test/clip.MP4?from=a.png', 'film'],
  ['https://files.test/jpg/offer.pdf', 'neither'],
])('%s is a %s', (url, kind) => {
  expect([isPicture(url), isFilm(url)]).toEqual([kind === 'picture', kind === 'film'])
})
