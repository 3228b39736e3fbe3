import { sum } from '../../src/rules/money'
import { nextId, type World } from '../world'

export const pointsOf = ({ pointsEntries }: World, user_id: number) => sum(pointsEntries.filter(entry => entry.user_id === user_id).map(({ points }) => points))

/** The one way in which a shopper's points come or go. */
export function movePoints(world: World, user_id: number, name: string, points: number) {
  if (points) world.pointsEntries.push({ id: nextId(world.pointsEntries), user_id, name, points, created: new Date() })
}
