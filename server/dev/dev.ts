import { any, dict } from '@contract/codec'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { Refusal } from '../api/refusal'
import { HttpError, readOwnJson, sendJson } from '../http/body'
import { html, send } from '../http/content'
import { addPeople } from '../people/seed'
import { isMobile } from '../text'
import type { World } from '../world'
import { callWrites } from './calls'
import type { Input } from './panel'
import { panelList, runs } from './panels'
import { examples, messageWrites } from './messages'
import page from './page.html?raw'

type Answer = (world: World, input: Input) => unknown

const READS: Record<string, Answer> = {
  '/dev/sms'(world, { mobile }) {
    const sms = world.smsCodes.latest(String(mobile))
    if (!sms) throw new HttpError(404, 'no code was sent to this number')
    return { code: sms.code }
  },

  '/dev/examples': examples,

  '/dev/panels': () => panelList,

  '/dev/state': (world) => ({
    sms: world.smsCodes.all,
    accounts: [...world.accounts.values()].map((account) => ({
      id: account.id,
      nickname: account.nickname,
      phone: account.phone,
      sex: account.sex,
      coin: account.coin,
      online: world.isOnline(account),
      real: !account.always_online && (account.phone !== '' || account.wx_id !== ''),
    })),
    reviews: world.reviews.open.map(({ id, kind, user, text = '', files = [] }) => ({
      id,
      kind,
      user: user.id,
      nickname: user.nickname,
      text,
      files,
    })),
  }),
}

const WRITES: Record<string, Answer> = {
  ...messageWrites,
  ...callWrites,

  '/dev/account'(world, { id, ...changes }) {
    const account = world.accounts.get(Number(id))
    if (!account) throw new HttpError(404, 'no such account')
    for (const [key, value] of Object.entries(changes)) {
      const held = (account as unknown as Record<string, unknown>)[key]
      const fits = held === null || (value !== null && typeof held === typeof value)
      if (held === undefined || !fits) throw new HttpError(400, `${key} takes a ${typeof held}`)
    }
    Object.assign(account, changes)
    return {}
  },

  /** Approves or refuses a case that waits for a review. */
  '/dev/review'(world, { id, approved, reason }) {
    if (!world.reviews.decide(Number(id), Boolean(approved), reason ? String(reason) : undefined))
      throw new HttpError(404, 'nothing waits under this id')
    return {}
  },

  '/dev/people'(world, { count }) {
    const number = Number(count)
    if (!Number.isInteger(number) || number < 1 || number > 5000) throw new HttpError(400, 'count: 1 to 5000')
    addPeople(world, number)
    return { accounts: world.accounts.size }
  },

  /** Gives out a token of the simulated carrier, with which the app signs in the owner of this phone number. */
  '/dev/carrier'(world, { mobile }) {
    if (!isMobile(String(mobile))) throw new HttpError(400, 'mobile: 11 digits')
    return { token: world.carrierTokens.issue(String(mobile), world.now()) }
  },
}

/** The developer page and its JSON: for this machine only, since it hands out codes and money. */
export async function answerDev(
  world: World,
  url: URL,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  if (!isLocal(request)) throw new HttpError(403, 'only on the machine that runs the server')
  const path = url.pathname.replace(/\/$/, '')
  if (path === '/dev') return send(request, response, html(page))
  if (path === '/dev/file') {
    const file = world.uploads.forReview(String(url.searchParams.get('address')))
    if (!file) throw new HttpError(404, 'no such file')
    return send(request, response, file)
  }
  const read = READS[path]
  if (read) return sendJson(response, read(world, Object.fromEntries(url.searchParams)))
  const write = WRITES[path] ?? runs.get(path)
  if (!write) throw new HttpError(404, 'no such page')
  const input = await readOwnJson(request, dict(any))
  try {
    sendJson(response, write(world, input))
  } catch (error) {
    throw error instanceof Refusal ? new HttpError(409, error.message) : error
  }
}

/**
 * Whether a request comes from this machine and uses a local host name. Without the second check, a website could point
 * its own name to this machine and read the replies.
 */
function isLocal(request: IncomingMessage): boolean {
  const address = request.socket.remoteAddress?.replace('::ffff:', '') ?? ''
  const host = request.headers.host?.replace(/:\d+$/, '') ?? ''
  return (
    (address === '::1' || address.startsWith('127.')) &&
    (host === '[::1]' || /^127\.[\d.]+$|^([\w-]+\.)*localhost$/.test(host))
  )
}
