import type { LoginApi } from './login'
import type { StaffApi } from './staff'

/** Every path of the REST API; success is `code` 0. */
export interface RestApi extends
  LoginApi,
  StaffApi {}
