import type { Id } from '@contract/envelope'
import type { WorkTemplateField } from '@contract/reports'
import type { Answer } from '@/common/req/answer'
import { post } from '@/common/req/network'

/** A template as the pages that change it hold it. */
export interface TemplateRecord { name: string, fields: WorkTemplateField[] }

/** The one that is changed, where it is listed, and how it was called there. */
export interface ListedTemplate { id: Id, name: string, type: number, mch_store_id: Id }

export const listedTemplate = (query: Record<string, string | undefined> = {}): ListedTemplate =>
  ({ id: Number(query.id), name: query.name ?? '', type: Number(query.types), mch_store_id: Number(query.mch_store_id) })

/** A template as it is by now, or the first `groups` of its fields. Its name stands in the list alone, and there the merchant's own may have taken its place. */
export async function readTemplate({ id: template_id, name, ...where }: ListedTemplate, groups?: number): Promise<Answer<TemplateRecord>> {
  const [template, list] = await Promise.all([
    post('/api/mch/work/getWorkTemplateInfo', { template_id }, true),
    post('/api/mch/work/getWorkTemplateList', where, true),
  ])
  if (!template.ok || !list.ok) return { ...template.ok ? list : template, data: undefined as never }
  const listed = list.data.find(({ id }) => id === template_id)
  return { ...template, data: { name: listed?.name ?? name, fields: template.data.slice(0, groups).flatMap(({ sublist }) => sublist) } }
}
