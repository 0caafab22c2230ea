import { page } from './page'

/** The WeChat identities with which one can sign in on the local server. */
export const WX_IDENTITIES = [
  { id: 'wx-zhou', name: '周周', colour: '#ff9a76' },
  { id: 'wx-lin', name: '小林同学', colour: '#5bb98c' },
  { id: 'wx-anan', name: '安安', colour: '#7c8aff' },
]

const STYLE = `
body{background:#f5f5f5}
main{max-width:420px;margin:auto;padding:48px 24px 24px;text-align:center}
main h1{margin:0 0 4px;font-size:20px}
main>p{color:#888;margin:0 0 24px}
label{display:flex;align-items:center;gap:12px;padding:12px 16px;background:#fff;border-bottom:1px solid #eee;text-align:left;cursor:pointer}
label:first-of-type{border-radius:12px 12px 0 0}
label:last-of-type{border:0;border-radius:0 0 12px 12px}
label i{display:grid;place-items:center;width:40px;height:40px;border-radius:8px;color:#fff;font-style:normal}
label span{flex:1}
input{width:20px;height:20px;accent-color:#07c160}
main button{display:block;width:200px;margin:28px auto 0;padding:10px;border:0;border-radius:8px;background:#07c160;color:#fff;font-weight:600}
main button+button{margin-top:12px;background:#e9e9e9;color:#07c160}
#note{color:#e5484d;min-height:1.7em}
`

/** Sends the answer only to the app, which has opened this page in a window or shows it in a frame. */
const SCRIPT = `
const state = new URLSearchParams(location.search).get('state')
const note = document.querySelector('#note')
const app = window.opener ?? (window.parent === window ? null : window.parent)
function answer(errCode, code) {
  app.postMessage({ kind: 'wx_auth', code, state, errCode }, location.origin)
  window.close()
}
if (!app) note.textContent = '请从 Kivora 的登录页打开本页'
document.querySelector('#refuse').onclick = () => app && answer(-4, '')
document.querySelector('#agree').onclick = async () => {
  if (!app) return
  const identity = document.querySelector('input:checked').value
  const headers = { 'Content-Type': 'application/json' }
  try {
    const reply = await fetch('wx_consent', { method: 'POST', headers, body: JSON.stringify({ identity }) })
    if (!reply.ok) throw new Error(reply.statusText)
    answer(0, (await reply.json()).code)
  } catch {
    note.textContent = '授权失败，请重试'
  }
}
`

export const wxConsentPage = () =>
  page(
    '微信授权',
    `<style>${STYLE}</style><main><h1>Kivora</h1><p>申请使用你的微信账号登录</p>${WX_IDENTITIES.map(
      ({ id, name, colour }, index) =>
        `<label><i style="background:${colour}">${name.slice(0, 1)}</i><span>${name}</span><input type="radio" name="identity" value="${id}"${index ? '' : ' checked'}></label>`,
    ).join(
      '',
    )}<button id="agree">同意</button><button id="refuse">拒绝</button><p id="note"></p></main><script>${SCRIPT}</script>`,
  )
