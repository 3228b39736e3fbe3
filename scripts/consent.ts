import type { Plugin } from 'vite'
import { agreements } from '../src/common/agreements'

/**
 * An Android phone asks this before anything of the app runs, and so before anything is read from the device. Who agrees
 * is not asked again. On an iPhone the app itself asks, in the same words.
 */
function consent(given: Record<string, string>) {
  const { userAgreement, privacyPolicy } = agreements(given, given.VITE_SERVER.replace(/\/$/, ''))
  const links = `<a href="${userAgreement}">《用户协议》</a>和<a href="${privacyPolicy}">《隐私政策》</a>`
  return {
    version: '1',
    prompt: 'template',
    title: '用户协议和隐私政策',
    message: `请你务必认真阅读、充分理解“用户协议”和“隐私政策”各条款，包括但不限于：为了向你提供数据、分享等服务所要获取的权限信息。<br/>阅读${links}了解详细信息。如您同意，请点击"同意"开始接受我们的服务。`,
    buttonAccept: '同意并继续',
    buttonRefuse: '暂不同意',
    hrefLoader: 'default',
    second: {
      title: '确认提示',
      message: `进入应用前,你需先了解<br/>同意${links}否则将退出应用。`,
      buttonAccept: '同意并继续',
      buttonRefuse: '退出应用',
    },
    styles: {
      backgroundColor: '#ffffff',
      borderRadius: '16px',
      title: { color: '#1d1b19' },
      buttonAccept: { color: '#876431' },
      buttonRefuse: { color: '#5f5b56' },
    },
  }
}

/** Lays it into the phone package. */
export function phoneConsent(given: Record<string, string>): Plugin {
  return {
    name: 'phone-consent',
    generateBundle() {
      if (process.env.UNI_PLATFORM === 'app') this.emitFile({ type: 'asset', fileName: 'androidPrivacy.json', source: JSON.stringify(consent(given)) })
    },
  }
}
