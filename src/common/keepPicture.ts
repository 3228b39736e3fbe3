import { pack, t } from '@/language/pack'
import { savePicture } from '@/platform/album'
import { toast } from './feedback'

const texts = pack({
  saved: t('图片已保存', 'Picture saved'),
  failed: t('图片没有保存，请重试', 'The picture was not saved, please try again'),
})

/** Puts a picture into the album and says whether it got there. */
export async function keepPicture(url: string) {
  toast(await savePicture(url) ? texts.saved : texts.failed)
}
