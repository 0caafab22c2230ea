import type { Draft, Infer } from '@contract/codec'
import type * as endpoints from '@contract/endpoints'
import type { Account } from '../account'
import type { World } from '../world'

export type Endpoints = typeof endpoints

export interface OpenContext {
  world: World
  /** Where the request comes from. Many phones may share one address. */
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

/** Handlers for anyone: they never see a token. */
export type OpenHandlers = Handlers<OpenContext>

/** Handlers for a signed-in user. */
export type MemberHandlers = Handlers<MemberContext>
