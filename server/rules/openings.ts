import { wholeAddress } from '../../src/rules/addresses'
import { nextId, type World } from '../world'
import { merchant, SHOP, type Merchant } from '../world/people'
import { profileFieldsFor } from '../world/profiles'
import { shiftClassesFor } from '../world/shifts'

/** So long an application is looked at, and a store that has registered. */
const REVIEW = 60_000
const ENTERPRISE = 1
const APPROVED = { mch_status: 1, mch_status_msg: '' }

/** A new merchant, with what every one begins with. */
export function found(world: World, about: Pick<Merchant, 'name' | 'realname' | 'tel' | 'scope_ids'> & Partial<Merchant>): Merchant {
  const id = nextId(world.merchants)
  const founded = { ...merchant(id, about.name, about.realname, about.tel, '', about.scope_ids), ...about }
  world.merchants.push(founded)
  world.shiftClasses.push(...shiftClassesFor(id))
  world.profileFields.push(...profileFieldsFor(id))
  return founded
}

export function approveStores({ merchants }: World) {
  for (const merchant of merchants) {
    if (merchant.registered && merchant.registered.getTime() + REVIEW <= Date.now()) Object.assign(merchant, { ...APPROVED, registered: undefined })
  }
}

/** Decides about the shops that merchants asked for: an enterprise has to show its licence. */
export function decideApplications(world: World) {
  for (const merchant of world.merchants) {
    const { shop, application } = merchant
    if (shop !== SHOP.asked || !application || application.sent.getTime() + REVIEW > Date.now()) continue
    const { storeName: name, storeTitle: shop_information, sellRange: shop_range, userName: realname, userPhone: tel, userAdd, address, storeType, upImg } = application
    if (Number(storeType) === ENTERPRISE && !upImg) {
      merchant.shop = SHOP.refused
      application.refused = '企业店铺需要上传营业执照'
      continue
    }
    Object.assign(merchant, { ...APPROVED, shop: SHOP.open, closed: false, name, shop_information, shop_range, realname, tel, address: wholeAddress(userAdd, address) })
  }
}
