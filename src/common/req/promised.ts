// #ifdef APP-PLUS
import action from 'virtual:shapes/action'
import rest from 'virtual:shapes/rest'
// #endif
import type { Mend } from './shapes'

const arrived: { rest?: Mend, action?: Mend } = {
  // #ifdef APP-PLUS
  rest, action,
  // #endif
}

/** What puts the answer to a call right, as the contract promises it. In a browser it arrives beside the first request that needs it. */
export async function promised(name: string): Promise<Mend | undefined> {
  const part = name.startsWith('/') ? 'rest' : 'action'
  // #ifdef H5
  try {
    arrived[part] ??= (await (part === 'rest' ? import('virtual:shapes/rest') : import('virtual:shapes/action'))).default
  }
  catch (error) {
    // a file that did not arrive costs no answer
    console.warn(error)
  }
  // #endif
  return arrived[part]
}
