/*
 * Checks that a product's detail survives being split into blocks and joined again, that films are
 * separated from text, and that looks can be switched in a style.
 */
import { expect, it } from 'vitest'
import { detailHtml, detailParts, hasLook, isWhole, richItems, withLook } from './productDetail'

const WRITTEN = '<p style="color:red">用法<br>早晚 &lt;2 滴</p><p><br></p><img src="https://a/1.png"><table><tr><td>成分</td></tr></table><table><tr><td><img src="https://a/2.png"><img src="https://a/3.png"></td></tr></table><p>见<a href="https://a">说明</a></p><p><video src="https://a/1.mp4" controls></video></p>'

it('a detail is edited block by block; what nobody touched stays to the letter, and typed text stays text', () => {
  const items = richItems(WRITTEN)
  expect(items.map(({ tagType, value }) => [tagType, value])).toEqual([
    ['p', '用法\n早晚 <2 滴'], ['p', ''], ['image', 'https://a/1.png'], ['p', ''], ['p', ''], ['p', ''], ['video', 'https://a/1.mp4'],
  ])
  // Both tables and the paragraph with a link would lose their tags in a text field, so they can
  // only stay or go.
  expect(items.map(isWhole)).toEqual([false, false, false, true, true, true, false])
  // Each item still carries its `html`, which is returned unchanged.
  expect(detailHtml(items)).toBe(WRITTEN)
  const typed = { tagType: 'p' as const, value: '<b>5 & "6"\n完', style: 'font-weight:bold' }
  // Signs are escaped before line breaks become tags; the other way round, `<br>` would show as
  // text.
  expect(detailHtml([typed])).toBe('<p style="font-weight:bold">&lt;b&gt;5 &amp; &quot;6&quot;<br>完</p>')
  expect(richItems(detailHtml([typed]))).toMatchObject([typed])
})

it('pictures beside one another are edited one by one, each with its own link', () => {
  const [first, second] = richItems('<p><a href="https://a"><img src="https://a/1.png"></a><img src="https://a/2.png"></p>')
  // The item's own `html` is the block without the other picture, so the link around the first
  // stays.
  expect(detailHtml([first])).toBe('<p><a href="https://a"><img src="https://a/1.png"></a></p>')
  expect(second.value).toBe('https://a/2.png')
})

it('films stand between the text, and only those of the web', () => {
  // The javascript address is taken out of the text but yields no film, so nothing follows the
  // third paragraph.
  expect(detailParts('<p>一</p><p>二<video src="https://a/1.mp4"></video></p><p>三</p><video src="javascript:1"></video>')).toEqual([
    { html: '<p>一</p><p>二</p>' }, { film: 'https://a/1.mp4' }, { html: '<p>三</p>' },
  ])
})

it('looks of a text are switched on and off, and keep what else it has', () => {
  const underlined = withLook(withLook('color:red', 'underline'), 'strike')
  expect(underlined).toBe('color:red;text-decoration:underline line-through')
  expect([hasLook(underlined, 'strike'), hasLook(underlined, 'bold')]).toEqual([true, false])
  // A property whose last value is switched off disappears from the style.
  expect(withLook(withLook(underlined, 'underline'), 'strike')).toBe('color:red')
  expect(withLook(withLook('', 'aligncenter'), 'alignright')).toBe('text-align:right')
  // The size goes from none to 18px, to 22px, and back to none.
  expect(withLook(withLook(withLook('', 'fontsize'), 'fontsize'), 'fontsize')).toBe('')
})
