/*
 * Answers what staff see and change about their shop: the dashboard, its particulars, its business
 * scopes and its closing. The actions read `session.merchant` and write to it in place. Order
 * figures depend on `is_boss`, money figures on `keepsFunds`, so two people of one shop can get
 * different answers. Those that change the shop call `refuseEmployees` before they look at
 * anything sent.
 */
import type { MerchantActions, MerchantApi, ShopDashboard } from '../../contract/merchant'
import { isContactPhone } from '../../src/rules/addresses'
import { dayText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { keepsFunds } from '../../src/rules/staff'
import { num, refuse, Reply, type Answers } from '../answers'
import { requestFor, returnState } from '../rules/afterSales'
import { leaveAuctions } from '../rules/auctions'
import { refuseEmployees, UNDER_WAY } from '../rules/branches'
import { incomeOf, purseOf } from '../rules/purses'
import { visitorsToday } from '../rules/shopVisits'
import { isWaiting, soldBy, waitsToBeSent } from '../rules/soldOrders'
import type { Session } from '../session'
import type { Owner } from '../world/funds'
import { SHOP } from '../world/people'

/** Goods of its own, and the platform's. */
const SETUP = [1, 2]
/** So long is what a shop says of itself. */
const LONGEST = 50
/** An after-sale request that is under way. */
const OPEN_RETURN = 4

/**
 * Builds the key under which the shop's money is kept: merchant 3 gives "merchant 3".
 */
const purse = ({ merchant }: Session): Owner => `merchant ${merchant.id}`
/**
 * Whoever does not keep the funds gets an empty text, which cannot be mistaken for a balance of
 * zero.
 */
const balance = (session: Session) => keepsFunds(session.person) ? money(purseOf(purse(session)).balance(session.world, purse(session))) : ''

function dashboardOf(session: Session): ShopDashboard {
  const { merchant, person, world } = session
  const { id, mch_status, application, logo, name, shop_information } = merchant
  // plain staff are told of none
  const orders = person.is_boss ? soldBy(session) : []
  // One entry for each order line; a line may have no request, which is why the count below tests
  // for it first.
  const requests = orders.flatMap(({ lines }) => lines.map(line => requestFor(world, line)))
  const today = dayText(new Date())
  // For a person who does not keep the funds, `income` and `account_money` are absent altogether,
  // since spreading `false` adds nothing.
  return {
    shop_id: id,
    mch_status,
    commodity_setup: SETUP,
    review_result: application?.refused ?? '',
    logo: session.picture(logo),
    name,
    shop_information,
    order_num: orders.filter(({ created }) => dayText(created) === today).length,
    order_num1: orders.filter(waitsToBeSent).length,
    order_num2: requests.filter(request => request && isWaiting(request)).length,
    visitor_num: person.is_boss ? visitorsToday(world, id) : 0,
    ...keepsFunds(person) && { income: money(incomeOf(world, purse(session), today)), account_money: balance(session) },
  }
}

export const merchant: Answers<MerchantApi> = {
  '/api/mch/mchStore/getMchInfo': (_, session) => {
    refuseEmployees(session)
    const { name, logo, realname, tel, address, closed, scope_ids, shop_information, shop_range } = session.merchant
    const scope_str = session.world.scopes.filter(({ id }) => scope_ids.includes(id)).map(scope => scope.name).join(',')
    // `is_open` is 1 for open and 2 for closed, the same numbers that `mch/set_shop` reads back.
    return { name, logo: session.picture(logo), realname, tel, address, is_open: closed ? 2 : 1, scope_ids, scope_str, shop_information, shop_range, cashable_money: balance(session) }
  },

  '/api/mch/mchStore/editMchBusinessScope': ({ scope_ids = [] }, session) => {
    refuseEmployees(session)
    // Filtering the known scopes, not the sent ids, drops unknown ids and repeats and keeps the
    // world's order. With scopes 1 to 5, sending 3, 3 and 99 gives just 3.
    const known = session.world.scopes.map(({ id }) => id).filter(id => scope_ids.map(Number).includes(id))
    if (!known.length) refuse('请选择经营范围')
    session.merchant.scope_ids = known
    return {}
  },

  '/api/mchEmployee/info': (_, { person }) => ({ is_boss: person.is_boss }),
}

/**
 * Trims before it cuts, so leading spaces do not use up the length. Without `most` the whole text
 * stays, and a text of nothing but spaces is refused.
 */
const text = (sent: string, most?: number) => String(sent).trim().slice(0, most) || refuse('内容不能为空')

/**
 * A person without a shop gets only a status, and `session.merchant` is not read for them.
 */
export const merchantActions: Answers<MerchantActions> = {
  'mch/index': (_, session) => session.person.mch_id ? { status: session.merchant.shop, mch_data: dashboardOf(session) } : { status: SHOP.none },

  'mch/set_shop': ({ tel, is_open, address, file, shop_information, shop_range }, session) => {
    refuseEmployees(session)
    const { merchant } = session
    // A field that was not sent keeps its value, so a form may send just the one it changes.
    if (tel !== undefined) merchant.tel = isContactPhone(String(tel)) ? String(tel) : refuse('请输入11位电话号码')
    if (is_open !== undefined) merchant.closed = num(is_open) !== 1
    if (address !== undefined) merchant.address = text(address)
    if (shop_information !== undefined) merchant.shop_information = text(shop_information, LONGEST)
    if (shop_range !== undefined) merchant.shop_range = text(shop_range, LONGEST)
    // Only a picture uploaded to this server becomes the logo. Another address is passed over
    // without a refusal, and the old logo stays.
    if (file?.startsWith(`${session.origin}/uploads/`)) merchant.logo = file
    return new Reply({}, { message: '修改成功' })
  },

  'mch/cancellation_shop': (_, session) => {
    refuseEmployees(session)
    const { world, merchant } = session
    // one that is closed was closed before, and nobody learned of it
    if (merchant.shop === SHOP.asked || merchant.shop === SHOP.refused) refuse('店铺还没有开通')
    // An order whose own status is no longer under way still keeps the shop open while one of its
    // lines has an after-sale request in progress.
    const waits = soldBy(session).some(({ status, lines }) => UNDER_WAY.includes(status) || lines.some(line => returnState(world, line).r_status === OPEN_RETURN))
    if (waits) refuse('店铺还有未完成的订单，不能关闭')
    // Comes after the refusals, so a shop that has to stay open keeps its auctions.
    leaveAuctions(world, merchant.id)
    // stores, staff and money stay
    merchant.shop = SHOP.none
    return new Reply({}, { message: '店铺已关闭' })
  },
}
