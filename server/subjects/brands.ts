/*
 * Shows brands with their items and takes a merchant's applications to work with an item. Whether
 * an application may be sent depends on the newest earlier one of that merchant for the item, and
 * repeats of the same attempt are recognised so that they do not block themselves.
 */
import type { BrandsApi, ItemDetail } from '../../contract/brands'
import { isMobile } from '../../src/rules/addresses'
import { num, refuse, type Answers } from '../answers'
import { keep, made, once } from '../once'
import type { Session } from '../session'
import { nextId } from '../world'

/**
 * A new application starts with this status. It is not among the open ones, so a second
 * application is refused until the status changes.
 */
const REVIEWED = 3
/** An application may follow: the merchant is overdue, does not work with the item, or was refused. */
const OPEN = [-1, 0, 4]

const itemOf = ({ world }: Session, id: unknown) => world.items.find(item => item.id === num(id)) ?? refuse('品项不存在')

/** The newest first. */
function joined({ world, person }: Session, item: number) {
  // The filter yields a copy, so reversing it does not disturb the world's own order.
  return world.cooperations.filter(({ mch_id, item_id }) => mch_id === person.mch_id && item_id === item).reverse()
}

/**
 * Items belong to a brand by its name, not its id, so a renamed brand would lose its items in this
 * listing.
 */
export const brands: Answers<BrandsApi> = {
  '/api/mch/brandShop/brandShowData': (_, session) => session.world.brands.map(({ id, name, remarks }) => ({
    brand_id: id,
    brand_name: name,
    remarks,
    class_items: session.world.items.filter(({ brand }) => brand === name).map(({ id, name: item_name, pic, brand_status }) => ({
      item_id: id, item_name, item_pic: session.picture(pic), brand_status,
    })),
  })),

  '/api/mch/brandShop/brandShowDataDetail': ({ item_id }, session) => {
    const { id, name, pic, desc, content, contact } = itemOf(session, item_id)
    const item: ItemDetail = {
      item_name: name, item_pic: session.picture(pic), desc, content, items_join: joined(session, id).map(({ status }) => ({ status })),
    }
    // The answer is a list holding one item, and contact_information is absent when the item has
    // no contact.
    return [contact ? { ...item, contact_information: { ...contact, wx_url: session.picture(contact.wx_url) } } : item]
  },

  '/api/mch/brandShop/brandShopCreateData': once(({ item_id, apply_name, check_name, apply_mobile, apply_city, apply_desc = '' }, session) => {
    const { world, person } = session
    const { id } = itemOf(session, item_id)
    if (!person.is_boss && !person.rights.includes('itemHall')) refuse('没有申请合作的权限')
    const sent = made(session, world.cooperations)
    // Leaves out the application of this same attempt and judges the newest other one. With none
    // the status counts as 0, which is open; a newest status of 3 refuses, even if an older one
    // was 4.
    if (!OPEN.includes(joined(session, id).find(one => one !== sent)?.status ?? 0)) refuse('该品项已申请或合作中')
    if (!apply_name || !check_name || !apply_city || !isMobile(apply_mobile)) refuse('请填写完整的申请信息')
    keep(session, world.cooperations, { item_id: id, apply_name, check_name, apply_mobile, apply_city, apply_desc }, () => ({ id: nextId(world.cooperations), mch_id: person.mch_id, status: REVIEWED }))
    return {}
  }),
}
