import type { Answerer } from './answers'
import { createServer } from './app'
import { catchUp } from './catchUp'
import { logIn } from './rules/logins'
import { Session } from './session'
import { readSettings } from './settings'
import { actions } from './subjects'
import type { World } from './world'

interface Said { code: number, message: string, data: never, score_info?: { task_score: number } }

/** For tests: a fresh server, and what it says to people who call it without any page. */
export function serve() {
  const { fetch, world } = createServer()
  const person = (name: string) => world.people.find(({ nickname }) => nickname === name)!
  /** Of a new login. */
  const tokenOf = (name: string) => logIn(new Session(world, readSettings(), '', ''), person(name)).access_id

  /** A call of either interface: `/api/…`, or an action. */
  async function ask(token: string, call: string, fields: object): Promise<Said> {
    const [action, m] = call.split('/')
    const answer = await fetch(call.startsWith('/')
      ? new Request(`http://server${call}`, { method: 'POST', headers: { 'access-id': token }, body: JSON.stringify(fields) })
      : new Request('http://server/index.php', { method: 'POST', body: new URLSearchParams({ action, m, access_id: token, ...fields }) }))
    return await answer.json() as Said
  }

  return { world, person, tokenOf, ask }
}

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
