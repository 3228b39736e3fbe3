import type { ActionApi } from '../../contract/action'
import type { RestApi } from '../../contract/rest'
import type { Answers } from '../answers'
import { login } from './login'
import { staff } from './staff'
import { start } from './start'

/** What the server answers to, on each of its interfaces. */
export const rest: Answers<RestApi> = {
  ...login,
  ...staff,
}

export const actions: Answers<ActionApi> = {
  ...start,
}
