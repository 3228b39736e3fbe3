import type { Merchant, MerchantChanges } from '@contract/merchant'
import { ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { orInstead, useLoad } from '@/common/loads'
import { ownShop } from '@/common/login'
import { pickPictures } from '@/common/picks'
import { $req, act, commit } from '@/common/req/action'
import { orUnsure, type Answer, type Refused } from '@/common/req/answer'
import { post } from '@/common/req/network'
import { useSubmit } from '@/common/submits'
import { storeSetup as texts } from '@/language/storeSetup'
import { isContactPhone } from '@/rules/addresses'

const [OPEN, CLOSED] = [1, 2]

/** The merchant's own record. Each change is saved by itself; one that is refused leaves what stood there. */
export function useMerchant() {
  const { data: merchant, problem, load } = useLoad(ask)
  /** What was last said of the goods, for servers that only name the business scopes. */
  let range: string | undefined

  /** What a shop says of itself, and its money, some servers tell on its dashboard alone. */
  async function ask(): Promise<Answer<Merchant> | Refused> {
    const answer = await post('/api/mch/mchStore/getMchInfo', {})
    if (!answer.ok) return answer
    const data = { ...answer.data, shop_range: answer.data.shop_range ?? range ?? answer.data.scope_str }
    if (data.shop_information !== undefined) return { ...answer, data }
    const shop = await orInstead(() => act('mch/index', {}), () => undefined)
    // an empty text in its place could be saved
    if (shop && !shop.ok) return shop
    const told = shop?.data.mch_data
    return { ...answer, data: { ...data, shop_information: told?.shop_information, cashable_money: told?.account_money } }
  }

  /** What was typed for a new number; it stays for the next time. */
  const phone = ref('')

  /** Says what came of a change. */
  async function changed(answer: Answer<unknown>, done: string) {
    if (answer.ok) toast(done)
    else tell(answer)
    return answer.ok
  }

  async function change(part: MerchantChanges) {
    const done = await changed(await busy('', () => commit('mch/set_shop', { shop_id: ownShop(), ...part })), texts.Tips[8])
    if (!done) return false
    range = part.shop_range ?? range
    await load()
    return true
  }

  const { submit: changeLogo } = useSubmit(async () => {
    const [path] = await pickPictures(1)
    if (!path) return
    const answer = await busy('上传中...', () => $req.upLoad(path, { module: 'app', action: 'mch', m: 'set_shop', shop_id: String(ownShop()) }))
    // also without an answer: the picture may be there
    if (answer.ok || answer.lost) await load()
    if (answer.lost) tell(orUnsure(answer))
    else if (answer.code === 404) tell(answer)
    else toast(answer.ok ? texts.Tips[8] : texts.Tips[9])
  })

  const { submit: changePhone } = useSubmit(async () => {
    if (isContactPhone(phone.value)) await change({ tel: phone.value })
    else toast(texts.Tips[11])
  })

  const { submit: changeState } = useSubmit(async (open: boolean) => {
    await change({ is_open: open ? OPEN : CLOSED })
  })

  return { merchant, problem, load, phone, changed, change, changeLogo, changePhone, changeState }
}

export type MerchantRecord = ReturnType<typeof useMerchant>
