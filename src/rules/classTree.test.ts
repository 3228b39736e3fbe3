/*
 * Follows one selection through toggling, reduction to the fewest classes and expansion back to
 * ends; each toggle works on the marks that the one before it returned.
 */
import { expect, it } from 'vitest'
import { classTree, isMarked, markedClasses, marksOf, toggleClass } from './classTree'

it('a marked class holds all below it, and stands for them once all are marked', () => {
  const tree = classTree([{ cid: 1, sid: 0, pname: '护肤' }, { cid: 11, sid: 1, pname: '精华' }, { cid: 12, sid: 1, pname: '面膜' }, { cid: 2, sid: 0, pname: '彩妆' }])
  const [skin] = tree
  let marks = toggleClass(skin, [])
  expect(isMarked(skin.children[0], marks)).toBe(true)
  marks = toggleClass(skin.children[0], marks)
  // Unmarking 11 leaves only 12, so class 1 is no longer whole and its remaining child is named.
  expect(markedClasses(tree, marks).map(({ cid }) => cid)).toEqual([12])
  marks = toggleClass(skin.children[0], marks)
  expect(markedClasses(tree, marks).map(({ cid }) => cid)).toEqual([1])
  expect(marksOf(tree, [1]).sort()).toEqual([11, 12])
})
