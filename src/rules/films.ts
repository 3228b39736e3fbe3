/** A file's ending says what it is, wherever it stands in the address: more may follow, such as a size. The first one counts. */
const ENDING = /\.(?:(mp4|mov|m4v|webm|3gp|avi|mkv)|(png|jpe?g|jfif|webp|avif|hei[cf]|gif|bmp)|pdf|docx?|xlsx?|pptx?|txt|zip|mp3)(?![a-z\d])/i

export const isFilm = (url: string) => !!ENDING.exec(url)?.[1]
export const isSurelyPicture = (url: string) => !!ENDING.exec(url)?.[2]

/** Some stores give files names of their own: what is nothing else was added as a picture. */
export const isPicture = (url: string) => isSurelyPicture(url) || !ENDING.test(url)

/** A film's first picture. */
export const posterOf = (url: string) => `${url}?x-oss-process=video/snapshot,t_0,f_jpg`

/** What an image can draw of a file. */
export const stillOf = (url = '') => isFilm(url) ? posterOf(url) : url
