/** An activity of the whole mall, and when merchants can enter goods in it. */
export interface PlatformActivity {
  id: number
  name: string
  img: string
  type: 'pt' | 'ms'
  begins: Date
  ends: Date
  joinFrom: Date
  joinUntil: Date
}

/** Goods that a merchant has entered, in one of their sizes. */
export interface ActivityEntry {
  id: number
  activity_id: number
  mch_id: number
  goods_id: number
  sku_id: number
  price: number
  num: number
  /** 0 not submitted, 1 under review, 2 approved, 3 refused. */
  state: number
  reason: string
  submitted?: Date
  /** Each change of its pieces, and how many came to those that are sold. */
  changes?: { added: number }[]
}

export interface PlatformActivities {
  platformActivities: PlatformActivity[]
  activityEntries: ActivityEntry[]
}

const HOUR = 3_600_000

/** Name, kind, and when it begins and ends, in hours from now. */
const ACTIVITIES: [name: string, type: 'pt' | 'ms', begins: number, ends: number][] = [
  ['闺蜜一起拼', 'pt', -24, 168], ['每日秒杀会场', 'ms', -24, 240], ['年货拼团节', 'pt', 0.5, 240], ['会员日秒杀', 'ms', 0.5, 6], ['双十二秒杀', 'ms', -300, -270],
]

export function seedPlatformActivities(now: Date): PlatformActivities {
  const at = (hours: number) => new Date(now.getTime() + hours * HOUR)
  return {
    platformActivities: ACTIVITIES.map(([name, type, begins, ends], place) => ({
      id: place + 1, name, type, img: `images/care/${place + 21}.svg`, begins: at(begins), ends: at(ends), joinFrom: at(begins - 72), joinUntil: at(begins - 0.1),
    })),
    activityEntries: [],
  }
}
