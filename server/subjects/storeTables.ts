/*
 * Lists and saves the tables of a store, each tying a title and a period to one item. Both
 * handlers begin with own, which refuses employees and then accepts a store only from the branches
 * of the person's merchant. Saving runs under once and stores through keep.
 */
import type { StoreTablesApi } from '../../contract/storeTables'
import { timeText } from '../../src/rules/dates'
import { num, refuse, type Answers } from '../answers'
import { keep, once } from '../once'
import { branchesOf, refuseEmployees } from '../rules/branches'
import type { Session } from '../session'
import { nextId } from '../world'

function own(session: Session, store: unknown) {
  refuseEmployees(session)
  return branchesOf(session.world, session.person.mch_id).find(({ id }) => id === num(store)) ?? refuse('门店不存在')
}

export const storeTables: Answers<StoreTablesApi> = {
  '/api/crm/seckill/seckillList': ({ store_id }, session) => {
    const store = own(session, store_id)
    // The latest addition comes first; reverse works on the new array from map, so the stored
    // order is untouched.
    return session.world.storeTables.filter(table => table.store_id === store.id).map(({ id, title, created }) => ({ id, title, created_at: timeText(created) })).reverse()
  },

  '/api/crm/seckill/addOrModify': once(({ title, start, end, ps_id, condition_id, mch_store_id }, session) => {
    const { world } = session
    const store = own(session, mch_store_id)
    const brand = world.brands.find(({ id }) => id === num(ps_id)) ?? refuse('供应商不存在')
    // Items refer to their brand by name, not by id. An item of another brand is refused even if
    // its id exists.
    const item = world.items.find(one => one.id === num(condition_id) && one.brand === brand.name) ?? refuse('品项不存在')
    if (!title || !start || !end) refuse('请填写完整的表格信息')
    // The id and the creation time sit in a function apart from the fields of the form, as they
    // belong to a new record.
    keep(session, world.storeTables, { store_id: store.id, title, start, end, item_id: item.id }, () => ({ id: nextId(world.storeTables), created: new Date() }))
    return {}
  }),
}
