/*
 * Lets a shop take goods and offers from the platform and sell them as its own. Picking an offer
 * first gives the shop a copy of the product, through copied, and then a sale of that copy in the
 * chosen period, through sell; choosing merchandise stops after the copy. Group offers end up in
 * world.groupActivities with their period on the sale itself, flash offers in world.flashSales
 * with a slot that holds the period. Picking the same again reuses the copy that is on sale and
 * skips what isSold finds. The checks on the request come before the first copy is made.
 */
import type { ProductActivitiesActions, ProductActivitiesApi, ProductActivity } from '../../contract/productActivities'
import { parseTime } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { num, pageOf, refuse, type Answers } from '../answers'
import { allMade, keepAll, once } from '../once'
import { AUDIT, cheapest, isOfClass, isOnSale, SHELF, stockOf } from '../rules/catalogue'
import { slotFor } from '../rules/flashSales'
import { templatesOf } from '../rules/freight'
import { groupPrice } from '../rules/groups'
import { refuseShopless, sellerOf } from '../rules/merchandise'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Goods } from '../world/goods'
import type { ProductActivity as Offered } from '../world/productActivities'

const GROUP_BUY = 1
/** Every offer runs for as long as it stands. */
const RUNNING = [0, 2]
/** So long a group can wait for its members. */
const HOURS = 24

const productOf = ({ goods }: World, { goods_id }: Offered) => goods.find(({ id }) => id === goods_id) ?? refuse('商品不存在或已删除')
/**
 * An offer with levels is a group offer, one without is a flash offer. Types other than GROUP_BUY
 * therefore all give the flash offers.
 */
const offersOf = ({ productActivities }: World, type: unknown) => productActivities.filter(({ levels }) => !!levels === (num(type) === GROUP_BUY))

function row(session: Session, offer: Offered): ProductActivity {
  // An offer has either levels or flash to price it by. The && below passes on undefined for the
  // other, so a flash offer has no min_price.
  const { id, levels, flash } = offer
  const goods = productOf(session.world, offer)
  return {
    activity_id: id,
    product_id: goods.id,
    product_name: goods.name,
    product_img: session.picture(goods.cover),
    min_price: levels && money(Math.min(...levels.map(({ man }) => groupPrice({ levels }, man, cheapest(goods))))),
    seconds_price: flash && money(flash.price),
  }
}

/** What a shop already sells of the platform's. */
const copyOf = ({ goods }: World, { id: product }: Goods, mch_id: number) => goods.find(one => one.copied === product && one.mch_id === mch_id && isOnSale(one))

/** The shop's own copy of a product of the platform, which has approved it; there is one on the shelf. */
function copied(world: World, product: Goods, mch_id: number, freight_id: number): Goods {
  const before = copyOf(world, product, mch_id)
  if (before) return before
  // The clone has to be deep: the loop below writes new ids into the skus, and with a shallow copy
  // it would renumber those of the platform's product.
  const copy: Goods = {
    ...structuredClone(product),
    id: nextId(world.goods), copied: product.id, mch_id, freight_id, status: SHELF.on, mch_status: AUDIT.approved, volume: 0, created: new Date(),
  }
  const skus = world.goods.flatMap(one => one.skus)
  for (const sku of copy.skus) sku.id = nextId(skus)
  world.goods.unshift(copy)
  return copy
}

interface Period { begins: Date, ends: Date, music: string }
interface Picked { offer: Offered, goods: Goods }

/** What was picked is sold in one period: the one that was sent last. */
function sell(session: Session, all: Picked[], period: Period) {
  const { world } = session
  const { music, begins, ends } = period
  // The lookup cannot fail, since the picked ids it is given come from this same list.
  const of = (picked?: number) => all.find(({ offer }) => offer.id === picked)!
  const sales = all.map(({ offer: { id: picked }, goods: { id: goods_id } }) => ({ picked, goods_id, music }))
  // The first offer speaks for all, because offersOf has let through only one kind. The list must
  // not be empty here.
  if (all[0].offer.levels) {
    // What follows from the request is passed as the values, with the offer's id under picked to
    // tell the sales apart. The new id and the terms of the offer come from the callback.
    keepAll(session, world.groupActivities, sales.map(sale => ({ ...sale, begins, ends })), 'picked', ({ picked }) => {
      const { offer: { levels = [] }, goods: { subtitle } } = of(picked)
      return { id: nextId(world.groupActivities), platform: 0, subtitle, levels, hours: HOURS }
    })
    return
  }
  // The slots that this attempt made earlier are noted here for the tidying at the end, in case it
  // is now sent with another period.
  const slots = allMade(session, world.flashSlots)
  const slot_id = slotFor(world, period)
  keepAll(session, world.flashSales, sales.map(sale => ({ ...sale, slot_id })), 'picked', ({ picked }) => {
    // num is the offer's own field here and hides the imported converter. It fills both max_num
    // and num, so a new sale starts with its full number.
    const { price, num } = of(picked).offer.flash!
    return { id: nextId(world.flashSales), platform_activities_id: 0, price, max_num: num, num }
  })
  // Runs after the sales have been given their new slot, or the old one would still look used.
  // With a sale moved from slot 7 to slot 8, slot 7 goes if this attempt made it and no other sale
  // points at it. Slots made otherwise stay, even without sales.
  world.flashSlots = world.flashSlots.filter(slot => !slots.includes(slot) || world.flashSales.some(sale => sale.slot_id === slot.id))
}

