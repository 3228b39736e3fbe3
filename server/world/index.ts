import { seedPeople, type People } from './people'

/** Every record of the operator's server, in plain objects. Tests look into it to see what was saved. */
export interface World extends People {
  /** Files that people sent, by the name in their address. */
  uploads: Map<string, { type: string, body: Uint8Array }>
}

/** The records of a new server: always the same ones, with dates around today. */
export function createWorld(): World {
  return {
    ...seedPeople(),
    uploads: new Map(),
  }
}
