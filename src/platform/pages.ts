import type { ComponentInternalInstance } from 'vue'

/** The page on top, or one that lies so many below it. */
export function openedPage(below = 0) {
  const pages = getCurrentPages()
  return pages[pages.length - 1 - below]
}

/** Whether a control is part of the page on top. */
export function standsOnTop(control: ComponentInternalInstance | null) {
  const page: unknown = openedPage()
  while (control && control.proxy !== page) control = control.parent
  return !!control
}
