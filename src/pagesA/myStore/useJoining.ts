/*
 * Lets someone who was invited join a merchant's staff. `open` takes `key` and `type` from the
 * address, loads the merchant with its stores, and then has the key checked. `getCode` sends a
 * code to the number in `form`, and `join` checks the form, asks for confirmation and sends
 * everything with the same `key`. `type` decides where the shopper ends up after that.
 */
import { reactive, ref } from 'vue'
import { useCode } from '@/common/codes'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { act } from '@/common/req/action'
import { get, post, save } from '@/common/req/network'
import { settings } from '@/common/settings'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'
import { leaveFor } from '@/platform/webview'
import { isMobile } from '@/rules/addresses'

/** What the code is sent for. */
const JOINING = 9
/** Who was invited inside the app stays there. */
const INSIDE = '0'

/** Joins the staff of the merchant that an invitation is from. */
export function useJoining() {
  const form = reactive({ store: undefined as { value: number, label: string } | undefined, real_name: '', mobile: '', code: '', password: '', confirm_password: '', accept_appointment: true })
  const qrcodeShow = ref(false)
  // Set by `open` before it loads, since the requests read it when they are sent.
  let key = ''
  let type = ''

  // One after the other, because the stores are asked for with the `mch_id` of the first answer.
  // If either fails, its answer becomes that of the whole record, without data.
  const record = useLoad(async () => {
    const answer = await get('/api/mchEmployee/joinShopInfo', { key })
    if (!answer.ok) return { ...answer, data: undefined as never }
    const stores = await act('mch/see_my_store', { shop_id: answer.data.mch_id })
    if (!stores.ok) return { ...stores, data: undefined as never }
    // Brought into the shape of `form.store`, so that a chosen entry can be put there as it is.
    return { ...answer, data: { ...answer.data, stores: stores.data.list.map(({ id, name }) => ({ value: id, label: name })) } }
  })

  const { data: shop, load } = record

  async function open(query: Record<string, string | undefined>) {
    key = query.key ?? ''
    type = query.type ?? ''
    if (!await load() || !shop.value) return
    const answer = await post('/api/mchEmployee/checkLinkKey', { key })
    if (!answer.ok) tell(answer)
  }

  const { label: tips, waiting, _verif: getCode } = useCode({ obtain: '获取验证码', again: '后重新获取' }, async () => {
    // Both checks return undefined before anything is sent.
    if (!form.mobile) return void toast('请填写手机号!')
    if (!isMobile(form.mobile)) return void toast('手机号码格式错误!')
    return busy('正在获取验证码', () => post('/api/mch/authorization/sendPhoneCode', { phone: form.mobile, type: JOINING }))
  })

  /** The first thing that is missing. */
  function missing() {
    if (!form.store) return '请先选择归属门店'
    if (!form.real_name.trim()) return '请填写姓名!'
    if (!form.mobile) return '请填写手机号!'
    if (!isMobile(form.mobile)) return '手机号格式错误！'
    if (!form.code) return '请填写验证码!'
    if (!form.password) return '请填写密码!'
    if (!form.confirm_password) return '请填写确认密码!'
    return form.password === form.confirm_password ? '' : '两次输入密码不一致!'
  }

  const { submit: join, pending, done } = useSubmit(async () => {
    const fault = missing()
    if (fault) toast(fault)
    // These two are sent in another form: the store as its number in `mch_store_id`, the switch as
    // 1 or 0. The rest goes as it was typed.
    const { store, accept_appointment, ...rest } = form
    // The order matters: with a fault the question is not put at all. `missing` has caught an
    // absent store already; testing it again narrows the type for `store.label`.
    if (fault || !store || !await confirmed(`确认加入:${store.label}`, { title: '确认加入' })) return false
    const go = onward()
    const answer = await busy('提交中...', () => save('/api/mchEmployee/joinMch', { ...rest, key, mch_store_id: store.value, accept_appointment: accept_appointment ? 1 : 0 }))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    toast(answer.message)
    // With `type` "0" the QR code appears after 300 ms. Any other value, also a missing one,
    // leaves for the product page after 1000 ms, which gives the message time to be read.
    go(() => type === INSIDE ? qrcodeShow.value = true : leaveFor(settings.productPage), type === INSIDE ? 300 : 1000)
    return true
  })
  useUnsaved(() => form, () => done.value)

  return { form, record, shop, open, tips, waiting, getCode, join, pending, qrcodeShow }
}
