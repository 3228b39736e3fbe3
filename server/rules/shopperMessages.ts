/*
 * Gives the session's person only the messages bearing their id.
 */
import type { Session } from '../session'

export function shopperMessagesOf({ world, person }: Session) {
  return world.shopperMessages.filter(({ user_id }) => user_id === person.id)
}
