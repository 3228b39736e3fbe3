/** Shows pictures over the whole screen, beginning with one of them. */
export function previewPictures(urls: string[], current: number) {
  // #ifdef H5
  void import('./browserPreview').then(({ show }) => show(urls, current))
  // #endif
  // #ifndef H5
  uni.previewImage({ urls, current, loop: true })
  // #endif
}
