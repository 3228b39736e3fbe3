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

/** The page that a control is part of, whatever lies over that. */
export function pageOf(control: ComponentInternalInstance): object | undefined {
  const proxy = control.proxy ?? {}
  return '$page' in proxy || !control.parent ? proxy : pageOf(control.parent)
}

/** Whether a control is part of the page on top. */
export const standsOnTop = (control: ComponentInternalInstance | null) => !!control && pageOf(control) === openedPage()
