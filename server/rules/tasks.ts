import type { Session } from '../session'
import { workOf } from '../world/members'
import type { Task } from '../world/tasks'
import { visibleStaff, visibleStores } from './visibleStores'

/** Whether the person may look at a task: an own one, one of a store in view, or of somebody who works there now. */
export function seesTask(session: Session) {
  const { mch_id } = session.person
  const isOwn = workOf(session.person)
  const stores = visibleStores(session).map(({ id }) => id)
  const staff = visibleStaff(session).map(({ id }) => id)
  return (task: Task) => isOwn(task) || task.mch_id === mch_id && (stores.includes(task.mch_store_id) || staff.includes(task.user_id))
}
