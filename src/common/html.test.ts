/*
 * Feeds markup to htmlToNodes and compares the string that comes back.
 */
import { expect, it } from 'vitest'
import { htmlToNodes } from './html'

// The comparison is exact, down to the order of src and style, and a picture whose src is neither
// a web address nor a path comes out as nothing.
it.each([
  ['<p>sunscreen &amp; src</p>', '<p>sunscreen &amp; src</p>'],
  ['<img onerror="alert(1)" src="/a.png">', '<img src="/a.png" style="max-width:100%;height:auto;">'],
  ['<img src=" https://a/it\'s 1.png?w=1&amp;h=2 ">', '<img src="https://a/it\'s 1.png?w=1&h=2" style="max-width:100%;height:auto;">'],
  ['<img src="javascript:alert(1)">', ''],
  ['<script>alert(1)</script><b>hi</b>', '<b>hi</b>'],
  ['<a href="javascript:alert(1)">x</a>', '<a href>x</a>'],
  ['<ol type="a" start="3"><li>敷膜</li></ol>', '<ol type="a" start="3"><li>敷膜</li></ol>'],
])('%s', (given, clean) => expect(htmlToNodes(given)).toBe(clean))
