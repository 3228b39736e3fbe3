import { pack, t } from '@/language/pack'
import { OPENED, saveFile } from '@/platform/album'
import { toast } from './feedback'

const texts = pack({
  saved: t('图片已保存', 'Picture saved'),
  opened: t('图片已打开，请在那里保存', 'The picture is open: save it there'),
  failed: t('图片没有保存，请重试', 'The picture was not saved, please try again'),
})

/** Puts a picture into the album and says whether it got there. */
export async function keepPicture(url: string) {
  const saved = await saveFile(url)
  toast(saved === OPENED ? texts.opened : saved ? texts.saved : texts.failed)
}
