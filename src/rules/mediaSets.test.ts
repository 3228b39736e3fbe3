import { expect, it } from 'vitest'
import { FILM, newSet, PICTURES, takes, withFile, withoutFile } from './mediaSets'

it('a set takes nine pictures or one film, and either once it is empty again', () => {
  const film = withFile(newSet(), 'a.mp4', FILM)
  expect(film).toEqual({ file_type: 2, file_path: ['a.mp4'], max: 1 })
  expect([takes(film, PICTURES), takes(withoutFile(film, 'a.mp4'), PICTURES)]).toEqual([false, true])
  const two = withFile(withFile(newSet(), 'a.jpg', PICTURES), 'b.jpg', PICTURES)
  expect(withoutFile(two, 'a.jpg')).toEqual({ file_type: 1, file_path: ['b.jpg'], max: 9 })
})
