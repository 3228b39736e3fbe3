import { computed, reactive, watch } from 'vue'
import { toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { writing } from '@/common/login'
import { act, commit } from '@/common/req/action'
import { goBack, LOGIN, relaunch } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useTimers } from '@/common/timers'
import { retrievepassword as texts } from '@/language/login'
import { remaining } from './loginForm'
import { useCountDown } from '@/common/countDown'

const PASSWORD = /^[a-z0-9]{6,15}$/i

/** A forgotten password in three steps: the account, an SMS code, the new password. */
export function useRetrieval() {
  const page = reactive({
    zhanghao: '',
    phone_code: '',
    new_password: '',
    old_password: '',
    /** Account and code, before the password. */
    pass: true,
    /** The account, before the code. */
    next: true,
    isInput: false,
    changeStep: false,
    fastTap: true,
    codeBtnAllowClick: true,
    time_code: texts.getCode,
  })
  const title = computed(() => page.pass ? texts.title : texts.title1)
  const { after } = useTimers()
  const { count, start, stop } = useCountDown()

  function codeAgain() {
    page.codeBtnAllowClick = true
    page.time_code = texts.getCode
  }

  watch(count, (seconds) => {
    if (seconds === undefined) codeAgain()
    else if (seconds < 60) page.time_code = remaining(seconds)
  })

  function typeAccount(text: string) {
    page.zhanghao = text
    page.isInput ||= text !== ''
    page.changeStep = text !== ''
  }

  function typeCode(text: string) {
    page.phone_code = text
    page.changeStep = text.length === 6
    if (page.changeStep) page.isInput = false
  }

  function typePassword(field: 'new_password' | 'old_password', text: string) {
    page[field] = text
    page.isInput = page.changeStep = true
  }

  const { submit: _next_one, pending: naming } = useSubmit(async () => {
    if (!page.isInput) return false
    const answer = await act('login/forget_zhanghao', { zhanghao: page.zhanghao })
    if (!answer.ok) {
      tell(answer)
      return false
    }
    Object.assign(page, { zhanghao: answer.data.mobile, next: false, changeStep: false })
    return true
  })

  async function _code() {
    if (!page.codeBtnAllowClick) return
    page.codeBtnAllowClick = false
    const answer = await act('user/secret_key', { phone: page.zhanghao })
    if (answer.ok) return start()
    page.codeBtnAllowClick = true
    toast(answer.code === 220 || answer.lost ? answer.message : texts.noGetCaptcha, 1000)
  }

  const askCode = () => act('login/forget_code', { phone: page.zhanghao, keyCode: page.phone_code })

  async function _next_two() {
    if (page.isInput || !page.fastTap) return
    page.fastTap = false
    await checkCode()
    after(1500, () => page.fastTap = true)
  }

  async function checkCode() {
    if (!page.phone_code) return toast(texts.captchaEmpty)
    if (page.phone_code.length !== 6) return toast(texts.captchaFail)
    const answer = await askCode()
    if (!answer.ok) return tell(answer)
    // a password that was typed before the last code ran out is still there
    const typed = page.new_password !== ''
    Object.assign(page, { pass: false, isInput: typed, changeStep: typed })
  }

  /** A code that ran out meanwhile is asked for anew. */
  async function backToCode() {
    const answer = await askCode()
    if (answer.ok || answer.lost) return
    stop()
    Object.assign(page, { pass: true, phone_code: '', changeStep: false })
  }

  const { submit: _next_three, pending: saving } = useSubmit(async () => {
    if (!page.isInput) return false
    const wrong = !PASSWORD.test(page.new_password) ? texts.mimaTips2 : page.new_password !== page.old_password ? texts.mimaTips1 : ''
    if (wrong) {
      toast(wrong, 1000)
      return false
    }
    const answer = await commit('login/forgotpassword', { phone: page.zhanghao, password: page.new_password, keyCode: page.phone_code })
    toast(answer.message, 1000)
    if (!answer.ok && !answer.lost) await backToCode()
    return answer.ok
  }, () => writing() ? goBack() : relaunch(LOGIN, { toHome: true }), 1000)

  const pending = computed(() => naming.value || saving.value)

  return { page, title, count, pending, codeAgain, typeAccount, typeCode, typePassword, _next_one, _code, _next_two, _next_three }
}
