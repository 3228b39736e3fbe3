import type { MerchantActions, MerchantApi } from '../../contract/merchant'
import { num, refuse, Reply, type Answers } from '../answers'
import { refuseEmployees } from '../branches'

export const merchant: Answers<MerchantApi> = {
  '/api/mch/mchStore/getMchInfo': (_, session) => {
    refuseEmployees(session)
    const { name, logo, realname, tel, address, closed, scope_ids } = session.merchant
    const scope_str = session.world.scopes.filter(({ id }) => scope_ids.includes(id)).map(scope => scope.name).join(',')
    return { name, logo: session.picture(logo), realname, tel, address, is_open: closed ? 2 : 1, scope_ids, scope_str }
  },

  '/api/mch/mchStore/editMchBusinessScope': ({ scope_ids = [] }, session) => {
    refuseEmployees(session)
    const known = session.world.scopes.map(({ id }) => id).filter(id => scope_ids.map(Number).includes(id))
    if (!known.length) refuse('请选择经营范围')
    session.merchant.scope_ids = known
    return {}
  },
}

export const merchantActions: Answers<MerchantActions> = {
  'mch/set_shop': ({ tel, is_open, address, file }, session) => {
    refuseEmployees(session)
    const { merchant } = session
    if (tel !== undefined) merchant.tel = String(tel)
    if (is_open !== undefined) merchant.closed = num(is_open) !== 1
    if (address !== undefined) merchant.address = String(address).trim()
    if (file?.startsWith(`${session.origin}/uploads/`)) merchant.logo = file
    return new Reply({}, { message: '修改成功' })
  },
}
