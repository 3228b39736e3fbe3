/*
 * Joins the answer tables of the single subjects into two, one for each interface of the server.
 * It holds no logic of its own: each subject exports an object from route to handler, and the
 * spreads copy these entries once, when the module loads. Within one table a route must be unique,
 * because a later spread silently replaces an earlier one with the same key. Subjects that serve
 * both interfaces, such as login and uploads, export two tables, and the one whose name ends in
 * Actions belongs in the second.
 */
import type { ActionApi } from '../../contract/action'
import type { RestApi } from '../../contract/rest'
import type { Answers } from '../answers'
import { account } from './account'
import { addresses } from './addresses'
import { afterSale } from './afterSale'
import { allocation } from './allocation'
import { appointments } from './appointments'
import { cards } from './cards'
import { articles } from './articles'
import { auctions } from './auctions'
import { bargains } from './bargains'
import { branches } from './branches'
import { brands } from './brands'
import { careRecords } from './careRecords'
import { cart } from './cart'
import { checkout } from './checkout'
import { college } from './college'
import { collections } from './collections'
import { comments } from './comments'
import { commission } from './commission'
import { contracts } from './contracts'
import { coupons } from './coupons'
import { customerRecord } from './customerRecord'
import { customers } from './customers'
import { customTasks } from './customTasks'
import { device } from './device'
import { diaries } from './diaries'
import { estimate } from './estimate'
import { flashSales } from './flashSales'
import { freight } from './freight'
import { funds } from './funds'
import { goods } from './goods'
import { groups } from './groups'
import { guides } from './guides'
import { home } from './home'
import { invitations } from './invitations'
import { lists } from './lists'
import { login, loginActions } from './login'
import { materials } from './materials'
import { mediaLabels } from './mediaLabels'
import { merchandise } from './merchandise'
import { membership } from './membership'
import { merchant, merchantActions } from './merchant'
import { openings } from './openings'
import { orders } from './orders'
import { orderStatistics } from './orderStatistics'
import { passwords } from './passwords'
import { phones } from './phones'
import { plans } from './plans'
import { platformActivities } from './platformActivities'
import { points } from './points'
import { pointsMall } from './pointsMall'
import { portraits } from './portraits'
import { productActivities, productActivitiesActions } from './productActivities'
import { promotedGoods } from './promotedGoods'
import { questionnaires } from './questionnaires'
import { rankings } from './rankings'
import { registration } from './registration'
import { reportFeed } from './reportFeed'
import { reports } from './reports'
import { results } from './results'
import { rewards } from './rewards'
import { scores } from './scores'
import { search } from './search'
import { services } from './services'
import { shifts } from './shifts'
import { shopper } from './shopper'
import { shopperMessages } from './shopperMessages'
import { shopCustomers } from './shopCustomers'
import { shopCoupons } from './shopCoupons'
import { shops } from './shops'
import { sharing } from './sharing'
import { sharedStores } from './sharedStores'
import { soldOrders, soldOrdersActions } from './soldOrders'
import { specialDates } from './specialDates'
import { staff } from './staff'
import { staffAccounts } from './staffAccounts'
import { stages } from './stages'
import { start } from './start'
import { stores } from './stores'
import { storeTables } from './storeTables'
import { tags } from './tags'
import { dashboard } from './dashboard'
import { messages } from './messages'
import { records } from './records'
import { taskGuide } from './taskGuide'
import { tasks } from './tasks'
import { teaching } from './teaching'
import { training } from './training'
import { uploads, uploadsActions } from './uploads'
import { wallet } from './wallet'

/** What the server answers to, on each of its interfaces. */
export const rest: Answers<RestApi> = {
  ...account,
  ...allocation,
  ...appointments,
  ...articles,
  ...brands,
  ...cards,
  ...careRecords,
  ...college,
  ...contracts,
  ...customerRecord,
  ...customers,
  ...customTasks,
  ...device,
  ...diaries,
  ...estimate,
  ...guides,
  ...invitations,
  ...login,
  ...materials,
  ...mediaLabels,
  ...merchant,
  ...orderStatistics,
  ...plans,
  ...portraits,
  ...productActivities,
  ...promotedGoods,
  ...questionnaires,
  ...rankings,
  ...registration,
  ...reportFeed,
  ...reports,
  ...results,
  ...rewards,
  ...scores,
  ...services,
  ...shifts,
  ...sharedStores,
  ...sharing,
  ...soldOrders,
  ...specialDates,
  ...staff,
  ...staffAccounts,
  ...stages,
  ...stores,
  ...storeTables,
  ...tags,
  ...dashboard,
  ...messages,
  ...records,
  ...taskGuide,
  ...tasks,
  ...teaching,
  ...training,
  ...uploads,
}

/**
 * Routes here are short names such as groupbuy/detail or index/index, while those in rest, such as
 * the ones from guides, are paths beginning with /api. A new subject needs its import and a spread
 * in the right table; with the import alone its handlers are in neither. Similar names don't mean
 * the same table: customers is spread into rest, shopCustomers into this one. The order of the
 * spreads matters only if two subjects share a route, and then the lower one answers.
 */
export const actions: Answers<ActionApi> = {
  ...addresses,
  ...afterSale,
  ...auctions,
  ...bargains,
  ...branches,
  ...cart,
  ...checkout,
  ...collections,
  ...comments,
  ...commission,
  ...coupons,
  ...flashSales,
  ...freight,
  ...funds,
  ...goods,
  ...groups,
  ...home,
  ...lists,
  ...loginActions,
  ...merchandise,
  ...membership,
  ...merchantActions,
  ...openings,
  ...orders,
  ...passwords,
  ...phones,
  ...platformActivities,
  ...points,
  ...pointsMall,
  ...productActivitiesActions,
  ...search,
  ...shopper,
  ...shopperMessages,
  ...shopCoupons,
  ...shopCustomers,
  ...shops,
  ...soldOrdersActions,
  ...start,
  ...uploadsActions,
  ...wallet,
}
