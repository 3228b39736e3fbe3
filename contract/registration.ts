import type { Id, Nothing, Once } from './envelope'
import type { LoginAnswer } from './login'

/** A line of business that a merchant works in. */
export interface BusinessScope {
  id: Id
  name: string
}

export interface Registration {
  shop_name: string
  manager_name: string
  phone: string
  password: string
  password_confirmation: string
  phone_code: string
  /** The WeChat identity that the new account is bound to; empty without one. */
  key: string
  scope_ids: Id[]
  /** Names the contacts that were shared by the link which led here. */
  crm_share?: string
}

export interface RegistrationApi {
  /** The answer is the bare list. */
  '/api/mch/home/getBusinessScope': { fields: Nothing, data: BusinessScope[] }
  '/api/mch/authorization/register': Once<{ fields: Registration, data: Pick<LoginAnswer, 'access_id' | 'mch_id'> }>
}
