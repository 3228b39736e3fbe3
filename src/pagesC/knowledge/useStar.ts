import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'

interface Starred {
  id: number
  star_status?: boolean
}

/** Keeps channels (2) or questions (3) among the person's favourites. `count` changes how many people are said to do so. */
export function useStar<One extends Starred>(type: 2 | 3, count: (one: One, by: number) => void) {
  function mark(one: One, on: boolean) {
    one.star_status = on
    count(one, on ? 1 : -1)
  }

  const { submit: turn } = useRowSubmit(({ id }: One) => id, async (one) => {
    const before = !!one.star_status
    mark(one, !before)
    const answer = await save('/api/mch/school/star', { type, id: one.id, action: before ? 'del' : 'save' })
    if (answer.ok) return
    mark(one, before)
    tell(answer)
  })
  return { turn }
}
