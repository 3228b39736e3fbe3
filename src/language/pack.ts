import { ref } from 'vue'
import { stored } from '@/common/storage'

/** "en" for English; everything else reads Chinese. */
export const languageType = ref('')

/** Takes over the language that the device has stored. */
export function setLang() {
  languageType.value = stored.get('language') === 'en' ? 'en' : ''
}

/** How long something still takes: "59s后重新获取", and in English "Again in 59s". */
export const timeLeft = (seconds: number, text: string) => languageType.value === 'en' ? `${text} ${seconds}s` : `${seconds}s${text}`

class Text {
  constructor(readonly zh: string, readonly en: string) {}
}

/** A text in both languages: it is read out of the `pack` that holds it, in the active one. */
export const t = (zh: string, en: string) => new Text(zh, en)

type Packed<Texts> = Texts extends Text ? string : Texts extends (...args: never[]) => unknown ? Texts : { [Key in keyof Texts]: Packed<Texts[Key]> }

/** A table of texts, lists of texts and further tables; what is read follows the language at once. */
export function pack<Texts extends object>(texts: Texts): Packed<Texts> {
  for (const [key, value] of Object.entries(texts)) {
    if (value instanceof Text) {
      Object.defineProperty(texts, key, { get: () => languageType.value === 'en' ? value.en : value.zh })
    }
    else {
      pack(value)
    }
  }
  return texts as Packed<Texts>
}
