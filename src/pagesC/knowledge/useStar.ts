import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'

interface Starred {
  id: number
  star_status: boolean
}

/** Keeps channels (2) or questions (3) among the person's favourites. */
export function useStar(type: 2 | 3) {
  const { submit: turn } = useRowSubmit(({ id }: Starred) => id, async (one) => {
    const before = one.star_status
    one.star_status = !before
    const answer = await save('/api/mch/school/star', { type, id: one.id, action: before ? 'del' : 'save' })
    if (answer.ok) return
    one.star_status = before
    tell(answer)
  })
  return { turn }
}
