/*
 * Checks how HTML entities are read as text, and which markup counts as showing something.
 */
import { expect, it } from 'vitest'
import { hasContent, plainText } from './entities'

it.each([
  ['面膜 &amp; 精华', '面膜 & 精华'],
  ['&lt;b&gt;&#39;&#x4e00;&nbsp;', '<b>\'一 '],
  ['&amp;lt; AT&T &unknown; &#99999999;', '&lt; AT&T &unknown; &#99999999;'],
])('%s reads %s', (html, text) => {
  // Decoding is a single pass: "&amp;lt;" stops at "&lt;".
  expect(plainText(html)).toBe(text)
})

it.each([
  ['', false],
  ['<p><br></p><p>&nbsp;</p>', false],
  ['<p>一</p>', true],
  ['<p><img src="/one.png"></p>', true],
])('%s shows something: %s', (html, shows) => {
  expect(hasContent(html)).toBe(shows)
})
