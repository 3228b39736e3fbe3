/*
 * Describes the buttons of an editor's toolbar in two groups, each button with its name, its
 * Chinese label and its icon. The raw imports bring in the icons as SVG text, and the order of the
 * arrays is the order of the entries.
 */
import bold from 'lucide-static/icons/bold.svg?raw'
import center from 'lucide-static/icons/align-center.svg?raw'
import divider from 'lucide-static/icons/minus.svg?raw'
import header from 'lucide-static/icons/heading.svg?raw'
import image from 'lucide-static/icons/image.svg?raw'
import ins from 'lucide-static/icons/underline.svg?raw'
import italic from 'lucide-static/icons/italic.svg?raw'
import more from 'lucide-static/icons/ellipsis.svg?raw'
import redo from 'lucide-static/icons/redo.svg?raw'
import right from 'lucide-static/icons/align-right.svg?raw'
import undo from 'lucide-static/icons/undo.svg?raw'

/**
 * Checks the spelling of the entries below, not their completeness: a name added here without an
 * entry in FIRST or SECOND still compiles.
 */
export type Tool = 'undo' | 'redo' | 'image' | 'bold' | 'more' | 'italic' | 'ins' | 'header' | 'center' | 'right' | 'divider'

interface Drawn {
  tool: Tool
  label: string
  /**
   * SVG markup, not an address to load.
   */
  drawing: string
}

/** Always at hand, and behind "更多". */
export const FIRST: Drawn[] = [
  { tool: 'undo', label: '撤销', drawing: undo },
  { tool: 'redo', label: '重做', drawing: redo },
  { tool: 'image', label: '图片', drawing: image },
  { tool: 'bold', label: '加粗', drawing: bold },
  { tool: 'more', label: '更多', drawing: more },
]
export const SECOND: Drawn[] = [
  { tool: 'italic', label: '斜体', drawing: italic },
  { tool: 'ins', label: '下划线', drawing: ins },
  { tool: 'header', label: '标题', drawing: header },
  { tool: 'center', label: '居中', drawing: center },
  { tool: 'right', label: '靠右', drawing: right },
  { tool: 'divider', label: '分割线', drawing: divider },
]
