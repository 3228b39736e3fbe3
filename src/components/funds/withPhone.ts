import { confirmed } from '@/common/feedback'
import { onward } from '@/common/onward'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { myWallet as texts } from '@/language/funds'

/** Money is withdrawn with a code from a phone: whoever has no number yet is offered to add one. */
export async function withPhone(withdraw: () => void) {
  if (stored.get('user_phone')) return withdraw()
  const go = onward()
  if (await confirmed(texts.qxtj)) go(() => openPage('/pagesB/setUp/changePhone', { withdrawalNoPhone: 1 }))
}
