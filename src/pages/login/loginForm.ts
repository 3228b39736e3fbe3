import { reactive } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { post } from '@/common/req/network'
import { login as texts } from '@/language/login'
import { timeLeft } from '@/language/pack'

/** What a person has typed, and what the buttons make of it. */
export function newLoginForm() {
  return reactive({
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
    timer: undefined as ReturnType<typeof setInterval> | undefined,
    count: 0,
  })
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

export function stopCountDown(page: LoginForm) {
  clearInterval(page.timer)
  page.timer = undefined
  page.count = 0
  page.time_code = texts.page2.getCode
}

function tick(page: LoginForm) {
  if (page.count === 0) return stopCountDown(page)
  page.count--
  page.time_code = remaining(page.count)
}

/** Sends a login code. While a count-down runs each tap sends another code, and the count goes on. */
export async function dvn_phone_code(_form: 1, page: LoginForm) {
  page.old_phone = page.phone
  page.time_code = remaining(60)
  if (!page.timer) {
    page.count = 60
    page.timer = setInterval(tick, 1000, page)
  }
  const answer = await busy('发送中...', () => post('/api/mch/authorization/sendPhoneCode', { phone: page.phone, type: 1 }))
  if (!answer.ok) {
    stopCountDown(page)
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
