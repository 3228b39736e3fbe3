import type { BusinessScope } from '@contract/registration'
import { computed, reactive } from 'vue'
import { crmShareContacts, keepLogin, toStaffHome, type WayOn } from '@/common/entry'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { post, save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'
import { phoneReady } from './loginForm'
import { wechatKey } from './useWechat'
import { useCountDown } from '@/common/countDown'

/** What an address may bring along: the form's beginnings and where the new store comes from. */
interface RegistrationLink {
  crm_share?: string
  customer_name?: string
  username?: string
  wechat?: string
}

/** The form that opens a new store, and its way to the server. */
export function useRegistration() {
  const page = reactive({
    shop_name: '',
    be_go_at_list: [] as { value: BusinessScope['id'], label: string }[],
    scope_ids: [] as BusinessScope['id'][],
    scope_name: '',
    /** Name of the store's manager. */
    regId: '',
    phone: '',
    phone_code: '',
    passone: '',
    passtwo: '',
    radio_value: false,
    /** Set when another system's link led here. */
    mch_key: undefined as string | undefined,
    status_key: '',
    showInfo: false,
  })

  const { count, start } = useCountDown()
  const codeText = computed(() => count.value ? `${count.value}秒后重新获取` : '获取验证码')

  function open(link: RegistrationLink) {
    const { crm_share, customer_name = '', username = '' } = link
    page.status_key = wechatKey(link)
    if (crm_share) Object.assign(page, { mch_key: crm_share, shop_name: customer_name, regId: username })
    begin()
    void getBusinessScope()
  }

  async function getBusinessScope() {
    const answer = await post('/api/mch/home/getBusinessScope', {})
    if (answer.ok) page.be_go_at_list = answer.data.map(({ id, name }) => ({ value: id, label: name }))
    else tell(answer)
    return answer.ok
  }

  async function chooseScopes() {
    if (!page.be_go_at_list.length && !await busy('加载中...', getBusinessScope)) return
    page.showInfo = page.be_go_at_list.length > 0
    if (!page.showInfo) toast('暂无可选的经营范围')
  }

  function confirms(chosen: typeof page.be_go_at_list) {
    page.scope_name = chosen.map(({ label }) => label).join(',')
    page.scope_ids = chosen.map(({ value }) => value)
  }

  async function getCode() {
    if (!phoneReady(page)) return
    if (count.value) return toast('倒计时结束后再发送')
    const answer = await busy('正在获取验证码', () => post('/api/mch/authorization/sendPhoneCode', { phone: page.phone, type: 2 }))
    if (!answer.ok) return tell(answer)
    toast(answer.data.message || '验证码已发送')
    start()
  }

  function missing() {
    if (!page.shop_name) return '请填写门店名称'
    if (!page.scope_ids.length) return '请先选择店铺经营范围!'
    if (!page.regId) return '请填写门店负责人'
    if (!page.phone) return '请填写手机号'
    if (!page.phone_code) return '请填写验证码'
    if (!page.passone) return '请填写密码'
    if (!page.passtwo) return '请填写确认密码'
    if (page.passone !== page.passtwo) return '两次输入密码不一致,请重新填写!'
    if (!page.mch_key && !page.radio_value) return '请先阅读并勾选同意用户协议与隐私政策'
    return ''
  }

  let next: WayOn
  const { submit: _register, pending, done } = useSubmit(async () => {
    const gap = missing()
    if (gap) {
      toast(gap)
      return false
    }
    const answer = await save('/api/mch/authorization/register', {
      shop_name: page.shop_name,
      manager_name: page.regId,
      phone: page.phone,
      password: page.passone,
      password_confirmation: page.passtwo,
      phone_code: page.phone_code,
      key: page.status_key,
      scope_ids: page.scope_ids,
      crm_share: page.mch_key,
    })
    if (!answer.ok) {
      tell(answer)
      return false
    }
    toast('注册成功')
    stored.set('LoingByHand', true)
    keepLogin(answer.data)
    next = page.mch_key ? await crmShareContacts() : toStaffHome
    return true
  }, () => next?.(), 1000)
  const begin = useUnsaved(() => [page.shop_name, page.scope_ids, page.regId, page.phone], () => done.value)

  return { page, codeText, count, open, chooseScopes, confirms, getCode, _register, pending }
}
