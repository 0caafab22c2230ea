import { int, record, str } from '@contract/codec'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { HttpError, readOwnJson, sendJson } from '../http/body'
import { html, send } from '../http/content'
import { inviteCode, invitePage } from '../activity/invitePage'
import { webUser } from '../login/webUser'
import type { World } from '../world'
import { agreementPage, H5_ROOT } from './agreements'
import { answerWebChat, webChatPage } from '../help/webChat'
import { fraudPreventionPage } from './fraudPrevention'
import { conventionPage, onTvPage, violationPage } from './rules'
import { WX_IDENTITIES, wxConsentPage } from './wxConsent'
import { answerCashier, CashierReq, cashierPage } from '../wallet/cashier'

const PAGES = new Map([
  ['wx_consent', wxConsentPage],
  ['fraud_prevention', fraudPreventionPage],
  ['convention', conventionPage],
  ['violation', violationPage],
  ['ontv', onTvPage],
  ['cashier', cashierPage],
  ['invite', invitePage],
  ['kefu', webChatPage],
])

export async function answerH5(
  world: World,
  url: URL,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const path = url.pathname.slice(H5_ROOT.length)
  if (path === 'wx_consent' && request.method === 'POST') {
    const { identity } = await readOwnJson(request, record({ identity: str }))
    const known = WX_IDENTITIES.find(({ id }) => id === identity)
    if (!known) throw new HttpError(400, 'unknown identity')
    return sendJson(response, { code: world.wxCodes.issue(known.id, world.now()) })
  }
  if (path === 'invite' && request.method === 'POST') {
    await readOwnJson(request, record({}))
    return sendJson(response, { invite_code: inviteCode(world, request) })
  }
  if (path === 'kefu' && request.method === 'POST') {
    const { text } = await readOwnJson(request, record({ text: str }))
    return sendJson(response, { answer: answerWebChat(world, webUser(world, request), text) })
  }
  // Acts as the vendor of the live check, who gives each passed check a number that is valid for one user.
  if (path === 'live_check' && request.method === 'POST') {
    const { user } = await readOwnJson(request, record({ user: int }))
    return sendJson(response, { number: world.checks.numbers.issue(String(user), world.now()) })
  }
  if (path === 'cashier' && request.method === 'POST')
    return sendJson(response, answerCashier(world, await readOwnJson(request, CashierReq)))
  const agreement = /^agreement\/(\w+)$/.exec(path)?.[1]
  // The address of the web chat ends with a mark of the app's package, such as `kefu/1`.
  const text = PAGES.get(path.replace(/^kefu\/\w+$/, 'kefu'))?.() ?? (agreement && agreementPage(agreement))
  if (!text) throw new HttpError(404, 'no such page')
  return send(request, response, html(text))
}
