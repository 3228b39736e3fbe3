/*
 * Takes a shopper or a shop through applying to sell: the agreement, a check of the name, the
 * earlier form and the application itself. The application is stored on the merchant, whose `shop`
 * state becomes "asked". The same path serves a first application, which also creates the
 * merchant, and a later one by a shop that is not open, which reuses it.
 */
import type { OpeningsActions, ShopApplication } from '../../contract/openings'
import { isMobile } from '../../src/rules/addresses'
import { num, refuse, Reply, type Answers, type Sent } from '../answers'
import { refuseEmployees } from '../rules/branches'
import { found } from '../rules/openings'
import { FOUNDER } from '../rules/staffAccounts'
import type { Session } from '../session'
import { SHOP } from '../world/people'

/**
 * The fifth clause describes what `mch/cancellation_shop` does: unfinished orders prevent closing,
 * and staff, stores and balance remain.
 */
const AGREEMENT = `
  <p><strong>一、入驻条件</strong></p><p>商户须有真实的经营场所，提交的店铺信息、联系人和证件真实有效；企业店铺须提供营业执照。</p>
  <p><strong>二、商品与服务</strong></p><p>店铺所售商品须来源合法、质量合格，描述与实物一致。商品上架前由平台审核。</p>
  <p><strong>三、发货与售后</strong></p><p>店铺应及时发货，并按商城规则处理退款、退货和换货。</p>
  <p><strong>四、结算</strong></p><p>订单完成后货款计入店铺余额，可随时申请提现。</p>
  <p><strong>五、退出</strong></p><p>没有未完成的订单时，商户可以随时关闭店铺；余额、门店和员工保留。</p>`

/** How long each text may be. */
const LIMITS: Partial<Record<keyof ShopApplication, number>> = { storeName: 14, storeTitle: 50, sellRange: 50, userName: 20, userID: 18, userPhone: 11, userAdd: 60, address: 100 }

/** Another shop has the name, or has asked for it. */
const isTaken = ({ world, person }: Session, name: string) =>
  world.merchants.some(one => one.id !== person.mch_id && (one.name === name || (one.shop === SHOP.asked && one.application?.storeName === name)))

/**
 * Reads only the fields named in `LIMITS` plus type and picture, so nothing else that was sent
 * gets stored. Too long a text is cut, not refused: a name of 16 characters keeps its first 14.
 */
function applicationOf({ origin }: Session, sent: Sent<ShopApplication>, before?: ShopApplication): ShopApplication {
  const texts = Object.entries(LIMITS).map(([name, most]) => [name, String(sent[name as keyof ShopApplication] ?? '').trim().slice(0, most)])
  if (texts.some(([, text]) => !text)) refuse('请填写完整的申请信息')
  // The picture of the earlier application may be sent again unchanged. One that is neither that
  // nor uploaded here becomes an empty text.
  const upImg = String(sent.upImg ?? '')
  // only what was uploaded here
  const known = upImg.startsWith(`${origin}/uploads/`) || upImg === before?.upImg
  return { ...Object.fromEntries(texts) as unknown as ShopApplication, storeType: num(sent.storeType) ? 1 : 0, upImg: known ? upImg : '' }
}

export const openings: Answers<OpeningsActions> = {
  'mch/agreement': () => ({ agreement: AGREEMENT, name: '商户入驻协议' }),

  'mch/shop_name': ({ storeName }, session) => ({ taken: isTaken(session, String(storeName ?? '').trim()) ? 1 : 0 }),

  'mch/application': (_, session) => {
    refuseEmployees(session)
    const { application } = session.merchant
    if (!application) refuse('还没有提交过申请')
    // `user_id`, `sent` and `refused` are taken out so that only the form's own fields go back.
    const { user_id, sent, refused, ...form } = application
    // whose number it is reads it again, nobody else
    return { ...form, userID: user_id === session.person.id ? form.userID : '' }
  },

  'mch/apply': (sent, session) => {
    const { world, person } = session
    // Undefined stands for a shopper without a shop, and the steps below branch on it.
    const own = person.mch_id ? session.merchant : undefined
    if (own) refuseEmployees(session)
    if (own?.shop === SHOP.open) refuse('店铺已经开通')
    const application = applicationOf(session, sent, own?.application)
    // Compares the name as it will be stored, trimmed and cut, so two long names that share their
    // first 14 characters collide.
    if (isTaken(session, application.storeName)) refuse('店铺名称已存在')
    if (!isMobile(application.userPhone)) refuse('手机号码格式错误')
    // All refusals lie above, so a rejected form leaves no new merchant behind.
    const merchant = own ?? found(world, { name: application.storeName, realname: application.userName, tel: application.userPhone, scope_ids: [] })
    // a shopper who opens a shop is its boss
    if (!own) Object.assign(person, FOUNDER, { mch_id: merchant.id })
    // Clears the reason of an earlier refusal, which the dashboard would otherwise still show as
    // `review_result`.
    Object.assign(merchant, { shop: SHOP.asked, application: { ...application, user_id: person.id, sent: new Date(), refused: '' } })
    return new Reply({}, { message: '提交成功' })
  },
}
