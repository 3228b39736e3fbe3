import { chosenSource } from '@/platform/album'
import { allowAgain, requestPermissions } from '@/platform/permissions'

/** Pictures from the camera or the album, made smaller where the phone can; none when the person gives up. A browser may hand over more than `count`. */
export async function pickPictures(count: number, sourceType = ['album', 'camera']): Promise<string[]> {
  const source = await chosenSource(sourceType)
  if (!source) return []
  const picked = await uni.chooseImage({ count, sourceType: source, sizeType: ['compressed'] }).catch(why => noCamera(source, why))
  return [picked?.tempFilePaths ?? []].flat()
}

/** To an album that may not be seen the phone leads by itself. */
async function noCamera(sourceType: string[], why: unknown) {
  if (sourceType.includes('camera')) await allowAgain('CAMERA', why)
  return undefined
}

/** One film, and how many seconds it lasts; a recording ends after `maxDuration`. */
export async function pickFilm(sourceType = ['album', 'camera'], maxDuration = 60) {
  if (!await requestPermissions('READ_EXTERNAL_STORAGE')) return undefined
  const picked = await uni.chooseVideo({ sourceType, maxDuration, compressed: true }).catch(why => noCamera(sourceType, why))
  return picked && { file: picked.tempFilePath, duration: picked.duration }
}
