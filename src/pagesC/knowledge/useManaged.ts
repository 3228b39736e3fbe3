import type { Id } from '@contract/envelope'
import type { Ref } from 'vue'
import { asShown } from '@/common/asShown'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { onPulled } from '@/common/onPulled'
import { onShown } from '@/common/onReturn'
import type { Answer } from '@/common/req/answer'
import { afterSaves } from '@/common/req/saves'
import { useRowSubmit } from '@/common/submits'

const LIMIT = 10

/** What the managers of the college list: `id`, a picture and a title, and what each list says of its rows. */
interface Managed { id: Id, title: string }

/** A list of the college's managers. It is read anew whenever somebody comes back to it. `said`: what its rows say, by which one is deleted. */
export function useManaged<Row extends Managed>(
  ask: (page: number, limit: number, words: string, save: boolean) => Promise<Answer<{ dataCount?: number, list: Row[] }>>,
  remove: (id: Id) => Promise<Answer<string>>,
  said: (row: Row) => unknown,
  words?: Ref<string>,
) {
  const list = usePagedList<Row>(async (page, sought, saves) => {
    const answer = await ask(page, LIMIT, sought, saves)
    return answer.ok ? { rows: answer.data.list, count: answer.data.dataCount } : answer
  }, { id: ({ id }) => id, words })

  /** Rows of the same kind stay until the new ones are there. */
  const reload = (keep = true) => busy('加载中...', async () => afterSaves(() => list.reload({ keep })))

  const { submit: del } = useRowSubmit(({ id }: Managed) => id, async ({ ...row }: Row) => {
    if (!await confirmed('确定删除该课程?')) return
    const answer = await busy('', () => asShown(row, said, () => list.renew(row, true), () => remove(row.id)))
    if (!answer.ok) return tell(answer)
    toast(answer.data)
    await reload()
  })

  onShown(() => reload())
  onPulled(reload)

  return { list, reload, del }
}
