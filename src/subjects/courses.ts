import type { CourseRow } from '@contract/college'
import { post } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'

/** The channels of a type, or all. */
export const channelsOf = (channel_type: number | null) => post('/api/mch/school/category', { channel_type, is_boss: (stored.get('userinfo') || undefined)?.is_boss ?? 0 })

/** A course may stand in several chapters. */
export const courseKey = ({ id, sp_id, spc_id }: CourseRow) => `${sp_id}-${spc_id}-${id}`

/** Opens a course in the chapter where a list has found it. */
export function openCourse({ id, sp_id, spc_id }: CourseRow) {
  openPage('/pagesC/knowledge/courseDetail', { id, spId: sp_id, spc_id })
}
