/*
 * Texts for logging in, signing up and resetting a password. `pack` walks into nested tables, so
 * the two ways to log in can have one each, with shared messages beside them.
 */
import { pack, t } from './pack'

/**
 * `countdown` is worded the way `timeLeft` joins it: behind the time in Chinese, before it in
 * English. With 59 seconds that gives "59s后重新获取" or "Resend in 59s".
 */
export const login = pack({
  page1: {
    title: t('密码登录', 'Password login'),
    zhanghao_placeHolder: t('请输入手机号', 'Phone number'),
    mima_placeHolder: t('请输入密码', 'Password'),
    topBtn: t('登录', 'Log in'),
  },
  page2: {
    title: t('验证码登录', 'SMS login'),
    tel_placeHolder: t('请输入手机号', 'Phone number'),
    code_placeHolder: t('请输入验证码', 'SMS code'),
    getCode: t('获取验证码', 'Get code'),
    countdown: t('后重新获取', 'Resend in'),
    topBtn: t('登录', 'Log in'),
  },
  nopassword: t('请输入账号和密码', 'Enter your phone number and password'),
  yzmTips: t('请先获取验证码', 'Get a code first'),
  yzmEmpty: t('请输入验证码', 'Enter the code'),
  yzmTips1: t('请输入6位验证码', 'The code has 6 digits'),
  telTips: t('手机号已更改，请重新获取验证码', 'The phone number changed, get a new code'),
  forgot: t('忘记密码', 'Forgot password'),
  bottomIcon: t('登录即表示同意', 'You agree to'),
})

export const register = pack({
  topRight: t('去登录', 'Log in'),
  tel_placeHolder: t('请输入手机号', 'Phone number'),
  mima2_placeHolder: t('请再次输入密码', 'Password again'),
  btn: t('注册', 'Sign up'),
})

/**
 * `mima1_placeHolder` and `mimaTips2` both state the range of 6 to 15, and `setup2.loginPass`
 * states it again. The texts check nothing themselves, so a new range has to be written in each of
 * them.
 */
export const retrievepassword = pack({
  title: t('找回密码', 'Reset password'),
  title1: t('设置新密码', 'New password'),
  zhanghao_placeHolder: t('请输入注册时的手机号', 'Phone number of your account'),
  code_placeHolder: t('请输入验证码', 'SMS code'),
  getCode: t('获取验证码', 'Get code'),
  nextBtn: t('下一步', 'Next'),
  mima1_placeHolder: t('新密码，6到15位字母或数字', 'New password, 6 to 15 letters or digits'),
  mima2_placeHolder: t('请再次输入新密码', 'New password again'),
  saveBtn: t('保存', 'Save'),
  captchaEmpty: t('请输入验证码', 'Enter the code'),
  captchaFail: t('请输入6位验证码', 'The code has 6 digits'),
  noGetCaptcha: t('验证码获取失败，请稍后重试', 'No code could be sent, please try again'),
  mimaTips1: t('两次输入的密码不一致', 'The passwords differ'),
  mimaTips2: t('密码须为6到15位字母或数字', 'Use 6 to 15 letters or digits'),
})
