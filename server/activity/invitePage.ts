import { AwardKind } from '@contract/codes'
import type { IncomingMessage } from 'node:http'
import type { Account } from '../account'
import { HttpError } from '../http/body'
import { present } from '../wallet/awards'
import { page } from '../web/page'
import { webUser } from '../login/webUser'
import type { World } from '../world'

/** Coins for each friend who joins for the first time. */
const REWARD = 20

export function rewardInviter(world: World, inviter: Account, friend: Account): void {
  if (!world.given.take(friend, 'invitation')) return
  present(world, inviter, `${friend.nickname}接受了你的邀请`, [{ type: AwardKind.COINS, num: REWARD }])
}

/** The invite code of the signed-in user who has opened the page. */
export function inviteCode(world: World, request: IncomingMessage): string {
  const user = webUser(world, request)
  if (!user) throw new HttpError(401, 'nobody is signed in')
  return user.show_number
}

const STYLE = `
body{min-height:100vh;color:#fff;background:linear-gradient(#b354eb,#8a3fe0 60%,#6f35d2)}
main{max-width:430px;margin:auto;padding:64px 20px 32px;text-align:center}
h1{margin:0;font-size:34px;line-height:1.2;letter-spacing:2px;text-shadow:0 3px 0 #8a34c4}
h1+p{margin:8px 0 0;font-size:16px}
h1+p b{color:#ffe27a;font-size:22px}
svg{display:block;width:180px;margin:10px auto 0}
ol{margin:0;padding:18px 16px 6px;border-radius:18px;color:#444;background:#fff;list-style:none;text-align:left;box-shadow:0 10px 30px rgb(60 10 110/25%)}
ol li{display:flex;gap:12px;margin:0 0 12px;line-height:1.5}
ol i{flex:none;width:24px;height:24px;border-radius:50%;color:#fff;font:600 14px/24px sans-serif;text-align:center;background:#b354eb}
button{width:100%;height:48px;margin-top:14px;border:0;border-radius:24px;color:#8a3a00;font-weight:600;font-size:17px;background:linear-gradient(#ffe98a,#ffc13d)}
button+button{margin-top:12px;color:#fff;background:rgb(255 255 255/22%)}
button:active{opacity:.8}
#note{min-height:1.7em;margin:8px 0 0}
`

/**
 * `tell` asks the app to copy the user's invitation link (`code` 1), or to make a poster with it (2). The invite code
 * is only fetched after a tap, since the app sets the cookie that names the user only when the page has loaded.
 */
const SCRIPT = `
const note = document.querySelector('#note')
let address
let isAsking = false
async function tell(code) {
  if (window.parent === window) return (note.textContent = '请在 Kivora 里打开本页')
  if (isAsking) return
  isAsking = true
  note.textContent = ''
  try {
    if (!address) {
      const reply = await fetch('invite', { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: '{}' })
      if (!reply.ok) throw new Error(reply.statusText)
      const bindData = JSON.stringify(await reply.json())
      address = location.origin + '/?' + new URLSearchParams({ bindData })
    }
    window.parent.postMessage(code + ',' + address, location.origin)
  } catch {
    note.textContent = '网络不稳定，请重试'
  }
  isAsking = false
}
document.querySelector('#poster').onclick = () => tell(2)
document.querySelector('#copy').onclick = () => tell(1)
`

const GIFT = `<svg viewBox="0 0 180 130"><ellipse cx="90" cy="120" rx="62" ry="8" fill="#5a2bb5" opacity=".35"/><path d="M42 58h96v52a8 8 0 0 1-8 8H50a8 8 0 0 1-8-8z" fill="#ff7a9c"/><path d="M90 58h48v52a8 8 0 0 1-8 8H90z" fill="#ff6082"/><rect x="34" y="42" width="112" height="22" rx="7" fill="#ff9cb5"/><path d="M80 42h20v76H80z" fill="#ffd968"/><path d="M90 42c-8-22-34-28-38-14-3 12 18 16 38 14zm0 0c8-22 34-28 38-14 3 12-18 16-38 14z" fill="#ffe48c" stroke="#ffc13d" stroke-width="3"/><g fill="#ffe27a"><circle cx="20" cy="52" r="9"/><circle cx="161" cy="30" r="7"/><circle cx="164" cy="86" r="10"/></g><g fill="#fff" opacity=".8"><circle cx="30" cy="20" r="3"/><circle cx="140" cy="10" r="3"/><circle cx="14" cy="88" r="4"/></g></svg>`

/** The web page of the invitation campaign. */
export const invitePage = () =>
  page(
    '邀请有礼',
    `<style>${STYLE}</style><main><h1>邀请有礼</h1><p>每邀请一位新好友，得 <b>${REWARD}</b> 金豆</p>${GIFT}
<ol><li><i>1</i>把邀请链接或海报发给好友</li><li><i>2</i>好友打开链接注册，你的ID已自动填好</li><li><i>3</i>好友完成注册，金豆马上到账</li></ol>
<button id="poster">生成邀请海报</button><button id="copy">复制邀请链接</button><p id="note"></p></main><script>${SCRIPT}</script>`,
  )
