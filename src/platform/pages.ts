/** The page on top, or one that lies so many below it. */
export function openedPage(below = 0) {
  const pages = getCurrentPages()
  return pages[pages.length - 1 - below]
}
