import { uploadFile } from './req/upload'

/** Uploads picked photos; what was sent once is not sent again when a later step failed. A refusal is thrown. */
export function useUploads() {
  const known = new Map<string, string>()

  async function urlOf(photo: string) {
    const before = known.get(photo)
    if (before) return before
    const answer = await uploadFile(photo)
    if (answer.code !== 0) throw answer
    known.set(photo, answer.data.url)
    return answer.data.url
  }

  return (photos: string[]) => Promise.all(photos.map(urlOf))
}