/** The shop sells it in this period already, by another attempt. */
function isSold(session: Session, { offer, goods }: Picked, { begins, ends }: Period) {
  const { groupActivities, flashSales, flashSlots } = session.world
  // Sales of the same attempt do not count as sold already; otherwise sending it again could not
  // update them.
  const own = [...allMade(session, groupActivities), ...allMade(session, flashSales)]
  // A group sale holds its period itself, while a flash sale is replaced by its slot to get at
  // one. Times are compared as numbers, since two Date objects are never equal by ===. A sale
  // whose slot is not found matches nothing.
  return [...groupActivities, ...flashSales]
    .filter(sale => sale.picked === offer.id && sale.goods_id === goods.id && !own.includes(sale))
    .map(sale => 'slot_id' in sale ? flashSlots.find(slot => slot.id === sale.slot_id) : sale)
    .some(sale => sale?.begins.getTime() === begins.getTime() && sale.ends.getTime() === ends.getTime())
}

/** New goods go out by the template that a merchant has made the default. */
const templateOf = (world: World, mch_id: number) => templatesOf(world, mch_id)[0] ?? refuse('请先添加运费模板')

export const productActivities: Answers<ProductActivitiesApi> = {
  '/api/productActivity/getList': ({ page, limit, activity_type, status, product_name }, session) => {
    sellerOf(session)
    // A status outside RUNNING empties the list. The product's name is known only after row has
    // looked it up, so the search comes last, and an empty search text matches everything.
    const found = offersOf(session.world, activity_type)
      .filter(() => RUNNING.includes(num(status)))
      .map(offer => row(session, offer))
      .filter(one => one.product_name.includes(String(product_name ?? '')))
    return { list: pageOf(found, page, limit), count: found.length }
  },

  '/api/productActivity/getMusicList': (_, session) => session.world.activityMusic.map(({ id, name, file }) => ({ id, name, music_url: session.picture(file) })),

  '/api/productActivity/addProduct': once(({ activity_type, activity_id, freight_id, start_time, end_time, music_id }, session) => {
    const { world } = session
    const { id: mch_id } = sellerOf(session)
    refuseShopless(session)
    // Several offers can be sent at once: "3,5" becomes [3, 5]. Numbers that match no offer of
    // this type are passed over, and the request is refused only when none is left.
    const wanted = String(activity_id ?? '').split(',').map(Number)
    const offers = offersOf(world, activity_type).filter(({ id }) => wanted.includes(id))
    if (!offers.length) refuse('活动不存在或已结束')
    const template = templatesOf(world, mch_id).find(({ id }) => id === num(freight_id)) ?? refuse('请先添加运费模板')
    const [begins, ends] = [start_time, end_time].map(time => parseTime(String(time ?? '')))
    // Written as a negation so that an invalid date, for which every comparison is false, is
    // refused as well.
    if (!(begins < ends)) refuse('结束时间要晚于开始时间')
    // Only the end is held against the clock: a period that began 30 hours ago and ends in 60 is
    // accepted.
    if (ends.getTime() <= Date.now()) refuse('活动时间已经过去，请重新选择')
    const period = { begins, ends, music: world.activityMusic.find(({ id }) => id === num(music_id))?.file ?? '' }
    // isSold compares the ids of the shop's own goods, so the copies have to be there before it is
    // asked.
    const picked = offers.map(offer => ({ offer, goods: copied(world, productOf(world, offer), mch_id, template.id) }))
    const fresh = picked.filter(one => !isSold(session, one, period))
    // sell reads the first entry without looking, so it must not be called when everything is sold
    // already.
    if (fresh.length) sell(session, fresh, period)
    return {}
  }),
}

export const productActivitiesActions: Answers<ProductActivitiesActions> = {
  'mch/add_goods_page': (_, session) => ({ freight_status: templatesOf(session.world, sellerOf(session).id).length > 0 }),

  'mch/platform_merchandise': ({ page, cid, brand, name }, session) => {
    const { world } = session
    const { id: mch_id } = sellerOf(session)
    const word = String(name ?? '').trim()
    // Goods without a mch_id are the platform's. Those that the shop has a copy of on sale are
    // left out.
    const found = world.goods.filter(goods => !goods.mch_id && !copyOf(world, goods, mch_id))
      .filter(isOfClass(num(cid)))
      .filter(goods => (!brand || goods.brand_name === brand) && goods.name.includes(word))
    return {
      list: pageOf(found, page, 10).map(goods => ({
        id: goods.id, imgurl: session.picture(goods.cover), product_title: goods.name, price: money(cheapest(goods).price), num: stockOf(goods),
      })),
    }
  },

  'mch/choose_merchandise': ({ ids }, session) => {
    const { world } = session
    const { id: mch_id } = sellerOf(session)
    refuseShopless(session)
    const wanted = String(ids ?? '').split(',').map(Number)
    // Ids of goods that belong to a shop are ignored, so only the platform's can be copied.
    const chosen = world.goods.filter(({ id, mch_id: owner }) => !owner && wanted.includes(id))
    if (!chosen.length) refuse('请选择商品')
    const template = templateOf(world, mch_id)
    // copied returns the copy already on sale if there is one, so choosing a product twice does
    // not put it on the shelf twice.
    for (const product of chosen) copied(world, product, mch_id, template.id)
    return {}
  },
}
