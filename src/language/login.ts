import { pack, t } from './pack'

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
})
