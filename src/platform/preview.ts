/** Shows pictures over the whole screen, beginning with one of them. */
export function previewPictures(urls: string[], current: number) {
  // #ifdef H5
  void import('./browserPreview').then(({ show }) => show(urls, current))
  // #endif
  // #ifndef H5
  uni.previewImage({ urls, current, loop: true })
  // #endif
}

/** Fetches a picture that is about to be drawn: a browser would begin only when its control stands. */
export function fetchPicture(url: string) {
  // #ifdef H5
  new Image().src = url
  // #endif
  void url
}
