import type { ChapterDraft, ManagedCamp, ManagedChannel } from '@contract/teaching'
import type { Id } from '@contract/envelope'
import { stored } from '@/common/storage'

export type ChapterKind = 'channel' | 'camp'

/** Some servers leave out an empty list. */
export function chaptersOf(row: ManagedChannel | ManagedCamp) {
  return row.chapterList ?? (('chapterCount' in row ? row.chapterCount : row.chapterListCount) ? undefined : [])
}

/** A list hands the chapters of one of its rows to the page that edits them. */
export function handOver(kind: ChapterKind, row: ManagedChannel | ManagedCamp) {
  const { id } = row
  const chapters = chaptersOf(row)
  stored.remove('chapterList', 'chapterOwner')
  if (!chapters) return
  stored.set('chapterList', JSON.stringify(chapters))
  stored.set('chapterOwner', `${kind}-${id}`)
}

/**
 * What was handed over counts once: whoever comes back to the editor later would save old chapters over newer ones.
 * Nothing when others were handed over, or none.
 */
export function handedOver(kind: ChapterKind, id: Id): ChapterDraft[] | undefined {
  const chapters = stored.get('chapterOwner') === `${kind}-${id}` ? JSON.parse(stored.get('chapterList')) : undefined
  stored.remove('chapterList', 'chapterOwner')
  return chapters
}
