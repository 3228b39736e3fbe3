/*
 * Answers requests about the labels that staff put on a customer's body pictures, and about the
 * performance plan of one item. Each handler goes through customerOf, directly or by way of one,
 * before it answers or changes anything. A label joins a customer, a portrait and a service item
 * by their ids and lives in world.portraitLabels, which listing, saving and deleting share. Item
 * names and colours are not kept with it: shown works them out on reading.
 */
import type { PortraitsApi } from '../../contract/portraits'
import { num, pageOf, refuse, type Answers } from '../answers'
import { keep, once } from '../once'
import { customerOf } from '../rules/customers'
import type { Session } from '../session'
import { nextId } from '../world'
import type { PlacedLabel } from '../world/portraits'

const HAD = '#f9c2eb'
const NOT_HAD = '#84befd'
const MEASURES = ['clientX', 'clientY', 'lineWidth', 'rotateNum', 'boxLeft', 'boxBtom'] as const

function shown({ world }: Session, { id, item_id, had, view }: PlacedLabel) {
  // A label whose item can no longer be found is still shown, with an empty name.
  const item_name = world.serviceItems.find(item => item.item_id === item_id)?.item_name ?? ''
  return { id, item_id, item_name, is_expend: had ? 1 as const : 0 as const, view_info: { ...view, bgColor: had ? HAD : NOT_HAD, value: item_name } }
}

/** A label of a customer whom the person may look at. */
function one(session: Session, id: unknown) {
  const label = session.world.portraitLabels.find(label => label.id === num(id)) ?? refuse('标签不存在')
  // Whose label it is becomes known only once it is found, so the customer is checked here, before
  // a caller can change or delete it.
  customerOf(session, label.customer)
  return label
}

export const portraits: Answers<PortraitsApi> = {
  '/api/mch/mchStore/getBodyPortraitList': ({ user_id }, session) => {
    const { world } = session
    const customer = customerOf(session, user_id)
    return world.portraits.map(({ id, name, url }) => ({
      id, name, url: session.picture(url),
      info: world.portraitLabels.filter(label => label.customer === customer.id && label.portrait === id).map(label => shown(session, label)),
    }))
  },

  '/api/mch/mchStore/saveBodyPortraitInfo': once(({ id, portrait_id, user_id, item_id, is_expend, view_info }, session) => {
    const { world, person } = session
    const customer = customerOf(session, user_id)
    const portrait = world.portraits.find(one => one.id === num(portrait_id)) ?? refuse('图片不存在')
    // The item has to belong to the merchant of the person who saves; existing is not enough.
    const item = world.serviceItems.find(one => one.item_id === num(item_id) && one.mch_id === person.mch_id) ?? refuse('请选择品项！')
    // Apart from type, only the names in MEASURES are taken from view_info, each turned into a
    // number, so other fields sent with it are dropped.
    const measures = Object.fromEntries(MEASURES.map(name => [name, num(view_info?.[name])]))
    const label = {
      customer: customer.id, portrait: portrait.id, item_id: item.item_id, had: num(is_expend) === 1,
      view: { ...measures, type: num(view_info?.type) ? 1 : 0 } as PlacedLabel['view'],
    }
    // A nonzero id means an edit. label carries no id, so Object.assign keeps the old one while
    // customer, portrait, item and view are replaced.
    if (num(id)) Object.assign(one(session, id), label)
    else keep(session, world.portraitLabels, label, () => ({ id: nextId(world.portraitLabels) }))
    return {}
  }),

  '/api/mch/mchStore/delBodyPortraitInfo': ({ p_info_id }, session) => {
    const label = one(session, p_info_id)
    session.world.portraitLabels = session.world.portraitLabels.filter(other => other !== label)
    return {}
  },

  '/api/mch/customer/getCustomerItemPerformancePlan': ({ customer_id, item_id, page, limit }, session) => {
    const { world } = session
    const customer = customerOf(session, customer_id)
    const services = world.services.filter(service => service.item_id === num(item_id))
    // Months are compared as text with the operands swapped, so "2024-03" comes before "2024-02".
    // filter has made a new array by then, so sorting does not reorder world.planRows.
    const rows = world.planRows
      .filter(row => row.customer === customer.id && services.some(({ product_id }) => product_id === row.product_id))
      .sort((row, other) => other.month.localeCompare(row.month))
    return {
      data: pageOf(rows, page, limit).map(({ month, type, product_id, amount, arrived_num, user_id }) => {
        const author = world.people.find(person => person.id === user_id)
        return {
          date: month, type, amount, arrived_num,
          product_name: services.find(service => service.product_id === product_id)?.product_name ?? '',
          user_name: author?.nickname ?? '',
          headimgurl: author ? session.picture(author.headimgurl) : '',
          mch_store_name: world.branches.find(({ id }) => id === author?.mch_store_id)?.name ?? '',
          c_user_name: customer.user_name,
        }
      }),
    }
  },
}
