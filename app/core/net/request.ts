import type { Draft, Infer } from '@contract/codec'
import type { Endpoint } from '@contract/endpoint'
import { type Endpoints, endpoints } from '@contract/endpoints'
import { post, type SendOptions } from './transport'

type Body<E> = E extends Endpoint<infer Req, unknown> ? Req : never
type Reply<E> = E extends { reply: infer C } ? Infer<C> : never

/** One method for each endpoint: `request.getUserInfo()`, `request.follow({ to_user_id, type: 1 })`. */
export type Requests = {
  [Name in keyof Endpoints]: Body<Endpoints[Name]> extends void
    ? (body?: undefined, options?: SendOptions) => Promise<Reply<Endpoints[Name]>>
    : (body: Draft<Body<Endpoints[Name]>>, options?: SendOptions) => Promise<Reply<Endpoints[Name]>>
}

/** Secrets and personal data that are not even logged while developing. */
const unlogged = /^\/(auth|user\/(identify|info)|system\/(get_im_sig|upload_token|config|open_app_config))/

const method =
  (endpoint: Endpoint<never, unknown>) =>
  async (body?: never, options: SendOptions = {}) => {
    const result = await post(endpoint, endpoint.request.write(body as never), options)
    if (import.meta.env.DEV && !unlogged.test(endpoint.path)) console.debug('post', endpoint.path, result)
    return endpoint.reply.read(result)
  }

export const request = Object.fromEntries(
  Object.entries(endpoints).map(([name, endpoint]) => [name, method(endpoint as Endpoint<never, unknown>)]),
) as unknown as Requests
