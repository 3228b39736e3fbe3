/*
 * Answers the calls behind one customer's record: reading it, changing its grades, notes, name,
 * staff and figures, and filling in the profile form. The handlers that concern a customer first
 * get the record from customerOf with the session, then work on that object inside session.world,
 * so a change shows up in the next read. What is sent is checked before the record is touched, and
 * a bad value ends in refuse. Renaming reaches into the appointments and their tasks as well, and
 * a first filled profile can earn the member points.
 */
import type { CustomerRecordApi, Figure } from '../../contract/customerRecord'
import { num, refuse, Reply, type Answers } from '../answers'
import { isOpen, keepTask } from '../rules/book'
import { customerAge, customerOf, figuresOf, lastVisit, pastDay, writeFigure } from '../rules/customers'
import { earn } from '../rules/rewards'
import type { Session } from '../session'
import { CUSTOMER_GRADES, CUSTOMER_STATES, stageOf } from '../world/customers'

/**
 * This table does three jobs: its keys are the fields that isFigure lets through, its values are
 * the titles on the detail page, and its order is the order of orderLists. A new figure therefore
 * becomes editable as soon as it is listed here.
 */
const FIGURES: Record<Figure, string> = {
  last_pay_amount: '最后成交金额',
  last_pay_date: '最后成交日期',
  this_year_amount: '今年成交金额',
  last_year_amount: '去年消费金额',
  before_last_year_amount: '前年消费金额',
  this_year_target: '今年目标金额',
}
const isFigure = (field: unknown): field is Figure => Object.keys(FIGURES).includes(String(field))

/**
 * A value that is in no list gives a blank name instead of a refusal, because this one serves
 * display. levelOf is its strict counterpart for saving.
 */
const nameOf = (levels: typeof CUSTOMER_GRADES, value: number) => levels.find(level => level.value === value)?.name ?? ''
/**
 * The sent value goes through num, so a number sent as text can match too. The ?? lets a level
 * with value 0 pass, where || would refuse it.
 */
const levelOf = (levels: typeof CUSTOMER_GRADES, value: unknown) => levels.find(level => level.value === num(value))?.value ?? refuse('请选择客户类型')

/**
 * Filters the people, not the ids, so the result follows the order of world.people, and an id
 * without a person simply drops out.
 */
const staffOf = ({ world }: Session, ids: number[]) => world.people.filter(({ id }) => ids.includes(id)).map(({ id, nickname }) => ({ user_id: id, user_name: nickname }))

