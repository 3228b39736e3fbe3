/** The merchant's goods are looked after from two sides, each with the same pages in a folder of its own: every page is one control that is told its side. */
export interface Side {
  /** Pages are opened as `${side.folder}/myPro`. */
  folder: string
  /** Colour of what is chosen and of what goes on, for `color` and, as `--accent`, for styles. */
  accent: string
  /** Draws attention, such as to a stock that runs out. */
  warning: string
  /** Class beside `btn` of the button that closes a page; the staff's keeps its own colours. */
  button: string
}

/** The staff side. */
export const staffSide: Side = {
  folder: '/pages/pagestore/merchandise',
  accent: 'var(--gold-text)',
  warning: '#b7905b',
  button: '',
}

/** The merchant's back office in the mall. */
export const merchantSide: Side = {
  folder: '/pagesA/myStore',
  accent: 'var(--mall-text)',
  warning: '#ff1818',
  button: 'btn--mall',
}
