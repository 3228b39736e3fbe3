import type { CourseRow } from '@contract/college'
import { openPage } from '@/common/routes'

/** A course may stand in several chapters. */
export const courseKey = ({ id, sp_id, spc_id }: CourseRow) => `${sp_id}-${spc_id}-${id}`

/** Opens a course in the chapter where a list has found it. */
export function openCourse({ id, sp_id, spc_id }: CourseRow) {
  openPage('/pagesC/knowledge/courseDetail', { id, spId: sp_id, spc_id })
}
