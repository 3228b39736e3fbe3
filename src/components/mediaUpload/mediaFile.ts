/** A file of a form, as `mediaUpload` holds it. */
export interface MediaFile {
  /** 0 a picture, 1 a film. */
  type: 0 | 1
  url: string
  /** Seconds of a film. */
  duration?: number
}
