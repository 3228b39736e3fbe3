import type { ActionApi } from '../../contract/action'
import type { RestApi } from '../../contract/rest'
import type { Answers } from '../answers'
import { login } from './login'
import { services } from './services'
import { staff } from './staff'
import { start } from './start'
import { stores } from './stores'

/** What the server answers to, on each of its interfaces. */
export const rest: Answers<RestApi> = {
  ...login,
  ...services,
  ...staff,
  ...stores,
}

export const actions: Answers<ActionApi> = {
  ...start,
}
