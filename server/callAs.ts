import type { Answerer } from './answers'
import { catchUp } from './catchUp'
import { logIn } from './rules/logins'
import { Session } from './session'
import { readSettings } from './settings'
import { actions } from './subjects'
import type { World } from './world'

/** Logs somebody in, for tests, and calls the shop's server for them. */
export function callAs(world: World, mobile: string) {
  const person = world.people.find(one => one.mobile === mobile)!
  const { access_id } = logIn(new Session(world, readSettings(), '', ''), person)
  const session = new Session(world, readSettings(), 'http://shop.test', access_id)
  return <Data = Record<string, never>>(name: string, fields: object) => {
    catchUp(world)
    return (actions[name as keyof typeof actions] as Answerer)(fields, session) as Data
  }
}
