/*
 * Serves the HTML pages on which a payment is confirmed, and takes the confirmation. GET draws the
 * page for a token, and POST to the same address pays. For a channel payment both look up afresh
 * what is to be paid, so a page that was left open does not pay on old terms; a shop's collection
 * is handed to collect instead. The page's script sends the POST and then reports the outcome to
 * the window that frames it, or shows it in place when there is none.
 */
import { Hono } from 'hono'
import { money, sum } from '../../src/rules/money'
import { catchUp } from '../catchUp'
import { collect, openCollection } from '../rules/collections'
import { findPayable } from '../rules/payables'
import { balanceOf, move, walletFor } from '../rules/wallet'
import type { World } from '../world'
import type { ChannelPayment } from '../world/orders'

const CHANNELS: Record<string, { zh: string, en: string, colour: string }> = {
  app_wechat: { zh: '微信支付', en: 'WeChat Pay', colour: '#07c160' },
  aliPay: { zh: '支付宝', en: 'Alipay', colour: '#1677ff' },
  baidu_pay: { zh: '百度支付', en: 'Baidu Pay', colour: '#3385ff' },
}

/**
 * Some of these texts end up inside single-quoted strings of the page's script, so an apostrophe
 * or a line break in them would break it.
 */
const TEXTS = {
  zh: { pay: '确认支付', leave: '取消支付', over: '支付已失效', again: '请返回后重新付款', scan: '请让商家出示新的收款码', back: '返回', done: '支付成功', lost: '网络连接失败，请重试', demo: '模拟支付，不会产生真实扣款' },
  en: { pay: 'Pay', leave: 'Cancel', over: 'This payment is over', again: 'Go back and pay again', scan: 'Ask the shop for a new code', back: 'Back', done: 'Paid', lost: 'No connection, please try again', demo: 'A demo payment: no money moves' },
}

/** What WeChat Pay and Alipay are on a phone, for a browser: a page that asks whether to pay. */
export function payPages(world: World) {
  const pages = new Hono()
  const find = (token: string) => world.payments.find(payment => payment.token === token)

  /** It can have been cancelled, or paid in another way, since the payment began. */
  function payable({ user_id, sNo, total, balance }: ChannelPayment) {
    catchUp(world)
    const found = findPayable(world, user_id, sNo)
    // The total has to be the one the payment began with, and the wallet must still hold its part:
    // with a balance of 30 to take and only 20 left in the wallet, this gives undefined and the
    // page says that the payment is over.
    return found.state === 'open' && !found.refused && found.total === total && balanceOf(walletFor(world, user_id)) >= balance ? found : undefined
  }

  const languageOf = (language?: string) => language === 'en' ? 'en' : 'zh'

  /** What a shop asks for by a code; whoever scans it pays without a login. */
  pages.get('/collect/:token', (context) => {
    const asked = openCollection(world, context.req.param('token'))
    const shop = world.merchants.find(({ id }) => id === asked?.mch_id)?.name ?? ''
    // Without an open collection the page gets undefined and asks for a new code. An empty shop
    // name or remark is dropped, so no lone dot is left in the title.
    return context.html(page(asked && { type: 'app_wechat', title: [shop, asked.remark].filter(Boolean).join(' · '), total: asked.money }, languageOf(context.req.query('language')), true))
  })

  // The body is the number that the page draws once as it loads, so another try from the same page
  // sends the same text.
  pages.post('/collect/:token', async context => context.json({ paid: collect(world, context.req.param('token'), await context.req.text()) }))

  pages.get('/:token', (context) => {
    const payment = find(context.req.param('token'))
    // Shows only what the channel has to pay: of a total of 100 with 30 from the wallet, 70.
    return context.html(page(payment && payable(payment) ? { ...payment, total: sum([payment.total, -payment.balance]) } : undefined, languageOf(context.req.query('language'))))
  })

  pages.post('/:token', (context) => {
    const payment = find(context.req.param('token'))
    const due = payment && payable(payment)
    if (due) {
      // The wallet's part is written under the entry type of what is paid; move writes nothing
      // when that part is 0.
      move(walletFor(world, payment.user_id), due.entry, payment.balance)
      due.pay('channel', payment.balance)
    }
    // Asks for the state anew rather than relying on due, so a repeated POST for something already
    // paid moves no money and still answers true.
    return context.json({ paid: !!payment && findPayable(world, payment.user_id, payment.sNo).state === 'paid' })
  })

  return pages
}

/**
 * For text between tags: < becomes &#60; while quotes stay as they are.
 */
const plain = (text: string) => text.replace(/[<&]/g, letter => `&#${letter.charCodeAt(0)};`)

/** `scanned`: whoever pays is on no page of the app, and has none to go back to. */
function page(payment: Pick<ChannelPayment, 'type' | 'title' | 'total'> | undefined, language: 'zh' | 'en', scanned = false) {
  const texts = TEXTS[language]
  const leave = (text: string) => scanned ? '' : `<button id="leave">${text}</button>`
  const over = `<h2>${texts.over}</h2><p>${scanned ? texts.scan : texts.again}</p>`
  // A missing payment or an unknown type falls back to aliPay, as the title and colours are needed
  // on the page in any case.
  const channel = CHANNELS[payment?.type ?? ''] ?? CHANNELS.aliPay
  const body = payment
    ? `<h2>${channel[language]}</h2><p>${plain(payment.title)}</p><h1>￥${money(payment.total)}</h1><p id="note">${texts.demo}</p><button id="pay">${texts.pay}</button>${leave(texts.leave)}`
    : over + leave(texts.back)
  // The script tells by the pay button what leaving means: cancelled while there is one, failed
  // when the payment was already over. A lost connection ends nothing; the note changes and the
  // button can be pressed again.
  return `<!doctype html><html lang="${language}"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>${channel[language]}</title>
<style>body{margin:0;padding:18vh 32px 0;font:16px/1.5 system-ui,sans-serif;color:#1d1b19;background:#fff;text-align:center}h1{margin:16px 0 8px;font-size:40px}h2{margin:0 0 8px;font-size:18px;color:${channel.colour}}p{margin:0;color:#9a958f;font-size:14px}button{display:block;width:100%;height:48px;margin-top:16px;border:0;border-radius:24px;font-size:17px;color:#5f5b56;background:#f3f1ee}#pay{margin-top:48px;color:#fff;background:${channel.colour}}#pay:disabled{opacity:.5}</style>
${body}
<script>
const attempt = String(Math.random())
const end = payment => parent !== window ? parent.postMessage({ payment }, '*') : document.body.innerHTML = payment === 'paid' ? '<h2>${texts.done}</h2>' : '${over}'
const [pay, leave] = ['pay', 'leave'].map(id => document.getElementById(id))
if (leave) leave.onclick = () => end(pay ? 'cancelled' : 'failed')
if (pay) pay.onclick = async () => {
  pay.disabled = true
  try { end((await (await fetch(location.href, { method: 'POST', body: attempt })).json()).paid ? 'paid' : 'failed') }
  catch { document.getElementById('note').textContent = '${texts.lost}' }
  pay.disabled = false
}
</script></html>`
}
