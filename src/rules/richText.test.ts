import { expect, test } from 'vitest'
import { forEditor, fromEditor } from './richText'

test.each([
  ['a size is no font tag', '<p style="font-size:20px">font</p><font color="red">红</font>', '<p style="font-size:20px">font</p><b color="red">红</b>'],
  ['what a word processor leaves behind goes, its text stays', '<p><o:SmartTagType name="x">三月</o:SmartTagType></p>', '<p>三月</p>'],
  ['a price that was crossed out stays so', '<del>398</del> 298', '<s>398</s> 298'],
  ['unknown tags become what the editor shows', '<section><mark>重点</mark></section>', '<div><span>重点</span></div>'],
])('%s', (_, html, shown) => {
  expect(forEditor(html).html).toBe(shown)
})

test('steps within steps stay where they are', () => {
  const flat = '<ol><li>洁面</li><li class="ql-indent-1">卸妆</li><li class="ql-indent-1">冲洗</li><li>敷膜</li></ol><ul><li>完</li></ul>'
  expect(fromEditor(flat, [])).toBe('<ol><li>洁面<ol><li>卸妆</li><li>冲洗</li></ol></li><li>敷膜</li></ol><ul><li>完</li></ul>')
})

test('what the editor cannot show comes back whole, wherever it has gone', () => {
  const table = '<table border="1"><tr><td><table><tr><td>内</td></tr></table></td></tr></table>'
  const film = '<video src="a.mp4"></video>'
  const { html, kept } = forEditor(`<p>前</p>${table}<p>后</p>${film}`)
  expect(html).not.toMatch(/table|<video/)
  expect(fromEditor(html, kept)).toBe(`<p>前</p>${table}<p>后</p>${film}`)
  expect(fromEditor(html.replace('<p>前</p>', '<p>新</p>'), kept)).toBe(`<p>新</p>${table}<p>后</p>${film}`)
  const unclosed = '<p>前</p><table><tr><td>没有结束'
  expect(fromEditor(forEditor(unclosed).html, forEditor(unclosed).kept)).toBe(unclosed)
})
