/*
 * Answers the calls around the customer list: the tiles and the sales funnel that count customers,
 * the filtered list itself, the search, and adding or deleting one. Counts and lists both draw on
 * chosenCustomers; the counts go through listed, which first sets the scope that belongs to the
 * person's rank. rowOf then shapes a customer for the list page. Adding and deleting change
 * session.world, and deleting also clears up what refers to the customer.
 */
import type { CustomersApi, CustomerScreen, FunnelStage } from '../../contract/customers'
import { belongOf } from '../../src/rules/customers'
import { timeText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { num, pageOf, refuse, type Answers } from '../answers'
import { once } from '../once'
import { chosenCustomers, FILTERS, inOrder, monthIn } from '../rules/customerFilter'
import { isOpen, keepTask, WALK_IN } from '../rules/book'
import { addCustomer, customerOf, dropTasks, figuresOf, lastVisit, pastDay } from '../rules/customers'
import { achieved, earnedIn, targetOf } from '../rules/performance'
import { ledStores, visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { CUSTOMER_GRADES, CUSTOMER_STATES, stageOf, type Customer } from '../world/customers'
import { workOf } from '../world/members'
import type { Person } from '../world/people'

/** The boss and the store managers. */
const mayDelete = ({ is_boss }: Person) => [1, 2].includes(is_boss)

/**
 * An unknown value shows as a dash, so a row still has something to display.
 */
const nameOf = (options: typeof CUSTOMER_GRADES, value: number) => options.find(option => option.value === value)?.name ?? '—'

/** The customers whom the list shows for a choice when this person opens it from a figure. */
function listed(session: Session, store_id: unknown, screen: CustomerScreen = {}) {
  // The screen is spread last, so a customer_belong given by the caller replaces the one derived
  // from the person's rank.
  return chosenCustomers(session, store_id, { customer_belong: belongOf(session.person.is_boss), ...screen })
}

/**
 * Without the check an empty whole would give NaN%. Rounds to whole percents: 2 of 3 is 67%.
 */
const share = (part: number, whole: number) => `${whole ? Math.round(part / whole * 100) : 0}%`

function rowOf(session: Session, customer: Customer) {
  const { world, person } = session
  // Names come out in the order of world.people, not in the order of the stored ids.
  const staff = (ids: number[]) => world.people.filter(({ id }) => ids.includes(id)).map(({ nickname }) => nickname)
  const { id, user_name, instro, created, consumerType, consumerState, tags } = customer
  return {
    id, user_name, instro,
    headimgurl: session.picture(customer.headimgurl),
    registerTime: created,
    stage_str: stageOf(customer.stage)?.name ?? '',
    consultant: staff(customer.consultant),
    beautician: staff(customer.beautician),
    lastarriveTime: lastVisit(world, customer),
    stage: [
      { title: '客户类型', content: nameOf(CUSTOMER_GRADES, consumerType) },
      { title: '客户状态', content: nameOf(CUSTOMER_STATES, consumerState) },
      { title: '今年成交', content: figuresOf(world, customer).this_year_amount || '0' },
    ],
    tag_arr: world.tags.filter(({ tag_id }) => tags.includes(tag_id)).map(({ tag_name }) => ({ name: tag_name })),
    is_del: mayDelete(person) ? 1 : 0,
  }
}

export const customers: Answers<CustomersApi> = {
  '/api/mch/user/myCustomerNumber': ({ store_id }, session) => {
    // Leaves out the submenu entries with a falsy value, which stand for no choice, and counts the
    // others by running the filter once for each. A tile thus uses the same filter as the list.
    const tiles = (group: 'cli_type' | 'hierarchical' | 'arrival_times') =>
      FILTERS[group].submenu.filter(({ value }) => value).map(({ name, value }) => ({ name, value: listed(session, store_id, { [group]: value }).length }))
    return {
      user_count: listed(session, store_id).length,
      user_business_list: [...tiles('cli_type'), ...tiles('hierarchical')],
      arrival_times_list: tiles('arrival_times').map(({ name, value }) => ({ name: `到店${name}`, value })),
    }
  },

  '/api/mch/mchStore/getMchCustomerDataStatic': ({ date_type = 'this_month', mch_store_id }, session) => {
    const { world, person } = session
    // The store is looked up among those the person can see, so another store's number gives the
    // same empty answer as one that does not exist.
    const store = visibleStores(session).find(({ id }) => id === num(mch_store_id))
    if (!store) return {}
    const month = monthIn(date_type)
    // Decides whether the figures cover the whole store or just this person. Both conditions must
    // hold. The includes compares objects, not ids, so ledStores and visibleStores have to hand
    // out the same store objects.
    const whole = belongOf(person.is_boss) === 4 && ledStores(session).includes(store)
    // This choice runs through the target sum and the planned customers below, and the earned
    // amount follows the same flag, so target and result cover the same people.
    const staff = whole ? world.people.filter(one => one.mch_store_id === store.id) : [person]
    const count = (screen: CustomerScreen) => listed(session, store.id, screen).length
    const all = listed(session, store.id)
    // The ratio is taken against all listed customers, not against the stage before. With 200
    // customers and 50 in a stage it reads 25%, and the stages need not add up to 100%.
    const stage = (title: string, num2: number): FunnelStage => ({ title, num1: all.length, num2, ratio: share(num2, all.length) })
    // workOf turns a member into a test for plan rows. The set counts a customer with several rows
    // once, and line_01 then keeps just those who are also among the listed customers.
    const planned = new Set(world.planRows.filter(row => row.month === month && staff.some(one => workOf(one)(row))).map(({ customer }) => customer))
    // Takes the date type as it was sent, while the plan and the targets use the month derived
    // from it. The result serves both the paid stage and the closing rate.
    const paid = count({ valid_pay: date_type })
    return {
      top: { num1: sum(staff.map(one => targetOf(world, one, month))), num2: whole ? earnedIn(world, store.id, month) : achieved(world, person, month) },
      line_01: stage('目标规划', all.filter(({ id }) => planned.has(id)).length),
      line_02: stage('方案铺垫', count({ stage_id: 6 })),
      line_03: stage('方案确认', count({ stage_id: 7 })),
      line_04: stage('有效买单', paid),
      line_05: stage('成交跟进', count({ stage_id: 8 })),
      line_06: { title: '成交率', ratio: share(paid, all.length) },
    }
  },

  '/api/mch/user/listInit': () => ({
    filterData: [{ name: '筛选', type: 'radio', submenu: Object.entries(FILTERS).map(([id, { name, submenu }]) => ({ id, name, submenu })) }],
  }),

  '/api/mch/user/getCustomerList': ({ page, limit, screen, search, orgId }, session) => {
    const words = String(search ?? '').trim()
    // The name search comes before paging, so total counts what was found and not what fits the
    // page. Sorting also has to cover everything found before a page is cut, or each page would be
    // sorted on its own.
    const found = chosenCustomers(session, orgId, screen).filter(({ user_name }) => user_name.includes(words))
    return { total: found.length, data: pageOf(inOrder(session, found, screen), page, limit).map(customer => rowOf(session, customer)) }
  },

  /** What was planned for her goes too, and whoever comes in her place is a walk-in; the book and the care log keep what was done. */
  '/api/mch/customer/delCustomerInfo': ({ user_id }, session) => {
    const { world, person } = session
    // Resolves the customer through the session before anything is removed, and the id it returns
    // drives all the removals below.
    const { id } = customerOf(session, user_id)
    if (!mayDelete(person)) refuse('没有删除客户的权限')
    world.customers = world.customers.filter(customer => customer.id !== id)
    world.planRows = world.planRows.filter(({ customer }) => customer !== id)
    world.planNotes = world.planNotes.filter(({ customer }) => customer !== id)
    // The old tasks go before the loop below writes new ones for the open appointments.
    dropTasks(world, id)
    // The filter finishes its list before the loop starts, so overwriting fields of an appointment
    // cannot make the loop skip one. Object.assign changes the appointment in the book itself and
    // returns it, so keepTask already sees the walk-in.
    for (const appointment of world.appointments.filter(one => one.customer === id && isOpen(one))) keepTask(session, Object.assign(appointment, WALK_IN))
    return {}
  },

  '/api/mch/user/SearchCustomers': ({ name, shop_id, page, limit }, session) => {
    const words = String(name ?? '').trim()
    // No screen is passed here, so the scope by rank that listed adds does not apply to this
    // search.
    const found = chosenCustomers(session, shop_id).filter(({ user_name }) => user_name.includes(words))
    return { data: pageOf(found, page, limit, 15).map(({ id, user_name, mobile, consumerType }) => ({ id, user_name, mobile, consumerType })) }
  },

  '/api/mch/user/myCustomerAdd': once((sent, session) => {
    const { world, person } = session
    // A store outside the person's view is refused, and the rest relies on this store: its mch_id
    // and id go into the record and limit the staff and tags that are accepted.
    const store = visibleStores(session).find(({ id }) => id === num(sent.orgId)) ?? refuse('请先选择门店')
    const name = String(sent.name ?? '').trim() || refuse('请输入姓名')
    const mobile = String(sent.mobile ?? '').trim()
    // Eleven digits starting with 1; spaces inside the number or a country code are refused.
    if (!/^1\d{10}$/.test(mobile)) refuse('请输入正确的手机号码')
    // Keeps just staff of the chosen store and silently drops other ids. If 3 and 8 are sent and 8
    // works elsewhere, 3 alone is stored. A missing list counts as empty.
    const staff = (ids: unknown[] = []) => world.people.filter(one => one.mch_store_id === store.id && ids.some(id => num(id) === one.id)).map(({ id }) => id)
    // Name, mobile and store are checked above and refuse, while an unknown grade or stage falls
    // back to 0 here. The created text joins the chosen day with the present time of day, so
    // customers entered for the same day can still differ in time.
    addCustomer(session, {
      mch_id: store.mch_id,
      store_id: store.id,
      user_name: name,
      mobile,
      consumerType: CUSTOMER_GRADES.find(({ value }) => value === num(sent.consumerType))?.value ?? 0,
      beautician: staff(sent.beautician),
      consultant: staff(sent.consultant),
      stage: stageOf(num(sent.stage_id))?.id ?? 0,
      tags: world.tags.filter(({ mch_id, tag_id }) => mch_id === store.mch_id && sent.add_tag_ids?.some(id => num(id) === tag_id)).map(({ tag_id }) => tag_id),
      created: `${pastDay(sent.cread_date)} ${timeText(new Date()).split(' ')[1]}`,
      creator: person.id,
      visited: sent.last_date ? pastDay(sent.last_date) : '',
      instro: String(sent.instro ?? ''),
    })
    return {}
  }),
}
