import { onUnload } from '@dcloudio/uni-app'
import { pack, t } from '@/language/pack'
import { openedAddress } from '@/platform/pages'
import { DorvaneCommon } from './dorvaneCommon'
import { toast } from './feedback'
import { anyWritten } from './layers'
import { loginLapsed, openLogin } from './login'
import { isNightly, isShowing, readNightly, readShown } from './onReturn'
import { onward } from './onward'
import { address, LOGIN, toOpenAgain } from './routes'
import type { Refused } from './req/answer'
import { stored } from './storage'

const texts = pack({ pleaseLogin: t('请先登录', 'Please log in first') })

/** Where a visitor was told to log in, or asked for it. */
let asked = { page: '' }

/** After a login that lapsed somebody else may log in. */
const noteAsked = () => asked = { page: stored.get('access_id') ? '' : toOpenAgain(openedAddress()) }

/** A visitor asks for the login. */
export function toLogin() {
  noteAsked()
  openLogin(address(LOGIN, { landing_code: 1 }), true)
}

/** Where a login leads back, once. */
export function takeAsked() {
  const { page } = asked
  asked = { page: '' }
  return page
}

/** For the login page: whoever leaves it without a login, in whatever way, has asked for nothing. */
export function useAsked() {
  const here = asked
  onUnload(() => {
    if (asked === here && !stored.get('access_id')) takeAsked()
  })
}

/** Goes on with `then` for somebody who is logged in; a visitor is told to log in and led there. */
export async function handleAfterAuth<Argument>(
  page: { access_id1?: boolean } | undefined,
  loginRoute: string | undefined,
  then?: (argument?: Argument) => void,
  argument?: Argument,
) {
  const go = onward()
  const unasked = isShowing()
  const run = isNightly() ? readNightly : unasked ? readShown : (read: () => unknown) => read()
  await DorvaneCommon.getDVNApiUrl()
  if (stored.get('needRegister') === DorvaneCommon.DVN_NRL_TYPE.NRL && !stored.get('LoingByHand')) return
  const { visitor } = await DorvaneCommon.dorvaCheckTimeout()
  if (!visitor) {
    run(() => argument ? then?.(argument) : then?.())
    return
  }
  if (page) page.access_id1 = false
  // whoever has closed the login and goes on writing is led there by the next tap
  if (unasked && anyWritten()) return
  toast(texts.pleaseLogin, 1000)
  go(() => {
    noteAsked()
    openLogin(loginRoute || LOGIN)
  }, 1000)
}

/** Whether somebody is logged in; a visitor is on the way to the login. */
export async function loggedIn() {
  let passed = false
  await isLogin(() => passed = true)
  return passed
}

/** The gate of the mall and merchant pages. */
export function isLogin(then?: () => void) {
  return handleAfterAuth(undefined, `${LOGIN}?landing_code=1`, then)
}

/** Whether something did not work because nobody is logged in. */
export function needsLogin({ code }: Refused) {
  return code === 404 && (loginLapsed.value || !stored.get('access_id'))
}

/** Says why something did not work. Where that is a missing login, it leads there; one that ended has its own message. */
export function tell(answer: Refused) {
  if (needsLogin(answer)) void (answer.unasked ? readShown(isLogin) : isLogin())
  else if (answer.code !== 401) toast(answer.message)
}
