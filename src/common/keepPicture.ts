import { pack, t } from '@/language/pack'
import { BLOCKED, OPENED, saveFile } from '@/platform/album'
import { toast } from './feedback'

const texts = pack({
  saved: t('图片已保存', 'Picture saved'),
  opened: t('文件已打开，请在那里保存', 'The file is open: save it there'),
  blocked: t('浏览器拦截了新窗口，请允许后重试', 'The browser has blocked a new window: allow it and try again'),
  failed: t('图片没有保存，请重试', 'The picture was not saved, please try again'),
})

/** What a browser did in place of saving, if it may not read one of these files. */
export function insteadOfSaving(...places: (string | undefined)[]) {
  return places.includes(BLOCKED) ? texts.blocked : places.includes(OPENED) ? texts.opened : undefined
}

/** Puts a picture into the album and says whether it got there. */
export async function keepPicture(url: string) {
  const saved = await saveFile(url)
  toast(insteadOfSaving(saved) ?? (saved ? texts.saved : texts.failed))
}
