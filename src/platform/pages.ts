import type { ComponentInternalInstance } from 'vue'

/** The page on top, or one that lies so many below it. */
export function openedPage(below = 0) {
  const pages = getCurrentPages()
  return pages[pages.length - 1 - below]
}

/** The route of the page on top, with its query as it was given. */
export const openedAddress = () => (openedPage() as unknown as { $page: { fullPath: string } }).$page.fullPath

const openedIn = (folders: RegExp) => folders.test(openedPage()?.route ?? '')

/** Whether the page on top belongs to the staff. */
export const onStaffSide = () => openedIn(/^pages(C|\/pagestore(?!\/closeaccount))\//)

/** Whether it belongs to the mall or a merchant, neither to the staff nor to the door. */
export const inMall = () => !onStaffSide() && !openedIn(/^pages\/(login|formPage)\//)

/** What is chosen is gold, and orange in the mall, in the tone for words. */
export const accent = () => inMall() ? 'var(--mall-text)' : 'var(--gold-text)'

/** Whether a control is part of the page on top. */
export function standsOnTop(control: ComponentInternalInstance | null) {
  const page: unknown = openedPage()
  while (control && control.proxy !== page) control = control.parent
  return !!control
}
