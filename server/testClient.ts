import { FEMALE, MALE, type Sex, SmsPurpose } from '@contract/codes'
import { createHmac, randomBytes } from 'node:crypto'
import type { Codec, Draft, Infer } from '@contract/codec'
import * as endpoints from '@contract/endpoints'
import { setting } from '@contract/environment'
import type { LoginRsp } from '@contract/records/login'
import { uploadHeaders, uploadText } from '@contract/storage'
import type { Endpoints } from './api/handlers'
import type { RunningServer } from './start'
import { decrypt, md5 } from './api/wire'

type Request<K extends keyof Endpoints> = Draft<Infer<Endpoints[K]['request']>>
type Reply<K extends keyof Endpoints> = Infer<Endpoints[K]['reply']>

/** Speaks to a running server as the app does. A refusal is thrown as `{ code, message }`. */
export class TestClient {
  id = 0
  token = ''
  /**
   * When the last request was signed. The next request gets a later time, or the server could take it for a repeat of
   * the last one.
   */
  #signed = 0
  readonly base: string

  constructor(private readonly server: RunningServer) {
    this.base = `http://127.0.0.1:${server.port}`
  }

  async call<K extends keyof Endpoints>(
    name: K,
    ...[request]: Request<K> extends void ? [] : [Request<K>]
  ): Promise<Reply<K>> {
    const endpoint = endpoints[name] as { path: string; request: Codec<unknown>; reply: Codec<unknown> }
    const body = endpoint.request.write(request)
    return endpoint.reply.read(await this.post(endpoint.path, body)) as Reply<K>
  }

  /** Sends a signed request. `headers` replace the correct ones. */
  async post(path: string, body?: unknown, headers: Record<string, string> = {}): Promise<unknown> {
    this.#signed = Math.max(this.server.world.now(), this.#signed + 1)
    const timestamp = headers['Request-Timestamp'] ?? String(this.#signed)
    const reply = await fetch(`${this.base}/api${path}`, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/json',
        'Request-Random': '0427',
        'Request-Timestamp': timestamp,
        'Request-Id': md5(`${path}${timestamp}0427${setting('REQUEST_KEY')}`),
        'Request-Uid': String(this.id),
        authorization: this.token,
        ...headers,
      },
      body: JSON.stringify(body),
    })
    const { code, message, result } = (await reply.json()) as {
      code: number
      message: string
      result: string
    }
    if (code !== 200) throw { code, message }
    return result === '' ? '' : JSON.parse(decrypt(result))
  }

  /** Uploads a file and returns its address. `type` is an `UploadKind`. */
  async put(type: number, contentType: string): Promise<string> {
    const { cos_url } = await this.call('openAppConfig')
    const { credentials, prefix } = await this.call('getUploadToken', { type })
    const key = `${prefix}${randomBytes(8).toString('hex')}.${contentType.split('/')[1]}`
    const signed = createHmac('sha256', credentials.tmpSecretKey).update(uploadText(key, contentType))
    const headers = uploadHeaders(credentials, contentType, signed.digest('hex'))
    await fetch(this.base + cos_url + key, { method: 'PUT', headers, body: key })
    return cos_url + key
  }

  sms(mobile: string, code: string): Promise<LoginRsp> {
    const client = { channel: '1', platform: '1', version: '1.0.0', market_id: 1, device_id: 'test' }
    return this.call('login', { mobile, code, ...client })
  }

  async signIn(mobile: string): Promise<LoginRsp> {
    await this.call('sendSms', { mobile, type: SmsPurpose.LOGIN, len: 4 })
    const reply = await this.sms(mobile, this.server.world.smsCodes.latest(mobile)!.code)
    this.id = reply.id
    this.token = reply.token
    return reply
  }

  async signUp(mobile: string, nickname: string, sex: Sex): Promise<void> {
    await this.signIn(mobile)
    const rest = { birthday: '1998-05-01', avatar: '', invite_code: '', id: 0, sm_device_id: '' }
    await this.call('initUser', { nickname, sex: String(sex), ...rest })
  }
}

/** A man and a woman who have signed up. */
export async function couple(server: RunningServer): Promise<[man: TestClient, woman: TestClient]> {
  const [man, woman] = [new TestClient(server), new TestClient(server)]
  await man.signUp('13800000001', '阿泽', MALE)
  await woman.signUp('13800000002', '小鹿', FEMALE)
  return [man, woman]
}

/** The code with which the server refuses, or 200. */
export const codeOf = (call: Promise<unknown>): Promise<number> =>
  call.then(
    () => 200,
    ({ code }: { code: number }) => code,
  )
