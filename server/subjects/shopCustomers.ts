/*
 * Shows a merchant who visited the shop, newest first, split into today, yesterday, the day before
 * and everything earlier. Paging comes before the split, so the sections describe one page of
 * visits, and a day can continue on the next page.
 */
import type { ShopCustomersActions, VisitorSection } from '../../contract/shopCustomers'
import { addDays, dayText, timeText } from '../../src/rules/dates'
import { num, pageOf, type Answers } from '../answers'
import { refuseEmployees } from '../rules/branches'

export const shopCustomers: Answers<ShopCustomersActions> = {
  'mch/shop_customer': ({ page }, session) => {
    refuseEmployees(session)
    const { world, merchant } = session
    const visits = world.shopVisits.filter(({ mch_id }) => mch_id === merchant.id).sort((one, other) => other.at.getTime() - one.at.getTime())
    // The page sent counts from 0, while pageOf is given one more.
    const shown = pageOf(visits, num(page) + 1, 10)
    const days = [0, -1, -2].map(ago => dayText(addDays(new Date(), ago)))

    /** Visits of one person on a day stand together. */
    function section(within: (day: string) => boolean, time: string): VisitorSection | undefined {
      // Works on the current page only and returns undefined, not an empty section, when no visit
      // falls in the period. Within a section, visits are grouped by person in order of their
      // latest visit.
      const own = shown.filter(({ at }) => within(dayText(at)))
      if (!own.length) return undefined
      const people = [...new Set(own.map(({ user_id }) => user_id))]
      return {
        time,
        res: people.map((user_id) => {
          const person = world.people.find(({ id }) => id === user_id)
          return own.filter(one => one.user_id === user_id)
            .map(({ event, at }) => ({ headimgurl: session.picture(person?.headimgurl ?? ''), zhanghao: person?.nickname ?? '', event, add_time: timeText(at) }))
        }),
      }
    }

    const [list1, list2, list3] = days.map(day => section(one => one === day, day))
    // The last section compares days as text, which follows time only while dayText writes year,
    // month and day in that order. The num beside it counts the visits on this page, not all of
    // them.
    return { num: shown.length, list: { list1, list2, list3, list4: section(day => day < days[2], '') } }
  },
}
