import { busy, confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { askPhone } from '@/common/userInfo'
import { myWallet as texts } from '@/language/funds'

/** The shopper's number. */
async function phone() {
  const known = stored.get('user_phone')
  if (known) return known
  const answer = await busy('', askPhone)
  return answer.ok ? answer.data.data.user.mobile : tell(answer)
}

/** Money is withdrawn with a code from a phone: whoever has no number yet is offered to add one. */
export async function withPhone(withdraw: () => void) {
  const go = onward()
  const number = await phone()
  if (number) go(withdraw)
  else if (number === '' && await confirmed(texts.qxtj)) go(() => openPage('/pagesB/setUp/changePhone', { withdrawalNoPhone: 1 }))
}
