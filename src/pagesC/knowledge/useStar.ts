import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'

interface Starred {
  id: number
  star_status?: boolean
}

/** Keeps the channel (2) or question (3) that is `shown` among the person's favourites. `count` changes how many people are said to do so. */
export function useStar<One extends Starred>(type: 2 | 3, shown: () => One | undefined, count: (one: One, by: number) => void) {
  function mark(one: One, on: boolean) {
    if (!!one.star_status === on) return
    one.star_status = on
    count(one, on ? 1 : -1)
  }

  const { submit: turn } = useRowSubmit(({ id }: One) => id, async (one) => {
    const before = !!one.star_status
    mark(one, !before)
    const answer = await save('/api/mch/school/star', { type, id: one.id, action: before ? 'del' : 'save' })
    // it may have been read anew meanwhile
    mark(shown() ?? one, answer.ok ? !before : before)
    if (!answer.ok) tell(answer)
  })
  return { turn }
}
