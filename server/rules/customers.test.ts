/*
 * Checks who may still reach a customer after moving to another store, and how written figures
 * give way to later payments. Both tests change the one world that serve returns, so what the
 * first removes is gone for the second.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { dayText } from '../../src/rules/dates'
import { serve } from '../calls'
import { FINISHED } from '../world/appointments'
import { figuresOf, writeFigure } from './customers'

const { world, person, tokenOf, ask } = serve()
const [hers] = world.customers

// The second test sets the clock to the next year; real time comes back even where an expectation
// fails.
afterEach(() => void vi.useRealTimers())

it('whoever is moved to another store still cares for the customers of the own tasks', async () => {
  const me = person('陈小满')
  const task = world.tasks.find(({ user_id, customer, done }) => user_id === me.id && customer && !done)!
  const save = async (instro: string) => (await ask(tokenOf('陈小满'), '/api/mch/user/instroSave', { id: task.customer, instro })).message
  Object.assign(me, { mch_store_id: 13 })
  expect(await save('皮肤偏干')).toBe('')
  // findCustomer also lets in customers with an appointment among visible staff, so tasks and
  // appointments both have to go before the refusal shows.
  world.tasks = world.tasks.filter(({ customer }) => customer !== task.customer)
  world.appointments = world.appointments.filter(({ customer }) => customer !== task.customer)
  expect(await save('皮肤偏油')).toBe('客户不存在')
})

it('the next payment takes the place of the last that was written down, and comes to the sum of its year, which goes to the next line with the new year', () => {
  writeFigure(world, hers, 'last_pay_amount', '88')
  writeFigure(world, hers, 'this_year_amount', '5000')
  expect(figuresOf(world, hers)).toMatchObject({ last_pay_amount: '88', this_year_amount: '5000' })

  const amounts = { amount: 300, performance: 300, product_num: 1, labor_costs: 0, nursing_costs: 0, product_arr: [], user_id: 1 }
  world.appointments.push({ ...world.appointments[0], id: 99_001, customer: hers.id, day: dayText(new Date()), confirmation: FINISHED, amounts })
  // The written sum of 5000 stays and the payment made after it is added: 5000 + 300 = 5300.
  expect(figuresOf(world, hers)).toMatchObject({ last_pay_amount: '300', this_year_amount: '5300' })

  vi.useFakeTimers({ now: new Date(new Date().getFullYear() + 1, 0, 1) })
  expect(figuresOf(world, hers)).toMatchObject({ last_pay_amount: '300', this_year_amount: '', last_year_amount: '5300' })
})
