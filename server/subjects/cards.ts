/*
 * Answers the staff card, the store card and the customer reviews that go with them. A handler
 * first settles whom or which store is meant through member or branchOf, both of which refuse
 * anything of another merchant, and then copies chosen fields into the answer's shape. Pictures go
 * through session.picture on the way out. The handlers read the session's world and assign nothing
 * in it.
 */
import type { CardsApi } from '../../contract/cards'
import { timeText } from '../../src/rules/dates'
import { num, pageOf, refuse, Reply, type Answers } from '../answers'
import type { Session } from '../session'
import { workOf } from '../world/members'
import type { Branch, Person } from '../world/people'

const fullAddress = ({ sheng, shi, xian, address }: Branch) => sheng + shi + xian + address

function member({ world, person }: Session, user_id: unknown): Person {
  // Without a usable user_id the session's own person is meant, so a card asked for with no id is
  // one's own.
  if (!num(user_id)) return person
  return world.people.find(({ id, mch_id }) => id === num(user_id) && mch_id === person.mch_id) ?? refuse('员工不存在')
}

function branchOf({ world, person }: Session, store_id: unknown): Branch {
  return world.branches.find(({ id, mch_id }) => id === num(store_id) && mch_id === person.mch_id) ?? refuse('门店不存在')
}

export const cards: Answers<CardsApi> = {
  '/api/mch/home/getPersonCard': ({ user_id }, session) => {
    const { id, headimgurl, nickname, job_title, introduction = '', mch_store_id } = member(session, user_id)
    // A person may have no matching branch. The store fields then go out empty and the rest of the
    // card still works, where branchOf would refuse it altogether.
    const branch = session.world.branches.find(one => one.id === mch_store_id)
    return {
      id, user_id: id, mch_store_id,
      headimgurl: session.picture(headimgurl),
      employeeName: nickname,
      job_title,
      desc: introduction,
      shopName: branch?.name ?? '',
      address: branch ? fullAddress(branch) : '',
      latitude: branch?.latitude ?? '',
      longitude: branch?.longitude ?? '',
      shopTel: branch?.mobile ?? '',
    }
  },

  '/api/mch/home/getMchStoreCard': ({ mch_store_id }, session) => {
    const branch = branchOf(session, mch_store_id)
    // People marked noCard are missing from this list, though getCardComment still counts their
    // reviews for the store.
    const staff = session.world.people.filter(one => one.mch_store_id === branch.id && !one.noCard)
    return {
      store_info: {
        mch_store_id: branch.id, shopname: branch.name, business_hours: branch.business_hours, address: fullAddress(branch),
        latitude: branch.latitude, longitude: branch.longitude, manager_mobile: branch.manager_mobile,
      },
      employee_list: staff.map(({ id, headimgurl, nickname, job_title, introduction = '' }) => ({
        user_id: id, headimgurl: session.picture(headimgurl), employeeName: nickname, job_title, desc: introduction,
      })),
    }
  },

  '/api/mch/home/getCardComment': ({ type, page, limit, user_id, mch_store_id }, session) => {
    const { world } = session
    const about = type === 'mch_store'
      ? world.people.filter(one => one.mch_store_id === branchOf(session, mch_store_id).id)
      : [member(session, user_id)]
    // A review is taken once even if several of the people match it, because some stops at the
    // first match.
    const reviews = world.cardReviews.filter(review => about.some(one => workOf(one)(review)))
    // Paging happens before staff and customer are looked up. A review that lacks either is
    // dropped from its page, so a page can be shorter than limit while total still counts the
    // review.
    const rows = pageOf(reviews, page, limit).flatMap((review) => {
      const staff = about.find(({ id }) => id === review.user_id)
      const customer = world.customers.find(({ id }) => id === review.customer)
      // For a store the closing spread overwrites user_name and headimgurl with the customer's, so
      // it has to stay last.
      return staff && customer
        ? [{
            user_name: staff.nickname, headimgurl: session.picture(staff.headimgurl),
            service_arr: review.services, stars: review.stars, content: review.content, add_time: timeText(review.created),
            img: session.picture(customer.headimgurl), consumerName: customer.user_name,
            shopname: world.branches.find(({ id }) => id === staff.mch_store_id)?.name ?? '',
            ...type === 'mch_store' && { user_name: customer.user_name, headimgurl: session.picture(customer.headimgurl) },
          }]
        : []
    })
    return new Reply(rows, { total: reviews.length })
  },
}
