import type { Draft, Infer } from '@contract/codec'
import type * as endpoints from '@contract/endpoints'
import type { Account } from '../account'
import type { World } from '../world'

export type Endpoints = typeof endpoints

export interface OpenContext {
  world: World
  /** The IP address of the client, which many phones may share. */
  address: string
}

export interface MemberContext extends OpenContext {
  /** The signed-in account that asks. */
  me: Account
}

type Handlers<Context> = {
  [K in keyof Endpoints]?: (
    context: Context,
    request: Infer<Endpoints[K]['request']>,
  ) => Draft<Infer<Endpoints[K]['reply']>> | Promise<Draft<Infer<Endpoints[K]['reply']>>>
}

/** Handlers of requests that need no session. */
export type OpenHandlers = Handlers<OpenContext>

/** Handlers for a signed-in user. */
export type MemberHandlers = Handlers<MemberContext>
