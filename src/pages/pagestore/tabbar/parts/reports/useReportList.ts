import type { ReportFilter, WorkReport } from '@contract/reports'
import type { Ref } from 'vue'
import { needsLogin } from '@/common/gate'
import { covered, usePagedList } from '@/common/lists'
import { post } from '@/common/req/network'

/** Reports, page by page. `filter` says which when a page is asked for, or nothing while that is not known. */
export function useReportList(filter: (words: string) => Promise<Omit<ReportFilter, 'page'> | undefined> | Omit<ReportFilter, 'page'>, words?: Ref<string>) {
  return usePagedList<WorkReport>((page, sought) => covered(page, async () => {
    const wanted = await filter(sought)
    if (!wanted) return { code: -1, message: '' }
    const answer = await post('/api/mch/work/getWorkReportList', { page, ...wanted })
    if (answer.ok) return { rows: answer.data.data }
    return answer.lost || needsLogin(answer) ? answer : { ...answer, message: '出错了，请联系管理员' }
  }), { id: ({ id }) => id, words })
}
