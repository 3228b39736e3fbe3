/** The end of an uploaded file's address, before anything that is asked of it, says what it is. */
const endsIn = (kinds: string) => {
  const end = new RegExp(`^[^?#]*\\.(${kinds})($|[?#])`, 'i')
  return (url: string) => end.test(url)
}

export const isFilm = endsIn('mp4|mov|m4v|webm|3gp|avi|mkv')
export const isPicture = endsIn('png|jpe?g|webp|hei[cf]|gif|bmp')

/** A film's first picture. */
export const posterOf = (url: string) => `${url}?x-oss-process=video/snapshot,t_0,f_jpg`

/** What an image can draw of a file. */
export const stillOf = (url = '') => isFilm(url) ? posterOf(url) : url
