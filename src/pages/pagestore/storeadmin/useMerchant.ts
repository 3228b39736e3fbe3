/*
 * Loads the merchant's record and the business scopes, and offers one submit for each thing that
 * can be altered: logo, scopes, phone and open state. The last three pass their answer through
 * changed, which reports it and tells the caller whether it may go on; the logo deals with its own
 * outcome. After a success, logo and phone read the record anew, while scopes and state are
 * written straight into the loaded one.
 */
import { ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { pickPictures } from '@/common/picks'
import { $req, commit } from '@/common/req/action'
import { orUnsure, type Answer } from '@/common/req/answer'
import { post, save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { useSubmit } from '@/common/submits'
import { storeSetup as texts } from '@/language/storeSetup'

const PHONE_LENGTH = 11
const [OPEN, CLOSED] = [1, 2]

interface ScopeChoice { value: number, label: string }

/** The merchant's own record. Each change is saved by itself; one that is refused leaves what stood there. */
export function useMerchant() {
  const { data: merchant, problem, load } = useLoad(() => post('/api/mch/mchStore/getMchInfo', {}))
  const { data: scopes, load: loadScopes } = useLoad(() => post('/api/mch/home/getBusinessScope', {}))
  // Looked up at each call, so a request carries the id that holds at that moment; an empty stored
  // one gives way to the store's.
  const shop_id = () => stored.get('shop_id') || store.shop_id
  /** What was typed for a new number; it stays for the next time. */
  const phone = ref('')

  async function changed(answer: Answer<unknown>, done: string) {
    if (answer.ok) toast(done)
    else tell(answer)
    // what became of it is seen in the record
    if (answer.lost) void load()
    return answer.ok
  }

  const { submit: changeLogo } = useSubmit(async () => {
    const [path] = await pickPictures(1)
    // Without a picture there is nothing to upload, and it ends with no message.
    if (!path) return false
    const answer = await busy('上传中...', () => $req.upLoad(path, { module: 'app', action: 'mch', m: 'set_shop', shop_id: String(shop_id()) }))
    // also without an answer: the picture may be there
    if (answer.ok || answer.lost) await load()
    if (answer.lost) tell(orUnsure(answer))
    else toast(answer.ok ? texts.Tips[8] : texts.Tips[9])
    return false
  })

  const { submit: changeScopes } = useSubmit(async (chosen: ScopeChoice[]) => {
    const scope_ids = chosen.map(({ value }) => value)
    const answer = await busy('', () => save('/api/mch/mchStore/editMchBusinessScope', { scope_ids }))
    // The record keeps the scopes twice, as ids and as text, so both are replaced together: labels
    // A and B become "A,B". If the record has not loaded, the save still counts and there is
    // nothing to update.
    if (await changed(answer, '修改成功!') && merchant.value) Object.assign(merchant.value, { scope_ids, scope_str: chosen.map(({ label }) => label).join(',') })
    return false
  })

  const { submit: changePhone } = useSubmit(async () => {
    const tel = phone.value
    // Exactly 11 characters are needed; with 10 or 12 only the toast appears and no request is
    // sent.
    if (tel.length !== PHONE_LENGTH) toast(texts.Tips[11])
    else if (await changed(await busy('', () => commit('mch/set_shop', { shop_id: shop_id(), tel })), texts.Tips[8])) await load()
    return false
  })

  const { submit: changeState } = useSubmit(async (open: boolean) => {
    const is_open = open ? OPEN : CLOSED
    if (await changed(await busy('', () => commit('mch/set_shop', { shop_id: shop_id(), is_open })), texts.Tips[8]) && merchant.value) merchant.value.is_open = is_open
    return false
  })

  return { merchant, problem, load, scopes, loadScopes, shop_id, phone, changeLogo, changeScopes, changePhone, changeState }
}
