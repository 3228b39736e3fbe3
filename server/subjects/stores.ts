import type { StoresApi } from '../../contract/stores'
import { num, pageOf, type Answers } from '../answers'
import type { Session } from '../session'
import type { Branch, Person } from '../world/people'

const BOSS = 1

/** The boss sees every store of the merchant, everybody else the own one. */
export function visibleStores({ world, person }: Session): Branch[] {
  return world.branches.filter(({ id, mch_id }) => person.is_boss === BOSS ? mch_id === person.mch_id : id === person.mch_store_id)
}

function staffCode({ is_boss }: Person) {
  if (is_boss === BOSS) return 2
  return is_boss ? 3 : 1
}

export const stores: Answers<StoresApi> = {
  '/api/mch/user/myCustomerHomepage': (_, session) => ({
    mchStore: visibleStores(session).map(({ id, name }) => ({ id, mch_name: session.merchant.name, store_name: name })),
  }),

  '/api/mch/mchStore/getMchEmployeeList': ({ mch_store_id }, session) => {
    const store = visibleStores(session).find(({ id }) => id === num(mch_store_id))
    return session.world.people.filter(one => store && one.mch_store_id === store.id).map(({ id, nickname }) => ({ user_id: id, user_name: nickname }))
  },

  '/api/mchMember/storeList': (_, session) => visibleStores(session).map(({ id, name, img }) => ({ id, name, img: session.picture(img) })),

  '/api/store/getInfo': (_, { merchant }) => ({ mch_id: merchant.id, mch_name: merchant.name }),

  '/api/mchEmployee/getList': ({ page, limit, mch_store_id }, session) => {
    const { world } = session
    const stores = visibleStores(session).map(({ id }) => id).filter(id => !num(mch_store_id) || id === num(mch_store_id))
    const staff = world.people.filter(one => stores.includes(one.mch_store_id))
    return {
      count: staff.length,
      list: pageOf(staff, page, limit).map(one => ({
        id: one.id,
        user_id: one.id,
        name: one.nickname,
        phone: one.mobile,
        headimgurl: session.picture(one.headimgurl),
        rule: staffCode(one),
        rule_name: one.rule,
        mch_id: one.mch_id,
        mch_store_id: one.mch_store_id,
        mch_store_name: world.branches.find(({ id }) => id === one.mch_store_id)?.name ?? '',
      })),
    }
  },
}
