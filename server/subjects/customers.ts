import type { CustomersApi } from '../../contract/customers'
import type { Answers } from '../answers'
import { customerOf } from '../customers'

export const customers: Answers<CustomersApi> = {
  '/api/mch/user/detail': ({ id }, session) => {
    const { id: known, user_name, mobile } = customerOf(session, id)
    return { id: known, user_name, mobile }
  },
}
