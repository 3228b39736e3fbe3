/*
 * Sends account calls to a server from `serve` and checks the answers as well as the world behind
 * them. Logins come from `tokenOf` or from the login calls, and requests go through `ask`. Between
 * the calls the tests change `world` directly, to reach a state that would otherwise take many
 * calls or a long wait. The steps within a test build on each other, so their order matters.
 */
import { expect, it } from 'vitest'
import { dayText } from '../../src/rules/dates'
import { serve } from '../calls'
import { ENTRY, move, walletFor } from '../rules/wallet'

it('a changed password ends every login but the own one', async () => {
  const { tokenOf, ask } = serve()
  // Two logins of the same person: `here` makes the change and has to survive it, `there` has to
  // end.
  const [here, there] = [tokenOf('陈小满'), tokenOf('陈小满')]
  const change = (old_password: string) => ask(here, '/api/mch/home/changePassword', { old_password, password: 'Abc456', password_confirmation: 'Abc456' })
  const codes = async () => [(await ask(here, '/api/mch/home/getUserInfo', {})).code, (await ask(there, '/api/mch/home/getUserInfo', {})).code]
  // A wrong old password must leave both logins alone. After the right one `here` still answers 0
  // and `there` gets 401.
  await change('wrong')
  expect(await codes()).toEqual([0, 0])
  await change('Abc123')
  expect(await codes()).toEqual([0, 401])
})

it('whoever cancelled the account is no colleague any more; it stays while money or a bid would be lost with it', async () => {
  const { world, person, tokenOf, ask } = serve()
  const { id, mobile: phone } = person('苏禾')
  const token = tokenOf('苏禾')
  await ask(token, '/api/mch/authorization/sendPhoneCode', { phone, type: 8 })
  // One code is sent and then tried five times. That works because `refuseLoss` stops the first
  // four tries before the handler gets to `useCode`.
  const cancel = () => ask(token, '/api/mch/home/unsubscribe', { phone, phone_code: '123456' })
  expect(await cancel()).toMatchObject({ message: expect.stringContaining('竞拍押金还没有退回') as string })
  world.auctions = []
  expect(await cancel()).toMatchObject({ message: expect.stringContaining('售后申请还没有处理完') as string })
  world.afterSales = []
  const place = world.orders.find(({ user_id }) => user_id === id)!
  // Kept so that the order can be put back after the group purchase check. Otherwise that refusal
  // would stand in the way of the wallet check.
  const { status } = place
  place.status = 9
  expect(await cancel()).toMatchObject({ message: expect.stringContaining('拼团还没有结束') as string })
  place.status = status
  expect(await cancel()).toMatchObject({ message: expect.stringContaining('钱包余额1000.00元') as string })
  // Spends exactly the 1000.00 that the last refusal named, which takes away the last hindrance.
  move(walletFor(world, id), ENTRY.spent, 1000)
  expect(await cancel()).toMatchObject({ data: '账号已注销' })
  const staff = await ask(tokenOf('林知夏'), '/api/mchEmployee/getList', { page: 1, limit: 100 }) as { data: { list: { id: number }[] } }
  expect(staff.data.list.map(one => one.id)).not.toContain(id)
  // The record of the person stays with its nickname, although the staff list has lost the id.
  expect(world.people.find(one => one.id === id)?.nickname).toBe('苏禾')
})

it('the only boss does not take along what the shop has earned', async () => {
  const { world, person, tokenOf, ask } = serve()
  const { id, mobile: phone } = person('林知夏')
  // Clears the other hindrances and, with the next line, the personal wallet, so that the refusal
  // is about the balance of the shop.
  Object.assign(world, { auctions: [], orders: [], withdrawals: [] })
  move(walletFor(world, id), ENTRY.spent, 1000)
  expect(await ask(tokenOf('林知夏'), '/api/mch/home/unsubscribe', { phone, phone_code: '123456' })).toMatchObject({ message: expect.stringContaining('店铺余额') as string })
})

it('a walk-in comes in place of a customer who was deleted, and nobody is asked to call her', async () => {
  const { world, tokenOf, ask } = serve()
  const today = dayText(new Date())
  const appointment = world.appointments.find(({ day, confirmation, store_id }) => day >= today && confirmation < 2 && store_id === 11)!
  const { id, customer, blocks: [block] } = appointment
  await ask(tokenOf('林知夏'), '/api/mch/customer/delCustomerInfo', { user_id: customer })
  expect(appointment).toMatchObject({ customer: 0, name: '游客', mobile: '' })
  // An array in `toMatchObject` must also agree in length, so this proves that exactly one task is
  // left for the appointment.
  expect(world.tasks.filter(task => task.order === id)).toMatchObject([{ task_key: 'appointment_01', title: '游客 完成预约', customer: 0 }])
  expect(world.tasks.some(task => task.customer === customer && !task.done)).toBe(false)

  const service_arr = [{ service_id: block.id, service_user_id: block.user_id, s_time: block.start, e_time: block.end }]
  // Saves the appointment under the walk-in name with no customer id, although `is_new` is 1.
  const edited = { appoint_id: id, consumerName: appointment.name, consumerId: '', is_new: 1, remark: '改期', date: appointment.day, service_arr }
  expect(await ask(tokenOf('林知夏'), '/api/mch/user/editAppointmentInfo', edited)).toMatchObject({ code: 0 })
  expect(appointment.remark).toBe('改期')
})

it('a new store has what it works with, and is approved after a while; a friend without an account shops there', async () => {
  const { world, ask } = serve()
  const code = (phone: string, type: number) => ask('', '/api/mch/authorization/sendPhoneCode', { phone, type })
  await code('13700137000', 2)
  // One object serves both as the registration form and as the login form.
  const store = { shop_name: '云朵小筑', manager_name: '云朵朵', phone: '13700137000', phone_code: '123456', password: 'Qihe2026', password_confirmation: 'Qihe2026', scope_ids: [1] }
  expect(await ask('', '/api/mch/authorization/register', store)).toMatchObject({ code: 0 })
  const logIn = async () => (await ask('', '/api/mch/authorization/login', store)).data as { access_id: string, mch_status: number }
  const { access_id, mch_status } = await logIn()
  // The login works before the approval: the status is still 0, yet the new store already has its
  // shifts.
  expect([mch_status, (await ask(access_id, '/api/mch/user/getStaffClassList', {})).data]).toEqual([0, expect.arrayContaining([expect.objectContaining({ name: '早班' })])])
  // Dates the registration back to 1970 so that the waiting time is over. The next login reports
  // status 1.
  world.merchants.at(-1)!.registered = new Date(0)
  expect((await logIn()).mch_status).toBe(1)

  await code('13700137001', 1)
  const friend = { phone: '13700137001', phone_code: '123456' }
  // A wrong code is refused without spoiling the right one, which the next call uses.
  expect(await ask('', '/api/mch/authorization/phoneCodeLogin', { ...friend, phone_code: '654321' })).toMatchObject({ message: expect.stringContaining('验证码错误') as string })
  expect(await ask('', '/api/mch/authorization/phoneCodeLogin', friend)).toMatchObject({ code: 0, data: { mch_id: 0 } })
  expect(world.people.at(-1)).toMatchObject({ mobile: friend.phone, mch_id: 0 })
})
