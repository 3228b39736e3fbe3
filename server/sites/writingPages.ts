/*
 * Serves an editor page for one stored text and takes the changed text back. A GET looks the
 * writing up by the key in the path and puts its text into the HTML that `page` builds. The save
 * button there posts the editor's inner HTML to the same address, and POST hands that body to
 * `rewrite`. Each request looks the key up anew, so an unknown key gets a 404 for both.
 */
import { Hono } from 'hono'
import { randomUUID } from 'node:crypto'
import { rewrite, textOf } from '../rules/guides'
import type { World } from '../world'

/** Where a computer edits one text. Its key opens that text and nothing else. */
export function writingPages(world: World) {
  const pages = new Hono()

  pages.get('/:key', (context) => {
    const writing = world.writings.get(context.req.param('key'))
    if (!writing) return context.notFound()
    // Made anew for each request. The header and the script tag must carry the same value, or the
    // browser does not run the editor's own script.
    const nonce = randomUUID()
    // what a text brings along does not run here
    context.header('content-security-policy', `default-src 'none'; img-src * data:; media-src *; style-src 'unsafe-inline'; connect-src 'self'; script-src 'nonce-${nonce}'`)
    return context.html(page(textOf(world, writing), nonce))
  })

  pages.post('/:key', async (context) => {
    const writing = world.writings.get(context.req.param('key'))
    if (!writing) return context.notFound()
    // The body is the bare HTML of the editor, not JSON, so it is read as text.
    rewrite(world, writing, await context.req.text())
    return context.json({ saved: true })
  })

  return pages
}

/**
 * The text goes in as a JavaScript string literal with each `<` written as an escape, so a
 * `</script>` inside it cannot end the script block early. The tool buttons cancel mousedown
 * because the editor would otherwise lose its selection before `execCommand` works on it.
 */
const page = (text: string, nonce: string) => `<!doctype html><html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>编辑文本</title>
<style>body{max-width:820px;margin:32px auto;padding:0 24px;font:16px/1.7 system-ui,sans-serif;color:#1d1b19;background:#f8f8f8}#text{min-height:60vh;padding:24px;background:#fff;border-radius:12px;outline:0}img{max-width:100%}table{width:100%;border-collapse:collapse}td{height:28px;padding:6px;border:1px solid #d8d2ca}nav{display:flex;gap:8px;margin:16px 0}button{padding:8px 18px;border:0;border-radius:20px;font:inherit;background:#fff;cursor:pointer}#save{margin-left:auto;color:#fff;background:#b7905b}</style>
<nav><button data-do="bold">加粗</button><button data-do="formatBlock" data-with="h2">标题</button><button data-do="insertUnorderedList">列表</button><button data-do="insertHTML" data-with="<table><tr><td></td><td></td></tr><tr><td></td><td></td></tr></table><p><br></p>">表格</button><span id="note"></span><button id="save">保存</button></nav>
<div id="text" contenteditable></div>
<script nonce="${nonce}">
const [text, save, note] = ['text', 'save', 'note'].map(id => document.getElementById(id))
text.innerHTML = ${JSON.stringify(text).replace(/</g, '\\u003c')}
for (const tool of document.querySelectorAll('[data-do]')) {
  tool.onmousedown = event => event.preventDefault()
  tool.onclick = () => document.execCommand(tool.dataset.do, false, tool.dataset.with)
}
save.onclick = async () => {
  const answer = await fetch(location.href, { method: 'POST', body: text.innerHTML }).catch(() => undefined)
  note.textContent = answer && answer.ok ? '已保存' : '保存失败，请重试'
}
</script></html>`
