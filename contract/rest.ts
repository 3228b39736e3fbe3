import type { LoginApi } from './login'
import type { ServicesApi } from './services'
import type { StaffApi } from './staff'
import type { StoresApi } from './stores'

/** Every path of the REST API; success is `code` 0. */
export interface RestApi extends
  LoginApi,
  ServicesApi,
  StaffApi,
  StoresApi {}
