import { getCurrentInstance, ref, watch } from 'vue'
import { beginHistory } from '@/platform/editor'
import { queryIn } from '@/platform/place'
import { fromEditor } from '@/rules/editedText'
import { forEditor } from '@/rules/richText'

export interface Contents {
  html: string
  text: string
  delta: object
}

/** The platform's editor with the text that a page gives it: until that stands in it, nothing is typed and nothing read. */
export function useEditor(html: () => string) {
  const self = getCurrentInstance()?.proxy
  const stands = ref(false)
  let editor: UniApp.EditorContext | undefined
  let kept: string[] = []
  /** The text as the page gave it, and as the editor holds it untouched. */
  let given = ''
  let untouched = ''

  const contents = () => new Promise<Contents | undefined>((resolve) => {
    if (editor) editor.getContents({ success: (found: unknown) => resolve(found as Contents), fail: () => resolve(undefined) })
    else resolve(undefined)
  })

  function fill() {
    if (!editor) return
    stands.value = false
    given = html()
    const prepared = forEditor(given)
    kept = prepared.kept
    editor.setContents({
      html: prepared.html,
      complete: async () => {
        untouched = (await contents())?.html ?? ''
        beginHistory(self)
        stands.value = true
      },
    })
  }

  function onEditorReady() {
    queryIn(self).select('.editor').context((found) => {
      editor = (found as { context: UniApp.EditorContext }).context
      fill()
    }).exec()
  }

  watch(html, fill)

  /** The text as it is to be saved: one that nobody touched is the given one, to the letter. */
  async function read(): Promise<Contents | undefined> {
    const found = stands.value ? await contents() : undefined
    return found && { ...found, html: found.html === untouched ? given : fromEditor(found.html, kept, { given, untouched }) }
  }

  return { stands, onEditorReady, read, contents, editor: () => stands.value ? editor : undefined }
}
