import type { ReportFilter, WorkReport } from '@contract/reports'
import { busy } from '@/common/feedback'
import { needsLogin } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { post } from '@/common/req/network'

/** Reports, page by page. `filter` says which when a page is asked for, or nothing while that is not known. */
export function useReportList(size: number, filter: () => Promise<Omit<ReportFilter, 'page'> | undefined> | Omit<ReportFilter, 'page'>) {
  return usePagedList<WorkReport>(async (page) => {
    const wanted = await filter()
    if (!wanted) return { code: -1, message: '' }
    const ask = () => post('/api/mch/work/getWorkReportList', { page, ...wanted })
    // who scrolls on is not stopped
    const answer = await (page === 1 ? busy('', ask) : ask())
    if (answer.ok) return { rows: answer.data.data }
    return answer.lost || needsLogin(answer) ? answer : { ...answer, message: '出错了，请联系管理员' }
  }, { size, id: ({ id }) => id })
}
