/*
 * Serves the page behind a payment's token and settles the orders it stands for. Opening the token
 * only shows the amount; the button posts to the same address, which marks the orders, drops the
 * payment and answers whether there was anything to pay. The page hands that answer to the window
 * that frames it.
 */
import { Hono } from 'hono'
import { money } from '../src/rules/money'
import { markPaid } from './subjects/checkout'
import type { World } from './world'

/** What WeChat Pay and Alipay are on a phone, for a browser: a page that asks whether to pay. */
export function payPages(world: World) {
  const pages = new Hono()
  const find = (token: string) => world.payments.find(payment => payment.token === token)

  pages.get('/:token', (context) => {
    const payment = find(context.req.param('token'))
    return context.html(payment ? page(`￥${money(payment.total)}`) : page(''))
  })

  pages.post('/:token', (context) => {
    const payment = find(context.req.param('token'))
    // A payment's sNo is either one order's own number or the number that several orders share as
    // their group. Orders past status 0 are left out, and an unknown token matches none.
    const orders = world.orders.filter(({ status, sNo, payment: group }) => status === 0 && payment && [sNo, group].includes(payment.sNo))
    markPaid(orders)
    // The token works once: afterwards find yields undefined and both routes treat the payment as
    // gone.
    world.payments = world.payments.filter(one => one !== payment)
    return context.json({ paid: orders.length > 0 })
  })

  return pages
}

function page(amount: string) {
  return `<!doctype html><html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>支付</title>
<style>body{margin:0;font:16px/1.5 sans-serif;color:#1d1b19;background:#fff;text-align:center}h1{margin:25vh 0 8px;font-size:40px}p{color:#9a958f}button{display:block;width:calc(100% - 64px);height:48px;margin:16px 32px;border:0;border-radius:24px;font-size:17px;color:#fff;background:#fa700e}button+button{color:#5f5b56;background:#f3f1ee}</style>
<h1>${amount || '支付已失效'}</h1><p>${amount ? '模拟支付，不会产生真实扣款' : '请返回后重新发起支付'}</p>
${amount ? '<button id="pay">确认支付</button>' : ''}<button id="leave">${amount ? '取消支付' : '返回'}</button>
<script>
const end = paid => parent.postMessage({ paid }, '*')
document.getElementById('leave').onclick = () => end(false)
const pay = document.getElementById('pay')
if (pay) pay.onclick = async () => { pay.disabled = true; end((await (await fetch(location.href, { method: 'POST' })).json()).paid) }
</script></html>`
}
