import type { ChapterDraft } from '@contract/teaching'
import type { Id } from '@contract/envelope'
import { stored } from '@/common/storage'

export type ChapterKind = 'channel' | 'camp'

/** A list hands the chapters of one of its rows to the page that edits them. */
export function handOver(kind: ChapterKind, id: Id, chapters: ChapterDraft[] | undefined) {
  stored.remove('chapterList', 'chapterOwner')
  if (!chapters) return
  stored.set('chapterList', JSON.stringify(chapters))
  stored.set('chapterOwner', `${kind}-${id}`)
}

/** Nothing when others were handed over, or none: saving those would take the place of the real ones. */
export function handedOver(kind: ChapterKind, id: Id): ChapterDraft[] | undefined {
  return stored.get('chapterOwner') === `${kind}-${id}` ? JSON.parse(stored.get('chapterList')) : undefined
}
