import { sum } from '../src/rules/money'
import type { World } from './world'
import type { Appointment } from './world/appointments'

/** Finished appointments of a time, such as "2024-05" or "2024-05-01". */
export function finishedIn({ appointments }: World, time: string) {
  return appointments.filter((one): one is Appointment & Required<Pick<Appointment, 'amounts'>> => !!one.amounts && one.day.startsWith(time))
}

/** What a member of staff has brought in; every screen that shows performance counts it here. */
export function achieved(world: World, user_id: number, time: string) {
  return sum(finishedIn(world, time).filter(({ amounts }) => amounts.user_id === user_id).map(({ amounts }) => amounts.performance))
}

/** What a customer has paid. */
export function paidBy(world: World, customer: number, time: string) {
  return sum(finishedIn(world, time).filter(one => one.customer === customer).map(({ amounts }) => amounts.amount))
}

/** What a member of staff wants to reach in a month, such as "2024-05". */
export function targetOf({ targets }: World, user_id: number, month: string) {
  return targets.find(target => target.user_id === user_id && target.month === month)?.amount ?? 0
}
