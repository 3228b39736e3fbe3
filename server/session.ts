import { Refusal } from './answers'
import type { Settings } from './settings'
import type { Merchant, Person } from './world/people'
import type { World } from './world'

/** Who asks, from where, and what the server knows. */
export class Session {
  constructor(
    readonly world: World,
    readonly settings: Settings,
    /** Address that the app reached the server at. */
    readonly origin: string,
    /** The login that it comes with. */
    readonly token: string,
  ) {}

  /** Address of a picture: one of the operator's by its place, one that was sent as it is. */
  picture(path: string) {
    return /^https?:/.test(path) ? path : `${this.origin}/operator/${path}`
  }

  get visitor() {
    return !this.world.logins.has(this.token)
  }

  /** The person who is logged in; asking for one ends a call of nobody. */
  get person(): Person {
    const person = this.world.people.find(({ id }) => id === this.world.logins.get(this.token))
    if (!person) throw new Refusal('请先登录', 401)
    return person
  }

  get merchant(): Merchant {
    const merchant = this.world.merchants.find(({ id }) => id === this.person.mch_id)
    if (!merchant) throw new Refusal('商户不存在')
    return merchant
  }
}
