import type { IncomingMessage } from 'node:http'
import { type Account } from '../account'
import type { World } from '../world'

/** The signed-in user who requests a web page or a file, known by a cookie; undefined if nobody is signed in. */
export function webUser(world: World, { headers }: IncomingMessage): Account | undefined {
  const token = /(?:^|; )authorization=([^;]+)/.exec(headers.cookie ?? '')?.[1] ?? ''
  return world.accounts.get(world.sessions.userOf(decodeURIComponent(token)) ?? 0)
}
