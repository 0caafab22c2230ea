import type { Account } from '../account'
import { page } from '../web/page'
import type { World } from '../world'
import { answerTo, FORGOTTEN_PASSWORD, questionIn } from './questions'

const RESET = '监护密码'

/**
 * Answers a message in the web chat. If the user has forgotten the password of teenager mode, reviewers are asked to
 * end the mode.
 */
export function answerWebChat({ reviews }: World, user: Account | undefined, text: string): string {
  if (!user?.adolescent_lock || questionIn(text)?.id !== FORGOTTEN_PASSWORD) return answerTo(text)
  if (!reviews.open.some((held) => held.kind === RESET && held.user === user))
    reviews.add({
      kind: RESET,
      user,
      text: '忘记了青少年模式的密码。核实监护人身份后，通过即清除密码。',
      stays: true,
      decide: (isApproved) => void (isApproved && (user.adolescent_lock = '')),
    })
  return '已经转给工作人员。核实监护人身份后，我们会清除密码，到时重新打开Kivora就可以了。'
}

const STYLE = `
html,body{height:100%}
body{display:flex;flex-direction:column;background:#f7f7f7}
h1{flex:none;margin:0;font-size:17px;line-height:54px;text-align:center;background:#fff}
main{flex:1;overflow:auto;padding:12px 14px}
main p{width:fit-content;max-width:82%;margin:0 0 12px;padding:9px 13px;border-radius:4px 14px 14px;background:#fff;white-space:pre-line;overflow-wrap:anywhere}
main .own{margin-left:auto;border-radius:14px 4px 14px 14px;color:#fff;background:linear-gradient(90deg,#ff7254,#ff9652)}
main .lost{opacity:.6}
form{display:flex;flex:none;gap:10px;padding:8px 12px;background:#fff}
input{flex:1;min-width:0;height:40px;padding:0 14px;border:0;border-radius:20px;outline:0;font:inherit;font-size:16px;background:#f3f3f3}
form button{width:64px;border:0;border-radius:20px;color:#fff;background:linear-gradient(90deg,#ff7254,#ff9652)}
form button:disabled{opacity:.5}
`

/** The chat is kept until the window is closed. */
const SCRIPT = `
const main = document.querySelector('main')
const form = document.querySelector('form')
const key = 'kefu ' + new URLSearchParams(location.search).get('u_cust_id')
const said = JSON.parse(sessionStorage.getItem(key) ?? '[]')
function show(line) {
  const bubble = document.createElement('p')
  bubble.textContent = line.text
  if (line.isOwn) bubble.className = 'own'
  main.append(bubble)
  main.scrollTop = main.scrollHeight
  return bubble
}
function say(...lines) {
  said.push(...lines)
  sessionStorage.setItem(key, JSON.stringify(said))
}
said.forEach(show)
form.onsubmit = async (event) => {
  event.preventDefault()
  const field = form.elements.text
  const question = { text: field.value.trim(), isOwn: true }
  const button = form.querySelector('button')
  if (!question.text || button.disabled) return
  const bubble = show(question)
  field.value = ''
  button.disabled = true
  try {
    const headers = { 'Content-Type': 'application/json' }
    const reply = await fetch('../kefu', { method: 'POST', headers, body: JSON.stringify({ text: question.text }) })
    if (!reply.ok) throw new Error(reply.statusText)
    const answer = { text: (await reply.json()).answer }
    show(answer)
    say(question, answer)
  } catch {
    bubble.classList.add('lost')
    show({ text: '网络不稳定，没有发送成功，请再试一次。' })
    field.value ||= question.text
  }
  button.disabled = false
}
`

/** The customer service for people who cannot chat in the app, such as visitors and users in teenager mode. */
export const webChatPage = () =>
  page(
    '在线客服',
    `<style>${STYLE}</style><h1>在线客服</h1><main><p>${answerTo('你好')}</p></main><form><input name="text" maxlength="300" placeholder="请输入你的问题" autocomplete="off"><button>发送</button></form><script>${SCRIPT}</script>`,
  )
