/*
 * Checks that a full link just gets the merchant's id, while a code goes onto the page's address,
 * after ? or & as needed and without a second mch_id.
 */
import { expect, it } from 'vitest'
import { shareLink } from './shareLink'

it.each([
  ['https://b.example/#/goods?id=1', 'https://a.example/', 'https://b.example/#/goods?id=1&mch_id=7'],
  ['c0de', 'https://a.example/#/goods', 'https://a.example/#/goods?mch_id=7&recommend_en=c0de'],
  ['c0de', 'https://a.example/#/goods?id=1', 'https://a.example/#/goods?id=1&mch_id=7&recommend_en=c0de'],
  ['c0de', 'https://a.example/#/goods?mch_id=3', 'https://a.example/#/goods?mch_id=3&recommend_en=c0de'],
])('%s on %s', (linkOrCode, page, link) => {
  expect(shareLink(linkOrCode, page, '7')).toBe(link)
})
