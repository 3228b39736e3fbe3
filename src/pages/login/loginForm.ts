import { reactive, watch } from 'vue'
import { useCountDown } from '@/common/countDown'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { post } from '@/common/req/network'
import { login as texts } from '@/language/login'
import { timeLeft } from '@/language/pack'

/** What a person has typed, and what the buttons make of it. */
export function newLoginForm() {
  const { count, start, stop } = useCountDown()
  const page = reactive({
    landing: true,
    account: '',
    password: '',
    phone: '',
    phone_code: '',
    /** The number that the last code went to. */
    old_phone: '',
    radio_value: false,
    pwLoginBtnStatus: false,
    codeLoginBtnStatus: false,
    phone_codeStatus1: false,
    LoginPWStatus: true,
    account_f: false,
    time_code: '',
    count,
    start,
    stop,
  })
  watch(count, seconds => page.time_code = seconds === undefined ? texts.page2.getCode : remaining(seconds))
  return page
}

export type LoginForm = ReturnType<typeof newLoginForm>

const PHONE = /^1[345789]\d{9}$/

/** Whether a code can be sent to the number. One that cannot be right has to be typed again. */
export function phoneReady(page: { phone: string }) {
  if (PHONE.test(page.phone)) return true
  toast('手机号错误,请重新输入!')
  page.phone = ''
  return false
}

export const codeReady = (page: LoginForm) => page.phone_code.length === 6 && page.phone.length === 11

export const remaining = (seconds: number) => timeLeft(seconds, texts.page2.countdown)

/** Sends a login code. While a count-down runs each tap sends another code, and the count goes on. */
export async function dvn_phone_code(_form: 1, page: LoginForm) {
  page.old_phone = page.phone
  page.time_code = remaining(60)
  page.start()
  const answer = await busy('发送中...', () => post('/api/mch/authorization/sendPhoneCode', { phone: page.phone, type: 1 }))
  if (!answer.ok) {
    page.stop()
    return tell(answer)
  }
  toast(answer.data.message || '验证码已发送')
  page.phone_codeStatus1 = true
  page.codeLoginBtnStatus = codeReady(page)
}

/** Shows the password, or hides it again. */
export function dvn_pwStatus(_field: 1, page: Pick<LoginForm, 'LoginPWStatus'>) {
  page.LoginPWStatus = !page.LoginPWStatus
}
