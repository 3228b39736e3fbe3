import type { Person } from './people'

/** Points that a shopper earned or spent: what there is is their sum. */
export interface PointsEntry { id: number, user_id: number, name: string, points: number, created: Date }

export interface Points {
  pointsEntries: PointsEntry[]
  /** How often a day somebody can sign in, and how long that takes in seconds. */
  signRule: { times: number, wait: number }
}

const DAY = 86_400_000

export function seedPoints(people: Person[], now: Date): Points {
  return {
    pointsEntries: people.flatMap(({ id }, at) => [['购物赠送', 600], ['签到', 5], ['积分兑换', -105]].map(([name, points], place) => ({
      id: at * 3 + place + 1, user_id: id, name: String(name), points: Number(points), created: new Date(now.getTime() - (9 - place) * DAY),
    }))),
    signRule: { times: 1, wait: 3600 },
  }
}
