/*
 * Checks the way of a rich text into the editor and back. `forEditor` turns stored markup into
 * what the editor can show and hands back, as `kept`, what it cannot; `fromEditor` needs that same
 * `kept` to put it back. Given the stored text and its untouched shown form as well, `fromEditor`
 * carries over only what was edited.
 */
import { expect, test } from 'vitest'
import { fromEditor } from './editedText'
import { forEditor } from './richText'

// Each row holds the name, the stored markup and what the editor is to show.
test.each([
  ['a size is no font tag', '<p style="font-size:20px">font</p><font color="red">红</font>', '<p style="font-size:20px"><span style="font-size:20px">font</span></p><b>红</b>'],
  ['what a word processor leaves behind goes, its text stays', '<p><o:SmartTagType name="x">三月</o:SmartTagType></p>', '<p>三月</p>'],
  ['a price that was crossed out stays so', '<del>398</del> 298', '<s>398</s> 298'],
  ['unknown tags become what the editor shows', '<section><mark>重点</mark></section>', '<div><span>重点</span></div>'],
  ['a paragraph\'s colour goes to its letters, unless they have their own', '<p style="color:red">红<b>粗</b><span style="color:blue">蓝</span></p>黑', '<p style="color:red"><span style="color:red">红</span><b><span style="color:red">粗</span></b><span style="color:blue">蓝</span></p>黑'],
])('%s', (_, html, shown) => {
  expect(forEditor(html).html).toBe(shown)
})

// Handlers go, and so do style declarations with addresses. The tab written as `&#9;` does not
// hide a javascript address, which is emptied; `&colon;` stays literal text, its ampersand
// escaped.
test.each([
  ['<img src="1.png" OnError=alert(1)>', '<img src="1.png">'],
  ['<p title="><img src=x onerror=alert(1)>">字</p>', '<p>字</p>'],
  ['<img alt=\'" onerror=alert(1) "\' src="1.png" srcset="2.png 2x">', '<img alt="&#34; onerror=alert(1) &#34;" src="1.png">'],
  ['<img alt="\\" title="x onerror=alert(1) ">', '<img alt="&#92;">'],
  ['<a href="java&#9;script:alert(1)">字</a><a href="javascript&colon;alert(1)">字</a>', '<a href>字</a><a href="javascript&#38;colon;alert(1)">字</a>'],
  ['<p style="color:red;background:url(a;b)">字</p><p style="background:u\\72l(a)">字</p>', '<p style="color:red"><span style="color:red">字</span></p><p style>字</p>'],
  ['<math><x onclick=alert(1)>字</x></math><button formaction="javascript:alert(1)">字</button>', '<span><span>字</span></span><span>字</span>'],
  ['字<script>alert(1)</script><style>p{}</style><!-- > --><<img src=x onerror=alert(1)', '字&lt;<img src="x">'],
])('nothing runs in the editor: %s', (html, shown) => {
  expect(forEditor(html).html).toBe(shown)
})

// These already have the editor's form, so entities, classes and styles must come through to the
// letter.
test.each([
  '<p class="ql-align-center" style="line-height:2;font-family:&#34;Song Ti&#34;,serif">&ldquo;水温&rdquo;&nbsp;&lt; 40&#8451;</p>',
  '<h2>步骤</h2><ol><li class="ql-indent-1"><strong><em><u>洁面</u></em></strong></li></ol><ul data-checked="true"><li><s>旧</s><br></li></ul><hr>',
  '<p><a href="https://a.cn/?b=1:2#c">说明</a><a href="/pages/tabBar/home">首页</a><img src="data:image/png;base64,AA==" alt="图片" width="50%"></p>',
])('the editor gets as it is: %s', (html) => {
  expect(forEditor(html).html).toBe(html)
})

test('steps within steps stay where they are', () => {
  // The editor's list is flat, with depth in a class; coming back, indented steps move into a list
  // inside the step before them.
  const flat = '<ol><li>洁面</li><li class="ql-indent-1">卸妆</li><li class="ql-indent-1">冲洗</li><li>敷膜</li></ol><ul><li>完</li></ul>'
  expect(fromEditor(flat, [])).toBe('<ol><li>洁面<ol><li>卸妆</li><li>冲洗</li></ol></li><li>敷膜</li></ol><ul><li>完</li></ul>')
})

test('what the editor cannot show comes back whole, wherever it has gone', () => {
  // The inner table's end tag must not end the outer one.
  const table = '<table border="1"><tr><td><table><tr><td>内</td></tr></table></td></tr></table>'
  const film = '<video src="a.mp4"></video>'
  const { html, kept } = forEditor(`<p>前</p>${table}<p>后</p>${film}`)
  expect(html).not.toMatch(/table|<video/)
  expect(fromEditor(html, kept)).toBe(`<p>前</p>${table}<p>后</p>${film}`)
  // An edit before the table must not shift what is put back.
  expect(fromEditor(html.replace('<p>前</p>', '<p>新</p>'), kept)).toBe(`<p>新</p>${table}<p>后</p>${film}`)
  // A table that never closes must also come back as it was, with no end tag added.
  const unclosed = '<p>前</p><table><tr><td>没有结束'
  expect(fromEditor(forEditor(unclosed).html, forEditor(unclosed).kept)).toBe(unclosed)
})

/** Steps with a picture between them, as a computer writes them and as the editor shows them. */
const GIVEN = '<p class="lead">&ldquo;准备&rdquo;</p>\n<ol type="a"><li>洁面<p><img src="1.png"></p></li><li><p>敷膜</p></li></ol><p><img src="2.png"></p><ol start="3"><li>冲洗</li></ol>'
/**
 * Differs from `GIVEN` in more than the edits below: the class, the list attributes and the line
 * break are gone, quotes are decoded, and the picture inside a step has become a step of its own.
 */
const SHOWN = '<p>“准备”</p><ol><li>洁面</li><li><img src="1.png"></li><li>敷膜</li></ol><p><img src="2.png"></p><ol><li>冲洗</li></ol>'

// The first pair edits what is shown, the second is the only change expected in the stored text.
// With a third step in the first list, the next one starts at 4 instead of 3.
test.each([
  ['a step', ['<li>冲洗', '<li>温水冲洗'], ['<li>冲洗', '<li>温水冲洗']],
  ['another step, and those behind it count on', ['<li>敷膜</li>', '<li>敷膜</li><li>等待</li>'], ['<li><p>敷膜</p></li></ol><p><img src="2.png"></p><ol start="3">', '<li><p>敷膜</p></li><li>等待</li></ol><p><img src="2.png"></p><ol start="4">']],
  ['a paragraph', ['<p>“准备”</p>', '<p>开始</p>'], ['<p class="lead">&ldquo;准备&rdquo;</p>\n', '<p>开始</p>']],
  ['a paragraph that goes', ['<p>“准备”</p>', ''], ['<p class="lead">&ldquo;准备&rdquo;</p>\n', '']],
])('an edit changes nothing but %s', (_, [shown, edited], [before, after]) => {
  // Replacing a text that is not there changes nothing, so a mistyped row could pass unnoticed
  // without these two checks.
  expect(GIVEN).toContain(before)
  expect(SHOWN).toContain(shown)
  expect(fromEditor(SHOWN.replace(shown, edited), [], { given: GIVEN, untouched: SHOWN })).toBe(GIVEN.replace(before, after))
})

test('a text that was emptied is empty', () => {
  // An editor without text still holds a paragraph with a break, which must not be stored as
  // content.
  expect(fromEditor('<p><br></p>', [], { given: '<p>旧</p>', untouched: '<p>旧</p>' })).toBe('')
})
