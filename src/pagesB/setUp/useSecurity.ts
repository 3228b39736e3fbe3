import { useLoad } from '@/common/loads'
import { onShown } from '@/common/onReturn'
import { act } from '@/common/req/action'

/** How the account is secured now; asked for anew at every show, since the pages above change it. */
export function useSecurity() {
  const record = useLoad(() => act('user/security', {}))
  const { data: security, problem, load: loadSecurity } = record
  onShown(loadSecurity)
  return { record, security, problem, loadSecurity }
}
