import { type Infer, record, str } from '@contract/codec'
import { HttpError } from '../http/body'
import { SECOND } from '../time'
import { page } from '../web/page'
import type { World } from '../world'

export const CashierReq = record({ trade: str, action: str })

/** Acts as the payment provider. `trade` is the token of an order, which is enough to see, pay or close the order. */
export function answerCashier(world: World, { trade, action }: Infer<typeof CashierReq>) {
  const order = world.orders.find(trade)
  if (!order) throw new HttpError(404, 'no such order')
  if (action === 'pay') world.orders.pay(order)
  if (action === 'close') world.orders.close(order)
  const { state, channel, product, until } = order
  const seconds = Math.max(0, Math.ceil((until - world.now()) / SECOND))
  return { state, channel, name: product.name, price: product.price, seconds }
}

const STYLE = `
body{background:#f5f5f5}
main{display:flex;flex-direction:column;align-items:center;min-height:100dvh;padding:28px 24px 20px;--brand:#07c160}
main.ali{--brand:#1677ff}
header{display:flex;align-items:center;gap:8px;font-weight:600;color:var(--brand)}
header i{width:10px;height:10px;border-radius:50%;background:var(--brand)}
.name{margin:22px 0 0;color:#666}
.price{font-size:40px;font-weight:600;line-height:1.3}
.price small{font-size:24px;margin-right:2px}
dl{width:100%;margin:20px 0 auto;padding:4px 16px;border-radius:12px;background:#fff}
dl div{display:flex;justify-content:space-between;padding:11px 0;border-bottom:1px solid #f2f2f2}
dl div:last-child{border:0}
dt{color:#999}
dd{margin:0}
#note{min-height:1.7em;color:#e5484d;font-size:14px}
button{width:100%;height:46px;border:0;border-radius:10px;font-weight:600}
#pay{background:var(--brand);color:#fff}
#pay:disabled{opacity:.6}
nav{display:flex;gap:24px}
nav button{width:auto;background:none;color:#888;font-weight:400;font-size:14px}
[hidden]{display:none!important}
#wait{margin:0;padding-top:40vh;text-align:center;color:#999}
`

const SCRIPT = `
const trade = new URLSearchParams(location.search).get('trade')
const at = (id) => document.getElementById(id)
const app = window.parent
async function ask(action) {
  const headers = { 'Content-Type': 'application/json' }
  const reply = await fetch('cashier', { method: 'POST', headers, body: JSON.stringify({ trade, action }) })
  if (!reply.ok) throw new Error(reply.statusText)
  return reply.json()
}
/** The app asks for the result itself. */
const leave = () => app.postMessage({ kind: 'cashier', trade }, location.origin)
function act(action) {
  return async () => {
    at('pay').disabled = true
    at('note').textContent = ''
    try {
      if ((await ask(action)).state !== 'open') return leave()
    } catch {
      at('note').textContent = '网络不稳定，请重试'
    }
    at('pay').disabled = false
  }
}
at('pay').onclick = act('pay')
at('refuse').onclick = at('cancel').onclick = act('close')
async function show() {
  try {
    const order = await ask('look')
    if (order.state !== 'open') return leave()
    const isAli = order.channel === 2
    at('cashier').className = isAli ? 'ali' : ''
    at('brand').textContent = isAli ? '支付宝支付' : '微信支付'
    at('name').textContent = order.name
    at('price').textContent = order.price.toFixed(2)
    at('cashier').hidden = false
    at('wait').hidden = true
    const end = Date.now() + order.seconds * 1000
    const tick = () => {
      const left = Math.ceil((end - Date.now()) / 1000)
      if (left <= 0) return leave()
      at('left').textContent = Math.floor(left / 60) + ':' + String(left % 60).padStart(2, '0')
      setTimeout(tick, 500)
    }
    tick()
  } catch {
    setTimeout(show, 2000)
  }
}
show()
`

const MARKUP = `
<p id="wait">正在连接收银台…</p>
<main id="cashier" hidden>
  <header><i></i><span id="brand"></span></header>
  <p class="name" id="name"></p>
  <div class="price"><small>¥</small><span id="price"></span></div>
  <dl>
    <div><dt>收款方</dt><dd>Kivora</dd></div>
    <div><dt>支付剩余时间</dt><dd id="left"></dd></div>
  </dl>
  <p id="note"></p>
  <button id="pay">确认支付</button>
  <nav><button id="cancel">取消支付</button><button id="refuse">模拟支付失败</button></nav>
</main>
`

/** The page on which orders are paid. The app shows it in a frame, and is told when the order is no longer open. */
export const cashierPage = () => page('收银台', `<style>${STYLE}</style>${MARKUP}<script>${SCRIPT}</script>`)
