import { createServer } from './app'
import { logIn } from './rules/logins'
import { Session } from './session'
import { readSettings } from './settings'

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
