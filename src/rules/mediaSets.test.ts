/*
 * Checks how a set takes its kind from the file added to it, loses that kind with its last file,
 * and drops files that are surely of the other kind.
 */
import { expect, it } from 'vitest'
import { FILM, newSet, ofOneKind, PICTURES, takes, withFile, withoutFile, type Kind } from './mediaSets'

it('a set takes nine pictures or one film, and either once it is empty again', () => {
  const film = withFile(newSet(), 'a.mp4', FILM)
  expect(film).toEqual({ file_type: 2, file_path: ['a.mp4'], max: 1 })
  expect([takes(film, PICTURES), takes(withoutFile(film, 'a.mp4'), PICTURES)]).toEqual([false, true])
  const two = withFile(withFile(newSet(), 'a.jpg', PICTURES), 'b.jpg', PICTURES)
  expect(withoutFile(two, 'a.jpg')).toEqual({ file_type: 1, file_path: ['b.jpg'], max: 9 })
  // Adding a.jpg again gives a.jpg, b.jpg, a.jpg; only the first match goes, so the later copy
  // stays behind b.jpg.
  expect(withoutFile(withFile(two, 'a.jpg', PICTURES), 'a.jpg').file_path).toEqual(['b.jpg', 'a.jpg'])
})

it.each<[Kind, string[], string[]]>([
  [FILM, ['walk', 'skin.png'], ['walk']],
  [PICTURES, ['skin', 'face.jfif', 'walk.mp4'], ['skin', 'face.jfif']],
])('a set of kind %i leaves out what is surely of the other one', (file_type, file_path, kept) => {
  expect(ofOneKind({ file_type, file_path, max: 9 }).file_path).toEqual(kept)
})
