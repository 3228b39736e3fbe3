/*
 * Answers questions about stores and their staff for lists and pickers. What a person gets starts
 * from visibleStores or visibleStaff and is then narrowed by store and search words and cut into
 * pages. The records are mapped to the field names of each reply last, so filters work on the
 * stored names. The merchant's own information is also open to visitors.
 */
import type { PagedSearch, StoresApi } from '../../contract/stores'
import { SCOPES } from '../../src/rules/staff'
import { num, open, pageOf, type Answers, type Sent } from '../answers'
import { visibleStaff, visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { ROLES } from '../world/people'

/**
 * Without a search this gives an empty string, which every name includes, so nothing is filtered
 * out.
 */
const words = (search: unknown) => String(search ?? '').trim()

/** One page where one is asked for, else all of them. */
const paged = <Row>(rows: Row[], { is_page, page, limit }: Sent<Partial<PagedSearch>>) => String(is_page) === 'true' ? pageOf(rows, page, limit) : rows

export const stores: Answers<StoresApi> = {
  '/api/mch/user/myCustomerHomepage': ({ search, ...pages }, session) => ({
    mchStore: paged(visibleStores(session).filter(({ name }) => name.includes(words(search))), pages)
      .map(({ id, name, manager }) => ({ id, mch_name: session.merchant.name, store_name: name, manager })),
  }),

  '/api/mch/mchStore/getMchEmployeeList': ({ mch_store_id, search, only_emp, ...pages }, session) => {
    // The store has to match here, whereas getList below shows the staff of several stores when
    // none is chosen. only_emp leaves out the boss.
    const staff = visibleStaff(session).filter(one => one.mch_store_id === num(mch_store_id) && one.nickname.includes(words(search)) && !(only_emp && one.is_boss === SCOPES.boss))
    // A missing picture is passed on as it is, not turned into an address.
    return paged(staff, pages).map(({ id, nickname, job_title, headimgurl }) => ({ user_id: id, user_name: nickname, job_title, img: headimgurl && session.picture(headimgurl) }))
  },

  '/api/mchMember/storeList': (_, session) => visibleStores(session).map(({ id, name, img }) => ({ id, name, img: session.picture(img) })),

  /** Whoever follows a link looks at the goods of the first merchant; a shopper has none. */
  '/api/store/getInfo': open((_, session: Session) => {
    // The visitor is tested first, so that the person is looked at only for a session that is not
    // a visitor's. Id 0 with an empty name stands for no merchant.
    if (!session.visitor && !session.person.mch_id) return { mch_id: 0, mch_name: '' }
    const { id, name } = session.visitor ? session.world.merchants[0] : session.merchant
    return { mch_id: id, mch_name: name }
  }),

  '/api/mchEmployee/getList': ({ page, limit, mch_store_id }, session) => {
    const { world } = session
    // A store id that num turns into 0 switches the filter off. The count is taken from this list
    // before paging, so it covers more than the page shown.
    const staff = visibleStaff(session).filter(one => !num(mch_store_id) || one.mch_store_id === num(mch_store_id))
    return {
      count: staff.length,
      list: pageOf(staff, page, limit).map(one => ({
        id: one.id,
        user_id: one.id,
        name: one.nickname,
        phone: one.mobile,
        headimgurl: session.picture(one.headimgurl),
        rule: one.role,
        identity: one.is_boss,
        rule_name: ROLES.find(({ id }) => id === one.role)?.name ?? '',
        mch_id: one.mch_id,
        mch_store_id: one.mch_store_id,
        mch_store_name: world.branches.find(({ id }) => id === one.mch_store_id)?.name ?? '',
      })),
    }
  },
}
