/** The end of an uploaded file's address says what it is. */
export const isFilm = (url: string) => /\.(mp4|mov|m4v|webm|3gp|avi|mkv)$/i.test(url)
export const isPicture = (url: string) => /\.(png|jpe?g|webp|hei[cf]|gif|bmp)$/i.test(url)

/** A film's first picture. */
export const posterOf = (url: string) => `${url}?x-oss-process=video/snapshot,t_0,f_jpg`
