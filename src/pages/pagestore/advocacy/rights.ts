import { knownUser } from '@/common/userInfo'
import { stored } from '@/common/storage'

/** Whoever leads or may show cases writes diaries, and everybody their own. */
export async function mayWrite(author?: number) {
  if ((stored.get('authority') || undefined)?.spokeman) return true
  const user = await knownUser()
  return !!user && (!!user.is_boss || user.id === author)
}
