/*
 * Checks a wallet password on the device and sends it with the phone code to the chosen operation.
 * The form is read through entered at the moment of submitting, and the first fault found is shown
 * without sending anything.
 */
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { act, commit } from '@/common/req/action'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { setup2 } from '@/language/shopper'
import { useCode } from '@/common/codes'

interface Entered { keyCode: string, password: string, again: string }

/** The wallet's password, the first one or another: six digits, twice the same, and a code from the person's own phone. */
export function usePayPassword(operation: 'user/set_pay_password' | 'user/change_pay_password', entered: () => Entered) {
  const texts = setup2.payment
  const code = useCode(texts, () => act('user/pay_code', {}))

  function fault(password: string, again: string) {
    if (!/^\d{6}$/.test(password)) return texts.digits
    return password === again ? '' : texts.different
  }

  const { submit: _sub, pending } = useSubmit(async () => {
    const { keyCode, password, again } = entered()
    // A missing code is reported before any fault of the password. With a code, 12345 fails on its
    // digits, 123456 against 123457 on the difference, and an empty text means no fault.
    const wrong = keyCode ? fault(password, again) : texts.code_placeHolder
    if (wrong) {
      toast(wrong, 1000)
      return false
    }
    const answer = await busy('', () => commit(operation, { keyCode, password }))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    toast(texts.done, 1000)
    return true
  }, goBack, 1000)

  return { ...code, fault, _sub, pending }
}
