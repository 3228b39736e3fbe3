/** How the pages that list reports differ. */
export interface ReportLook {
  /** A report can be copied as text and shared. */
  copies?: boolean
  /** Names end with a colon, and what is long stands below its name. */
  apart?: boolean
  /** Of a hygiene check the photos are shown, not their addresses. */
  photos?: boolean
  /** The sample of such a photo opens, too. */
  samples?: boolean
  /** A comment stays in its box after it was sent, for the next report. */
  repeats?: boolean
}

export const FEED: ReportLook = { copies: true, apart: true, photos: true, samples: true }
export const HISTORY: ReportLook = { photos: true, repeats: true }
export const SEARCH: ReportLook = { repeats: true }
