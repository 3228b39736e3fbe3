import { busy, confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { act } from '@/common/req/action'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { myWallet as texts } from '@/language/funds'

/** The shopper's number. Whoever logged in on the way here has not seen their own page yet, which writes it down. */
async function phone() {
  const known = stored.get('user_phone')
  if (known) return known
  const answer = await busy('', () => act('user/index', { mobile: '' }))
  if (!answer.ok) return tell(answer)
  const { mobile } = answer.data.data.user
  stored.set('user_phone', mobile)
  return mobile
}

/** Money is withdrawn with a code from a phone: whoever has no number yet is offered to add one. */
export async function withPhone(withdraw: () => void) {
  const go = onward()
  const number = await phone()
  if (number) go(withdraw)
  else if (number === '' && await confirmed(texts.qxtj)) go(() => openPage('/pagesB/setUp/changePhone', { withdrawalNoPhone: 1 }))
}
