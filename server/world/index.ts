import type { NewApp } from '../../contract/home'
import type { MallPlugins } from '../../contract/shopper'
import { seedAppointments, type Appointments } from './appointments'
import { seedArticles, type Articles } from './articles'
import { seedAuctions, type Auctions } from './auctions'
import { seedBargains, type Bargains } from './bargains'
import { seedBrands, type Brands } from './brands'
import { seedCollege, type College } from './college'
import { seedContracts, type Contracts } from './contracts'
import { seedCustomers, type Customers } from './customers'
import { seedCustomTasks, type CustomTasks } from './customTasks'
import { seedDiaries, type Diaries } from './diaries'
import { seedEstimate, type Estimate } from './estimate'
import { seedFlashSales, type FlashSales } from './flashSales'
import { seedForms, type Forms } from './forms'
import { seedFreight, type Freight } from './freight'
import { seedMall, type Mall } from './goods'
import { seedFunds, type Funds } from './funds'
import { seedGroups, type Groups } from './groups'
import { seedGuides, type Guides } from './guides'
import { seedJoining, type Joining } from './joining'
import { seedMemberships, type Memberships } from './memberships'
import { seedOrders, type Orders } from './orders'
import { seedPeople, type People } from './people'
import { seedPlans, type Plans } from './plans'
import { seedProductActivities, type ProductActivities } from './productActivities'
import { seedPlatformActivities, type PlatformActivities } from './platformActivities'
import { seedPoints, type Points } from './points'
import { seedPortraits, type Portraits } from './portraits'
import { seedProfiles, type Profiles } from './profiles'
import { seedRecords, type Records } from './records'
import type { Recharges } from './recharges'
import { seedReferrals, type Referrals } from './referrals'
import { seedReports, type Reports } from './reports'
import { seedScores, type Scores } from './scores'
import { seedShifts, type Shifts } from './shifts'
import { seedShopVisits, type ShopVisits } from './shopVisits'
import { seedSpecialDates, type SpecialDates } from './specialDates'
import { seedTags, type Tags } from './tags'
import { seedTasks, type Tasks } from './tasks'
import { seedTraining, type Training } from './training'

/** Every record of the operator's server, in plain objects. Tests look into it to see what was saved. */
export interface World extends
  Appointments,
  Articles,
  Auctions,
  Bargains,
  Brands,
  College,
  Contracts,
  Customers,
  CustomTasks,
  Diaries,
  Estimate,
  FlashSales,
  Forms,
  Freight,
  Funds,
  Groups,
  Guides,
  Joining,
  Mall,
  Memberships,
  Orders,
  People,
  Plans,
  PlatformActivities,
  Points,
  ProductActivities,
  Portraits,
  Profiles,
  Recharges,
  Records,
  Referrals,
  Reports,
  Scores,
  Shifts,
  ShopVisits,
  SpecialDates,
  Tags,
  Tasks,
  Training {
  /** Files that people sent, by the name in their address. */
  uploads: Map<string, { type: string, body: ArrayBuffer }>
  /** A newer app, while the operator offers one. */
  appUpdate?: NewApp
  /** Instruments of the stores, by the number in their code. */
  instruments: { sn: string, online: boolean, starts: number }[]
  plugin: MallPlugins
}

/** The records of a new server: always the same ones, with dates around today. */
export function createWorld(now = new Date()): World {
  const people = seedPeople()
  const customers = seedCustomers(people.people, now)
  const appointments = seedAppointments(people.people, customers.customers, customers.services, now)
  const tasks = seedTasks(people.people, customers.customers, customers.services, appointments.appointments, now)
  const college = seedCollege(people.people, now)
  const plans = seedPlans(people.people, customers.customers, customers.services, now)
  const mall = seedMall(people.people, now)
  const orders = seedOrders(people.people, mall.goods, now)
  return {
    ...people,
    ...seedArticles(),
    ...seedAuctions(people.people, mall.goods, now),
    ...seedBrands(),
    ...seedContracts(now),
    ...seedJoining(now),
    ...college,
    ...customers,
    ...seedTags(customers.customers),
    ...appointments,
    ...seedDiaries(people.people, customers.customers, customers.services, now),
    ...plans,
    ...seedPortraits(customers.customers, customers.serviceItems),
    ...seedProfiles(customers.customers, people.merchants),
    ...seedRecords(people.people, customers.customers, customers.services, now),
    ...seedReports(people.people, appointments.appointments, plans.targets, now),
    ...tasks,
    ...seedCustomTasks(tasks.tasks),
    ...seedScores(people.people, now),
    ...seedShifts(people, now),
    ...seedSpecialDates(customers.customers, now),
    ...seedTraining(people.people, now),
    ...seedEstimate(),
    ...seedGuides(customers.services, college.courses),
    ...seedFunds(people.people, orders, now),
    ...seedForms(now),
    ...seedFreight(),
    ...mall,
    ...seedFlashSales(mall.goods, now),
    ...orders,
    ...seedMemberships(people.people, now),
    ...seedGroups(people.people, mall.goods, orders.orders, now),
    ...seedBargains(people.people, mall.goods, orders.orders, now),
    ...seedReferrals(people.people, mall.goods, orders.orders, now),
    ...seedPlatformActivities(now),
    ...seedPoints(people.people, mall.goods, now),
    ...seedShopVisits(people.people, mall.goods, now),
    ...seedProductActivities(mall.goods),
    recharges: [],
    uploads: new Map(),
    instruments: [{ sn: 'QH-1001', online: true, starts: 0 }, { sn: 'QH-1002', online: false, starts: 0 }],
    plugin: { mch: 1, PT: 1, MS: 1, JP: 1, FX: 1 },
  }
}

/** Above all that a new server holds: a new service is no guide template. */
let given = 100_000

/** The id of a new record. No id is given twice: pages and other records may still name one that was deleted. */
export function nextId(records: { id: number }[]) {
  given = records.reduce((last, { id }) => Math.max(last, id), given) + 1
  return given
}

/** The rows of a list that was sent whole: whatever has its id in the list that stands is changed, any other is new. `all` are those whose ids are taken. */
export function replaced<Row extends { id: number }, Sent>(rows: Row[], sent: Sent[], id: (one: Sent) => number, read: (one: Sent) => Omit<Row, 'id'>, all: Row[]): Row[] {
  return sent.map((one) => {
    const known = rows.find(row => row.id === id(one))
    return { ...known, id: known?.id ?? nextId(all), ...read(one) } as Row
  })
}
