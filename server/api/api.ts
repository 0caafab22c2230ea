import type { IncomingMessage, ServerResponse } from 'node:http'
import { type Codec, ReadError } from '@contract/codec'
import { RefusalCode } from '@contract/codes'
import { KNOWS_REPEATS, MOST_LOST, SIGNATURE_HOLDS } from '@contract/endpoint'
import * as endpoints from '@contract/endpoints'
import type { Account } from '../account'
import { hasLongText, readJson } from '../http/body'
import { respond } from '../http/content'
import { checkSignature, envelope } from './wire'
import type { World } from '../world'
import { agency } from '../agency/handlers'
import { auth, session } from '../login/handlers'
import { calls } from '../call/handlers'
import { chat } from '../chat/handlers'
import { chatSettings } from '../chat/settingHandlers'
import { dramas } from '../drama/handlers'
import { feed } from '../feed/handlers'
import { earnings } from '../earnings/handlers'
import { gifts } from '../gifts/handlers'
import { help } from '../help/handlers'
import { people, visitorPeople } from '../home/handlers'
import { messageTab } from '../messages/handlers'
import { personal } from '../personal/handlers'
import { profile } from '../mine/handlers'
import { ownMedia } from '../mine/media'
import { sayHellos } from '../mine/sayHellos'
import { relations } from '../relations/handlers'
import { Refusal } from './refusal'
import { matching } from '../match/handlers'
import { wall } from '../match/wall/handlers'
import { shop } from '../mall/handlers'
import { openSystem, system } from '../main/handlers'
import { tasks } from '../tasks/handlers'
import { checkGuardian } from '../settings/guardian'
import { settings } from '../settings/handlers'
import { verify } from '../verify/handlers'
import { phone } from '../settings/phone'
import { vip } from '../vip/handlers'
import { wallet } from '../wallet/handlers'
import type { Endpoints, MemberContext, MemberHandlers, OpenContext, OpenHandlers } from './handlers'

type Name = keyof Endpoints

const open = { ...auth, ...openSystem, ...visitorPeople } satisfies OpenHandlers
const member: Required<Omit<MemberHandlers, keyof typeof open>> = {
  ...session,
  ...profile,
  ...ownMedia,
  ...sayHellos,
  ...people,
  ...messageTab,
  ...personal,
  ...relations,
  ...system,
  ...settings,
  ...chat,
  ...chatSettings,
  ...calls,
  ...matching,
  ...wall,
  ...shop,
  ...wallet,
  ...earnings,
  ...agency,
  ...phone,
  ...vip,
  ...help,
  ...verify,
  ...tasks,
  ...gifts,
  ...feed,
  ...dramas,
}

const names = new Map(Object.entries(endpoints).map(([name, { path }]) => [path, name as Name]))

/** The endpoints that users can call before their first profile is complete. None of them reaches other users. */
const BEFORE_PROFILE: Name[] = [
  'initUser',
  'userNickname',
  'getUserInfo',
  'systemConfig',
  'onlineHeartBeat',
  'reportAppClick',
  'logout',
]

/**
 * Answers a request of the app. Refusals have HTTP status 200, too: their code is in the envelope of the reply. Only a
 * body that cannot be read gets another status.
 */
export async function answerApi(
  world: World,
  path: string,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const body = await readJson(request)
  response.setHeader('Content-Type', 'application/json')
  response.setHeader('Cache-Control', 'no-store')
  response.setHeader(KNOWS_REPEATS, '1')
  respond(response, 200, await reply(world, path, request, body))
}

/** The reply to a request that the app had given up before it arrived. The server does not carry it out. */
const GIVEN_UP = envelope(RefusalCode.GIVEN_UP, '请求已失效，请重试')

/**
 * Returns the reply to a request. A repeat of the same signed request gets the kept reply instead of running again. The
 * header `Request-Lost` names requests that the app has given up: if they arrive later, they are ignored.
 */
async function reply(world: World, path: string, request: IncomingMessage, body: unknown): Promise<string> {
  const { headers } = request
  const failure = (error: unknown) => refusing(world, path, error)
  const answer = () => run(world, path, request, body).then((result) => envelope(200, 'ok', result), failure)
  const { authorization, 'request-uid': uid, 'request-id': id, 'request-lost': lost } = headers
  const nameOf = (id: unknown) => [Number(uid), authorization, id]
  const now = world.now()
  try {
    const until = checkSignature(path, headers, now)
    const replies = world.replies.of(Number(uid), String(authorization), now)
    // The app's clock may be ahead of the server's, so the lost request may be valid for up to twice `SIGNATURE_HOLDS`.
    for (const id of lost ? String(lost).split(',', MOST_LOST) : [])
      replies.giveUp(nameOf(id), now, now + 2 * SIGNATURE_HOLDS, GIVEN_UP)
    const isOnce = endpoints[names.get(path)!]?.once === true
    return await replies.answer({ name: nameOf(id), body, isOnce, now, until }, answer)
  } catch (error) {
    return failure(error)
  }
}

function refusing(world: World, path: string, error: unknown): string {
  if (error instanceof Refusal) return envelope(error.code, error.message)
  if (error instanceof ReadError) {
    world.log(`${path}: ${error.message}`)
    return envelope(400, '请求参数错误')
  }
  world.log(`${path}: ${error instanceof Error ? error.stack : String(error)}`)
  return envelope(500, '服务器开小差了，请稍后再试')
}

async function run(
  world: World,
  path: string,
  { headers, socket }: IncomingMessage,
  body: unknown,
): Promise<unknown> {
  const name = names.get(path)
  if (!name) throw new Refusal(404, '接口不存在')
  if (hasLongText(body)) throw new Refusal(413, '内容太长了，精简一下吧')
  // In the tables above, the compiler checks each handler against its endpoint. It cannot do that if the name is a
  // variable: hence the casts.
  const endpoint = endpoints[name] as { path: string; request: Codec<unknown>; reply: Codec<unknown> }
  type Handler<Context> = (context: Context, request: unknown) => unknown
  const openHandler = (open as OpenHandlers)[name] as Handler<OpenContext> | undefined
  const context = { world, address: socket.remoteAddress ?? '' }
  if (openHandler) return endpoint.reply.write(await openHandler(context, endpoint.request.read(body)))
  const me = signedIn(world, headers)
  const handler = (member as MemberHandlers)[name] as Handler<MemberContext>
  if (!BEFORE_PROFILE.includes(name)) {
    if (me.new_flg) throw new Refusal(403, '请先完善资料')
    me.has_entered = true
  }
  checkGuardian(me, name)
  const request = endpoint.request.read(body)
  const reply = endpoint.reply.write(await handler({ ...context, me }, request))
  world.collected.note(me, name, request)
  return reply
}

function signedIn(world: World, headers: IncomingMessage['headers']): Account {
  const id = Number(headers['request-uid'])
  const account = world.accounts.get(id)
  const session = world.sessions.of(id)
  if (!account || !session || session.token !== headers.authorization)
    throw new Refusal(RefusalCode.SESSION_OVER, '登录已失效，请重新登录')
  account.seen = world.now()
  return account
}