export const customerRecord: Answers<CustomerRecordApi> = {
  '/api/mch/user/detail': ({ id }, session) => {
    const { world } = session
    const customer = customerOf(session, id)
    const { user_name, mobile, consumerType, consumerState, instro, account_info, store_id } = customer
    const figures = figuresOf(world, customer)
    return {
      user_name, mobile, consumerType, consumerState, instro, account_info, store_id,
      headimgurl: session.picture(customer.headimgurl),
      customerAge: customerAge(customer),
      stage: [
        { title: '客户类型', content: nameOf(CUSTOMER_GRADES, consumerType) },
        { title: '客户状态', content: nameOf(CUSTOMER_STATES, consumerState) },
        { title: '跟进阶段', content: stageOf(customer.stage)?.name ?? '暂无' },
      ],
      lastarriveTime: lastVisit(world, customer) || '暂未添加',
      Register_data: customer.created.slice(0, 10),
      create_user_name: staffOf(session, [customer.creator])[0]?.user_name ?? '',
      beautician: staffOf(session, customer.beautician),
      consultant: staffOf(session, customer.consultant),
      orderLists: Object.entries(FIGURES).map(([figure, title]) => ({ title, content: figures[figure as Figure] })),
    }
  },

  '/api/mch/user/instroSave': ({ id, consumerType, consumerState, lastarriveTime, instro, account_info }, session) => {
    const customer = customerOf(session, id)
    // Changes are gathered here first and written in one go at the end. If the grade is fine but
    // the date is refused, the customer stays as it was. A field that was not sent is left out, so
    // its old value survives.
    const change: Partial<typeof customer> = {}
    if (consumerType !== undefined) change.consumerType = levelOf(CUSTOMER_GRADES, consumerType)
    if (consumerState !== undefined) change.consumerState = levelOf(CUSTOMER_STATES, consumerState)
    if (instro !== undefined) change.instro = String(instro ?? '')
    if (account_info !== undefined) change.account_info = String(account_info ?? '')
    if (lastarriveTime !== undefined) {
      change.visited = pastDay(lastarriveTime)
      // The last visit is worked out on a copy whose typed date is overridden, so the date being
      // replaced cannot block its own correction. What remains comes from elsewhere, such as
      // finished appointments. With a known visit on 2024-05-10, sending 2024-05-08 is refused and
      // 2024-05-10 is accepted. Days are compared as text, which needs the year first and padded
      // months and days.
      const known = lastVisit(session.world, { ...customer, visited: '' })
      if (change.visited < known) refuse(`${known} 有已完成的预约`)
    }
    Object.assign(customer, change)
    return {}
  },

  '/api/mch/user/levelTypeLists': () => ({ consumerType: CUSTOMER_GRADES, consumerState: CUSTOMER_STATES }),

  '/api/mch/customer/changeCustomerName': ({ user_id, user_name }, session) => {
    const customer = customerOf(session, user_id)
    const name = String(user_name ?? '').trim() || refuse('请输入姓名')
    customer.user_name = name
    // Appointments carry their own copy of the name, so it has to be written to closed ones too.
    // Tasks are renewed just for those still open, and after the name is set, since keepTask
    // receives the appointment itself.
    for (const appointment of session.world.appointments.filter(one => one.customer === customer.id)) {
      appointment.name = name
      if (isOpen(appointment)) keepTask(session, appointment)
    }
    return {}
  },

  '/api/mch/customer/changeCustomerUser': ({ user_ids, customer_id, type }, session) => {
    const customer = customerOf(session, customer_id)
    // Type 1 means the consultants; whatever else is sent, even nothing, falls to the beauticians.
    const role = num(type) === 1 ? 'consultant' : 'beautician'
    const chosen = (user_ids ?? []).map(id => num(id))
    // Besides the staff of the customer's store, those who already hold this role for her stay
    // eligible. Without that, saving the list again would fail once one of them had moved to
    // another store.
    const known = session.world.people.filter(({ id, mch_store_id }) => mch_store_id === customer.store_id || customer[role].includes(id)).map(({ id }) => id)
    if (chosen.some(id => !known.includes(id))) refuse('该员工不在客户的门店')
    // The list replaces the old one, and duplicates go: 5, 5, 7 is kept as 5, 7. No list at all
    // clears the role.
    customer[role] = [...new Set(chosen)]
    return {}
  },

  '/api/mch/customer/editCustomerInfoValue': ({ user_id, field, value }, session) => {
    const customer = customerOf(session, user_id)
    if (!isFigure(field)) return refuse('没有这一项')
    const text = String(value ?? '').trim()
    // Amounts are digits with an optional fraction: 1200 and 99.5 pass, while -5, .5 and 1,200 do
    // not. The date is exempt here because pastDay handles it in the next step.
    if (field !== 'last_pay_date' && !/^\d+(\.\d+)?$/.test(text)) refuse('请输入正确的金额')
    writeFigure(session.world, customer, field, field === 'last_pay_date' ? pastDay(text) : text)
    return {}
  },

  '/api/mch/user/userDiyDetail': ({ user_id }, session) => {
    const { id, mch_id } = customerOf(session, user_id)
    // Answers are stored under the name of a form field, not under its field key. Renaming a form
    // field would therefore cut it off from the answers already given.
    const known = session.world.profiles.get(id) ?? {}
    return session.world.profileFields.filter(field => field.mch_id === mch_id).map(({ field, name, form_type, setting }) => ({ field, name, form_type, setting, name_value: known[name] ?? '' }))
  },

  '/api/mch/user/saveDetail': ({ user_id, form }, session) => {
    const { world, person } = session
    const { id, mch_id, user_name } = customerOf(session, user_id)
    const asked = world.profileFields.filter(field => field.mch_id === mch_id).map(({ name }) => name)
    // Answers to names that the form does not ask for are dropped. A single value and a list take
    // the same path: a and b chosen together are stored as the text a,b.
    const filled = (form ?? []).filter(({ name }) => asked.includes(name)).map(({ name, name_value }) => [name, [name_value ?? ''].flat().join(',')])
    // A function rather than a value, because it has to be read once before the save and once
    // after it.
    const isFilled = () => Object.values(world.profiles.get(id) ?? {}).some(Boolean)
    const before = isFilled()
    // The new answers are laid over the old ones, so a partial form does not wipe what it leaves
    // out.
    world.profiles.set(id, { ...world.profiles.get(id), ...Object.fromEntries(filled) })
    // Points are due just when the profile goes from no answer to at least one. Later edits, and a
    // form sent without answers, return plainly.
    if (before || !isFilled()) return {}
    return new Reply({}, earn(world, person, 'profile', { title: `完善${user_name}的档案`, deeds: [`profile ${id}`] }))
  },
}
