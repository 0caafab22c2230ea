import type { IncomingMessage } from 'node:http'
import { type Account } from '../account'
import type { World } from '../world'

/** Who is signed in in the window that asks, for pages and files: their addresses name nobody. */
export function webUser(world: World, { headers }: IncomingMessage): Account | undefined {
  const token = /(?:^|; )authorization=([^;]+)/.exec(headers.cookie ?? '')?.[1] ?? ''
  return world.accounts.get(world.sessions.userOf(decodeURIComponent(token)) ?? 0)
}
