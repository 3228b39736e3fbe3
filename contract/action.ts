import type { LoginActions } from './login'
import type { PasswordActions } from './passwords'
import type { StartActions } from './start'

/** Every operation of the action API, named area/operation; success is `code` 200. */
export interface ActionApi extends
  LoginActions,
  PasswordActions,
  StartActions {}
