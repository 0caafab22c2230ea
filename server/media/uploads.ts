import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { GetUploadTokenRsp } from '@contract/records/media'
import { largest, UploadKind, uploadText } from '@contract/storage'
import sharp from 'sharp'
import { FILES_ROOT } from './files'
import { HttpError, readBody } from '../http/body'
import { Content, respond } from '../http/content'
import { MINUTE, SECOND, dateTimeText } from '../time'
import type { World } from '../world'

const PICTURES = ['image/jpeg', 'image/png', 'image/webp']
const SOUNDS = ['audio/aac', 'audio/mp4', 'audio/mpeg', 'audio/ogg', 'audio/wav', 'audio/webm']
/** What iPhones send. To everybody else it is an mp4. */
const QUICKTIME = 'video/quicktime'
const VIDEOS = ['video/mp4', 'video/webm', QUICKTIME]

const { UNSEEN, CHAT, SQUARE, EVIDENCE, OWN_MEDIA } = UploadKind

/** What each upload type takes. */
const TYPES: Record<number, string[]> = {
  [UNSEEN]: PICTURES,
  [CHAT]: PICTURES,
  [SQUARE]: [...PICTURES, ...VIDEOS],
  [EVIDENCE]: PICTURES,
  [OWN_MEDIA]: [...PICTURES, ...SOUNDS, ...VIDEOS],
}

/** Width by height. A picture of few bytes may have so many points that making it smaller takes all memory. */
const MOST_POINTS = 50_000_000

/** A progressive picture comes in about ten scans. Each goes over all of it anew. */
const MOST_SCANS = 100
/** How each begins. Phones put films behind a picture, where the marker alone turns up by chance. */
const SCAN = Buffer.from('ffda00', 'hex')

const GRANTED_FOR = 30 * MINUTE
const OVER = 0

/** All files together: they are held in memory. */
const ROOM = 1_000_000_000

interface Grant {
  type: number
  owner: number
  prefix: string
  sessionToken: string
  secretKey: string
  until: number
}

interface Upload {
  type: number
  owner: number
  content: Content
  isSeen: boolean
}

function hasManyScans(picture: Buffer): boolean {
  let scans = 0
  for (let at = picture.indexOf(SCAN); at >= 0 && scans <= MOST_SCANS; at = picture.indexOf(SCAN, at + 2))
    scans++
  return scans > MOST_SCANS
}

/**
 * Whether it can be made smaller in no time, or not at all. What it is counts, not what it is called: a few lines of a
 * drawing may keep a processor busy for hours.
 */
const isHarmless = (picture: Buffer): Promise<boolean> =>
  sharp(picture, { limitInputPixels: false })
    .metadata()
    .then(
      ({ width, height, mediaType = '', isProgressive }) =>
        width * height <= MOST_POINTS &&
        PICTURES.includes(mediaType) &&
        !(isProgressive && hasManyScans(picture)),
      () => true,
    )

const secret = () => randomBytes(16).toString('hex')

/** Files that users have put into the object storage, by their path in it. */
export class Uploads {
  /** What one user may put there, in bytes, and what may be on its way from him at the same time. */
  ownRoom = ROOM / 4
  /** The newest last. */
  readonly #grants = new Map<string, Grant>()
  readonly #files = new Map<string, Upload>()
  /** What each user has put there, in bytes. */
  readonly #sizes = new Map<number, number>()
  #size = 0
  /** What is on its way there takes memory, too: in bytes, by user. */
  readonly #arriving = new Map<number, number>()

  /** Allows a user to put files of one type for half an hour. Undefined for an unknown type. */
  grant(owner: number, type: number, now: number): GetUploadTokenRsp | undefined {
    if (!TYPES[type]) return undefined
    const until = now + GRANTED_FOR
    const [secretId, secretKey, sessionToken] = [secret(), secret(), secret()]
    const prefix = `uploads/${type}/${owner}/`
    for (const [id, grant] of this.#grants) {
      if (grant.until >= now) break
      this.#grants.delete(id)
    }
    this.#grants.set(secretId, { type, owner, prefix, sessionToken, secretKey, until })
    return {
      expiredTime: Math.floor(until / SECOND),
      expiration: dateTimeText(until),
      requestId: secret(),
      startTime: Math.floor(now / SECOND),
      credentials: { sessionToken, tmpSecretId: secretId, tmpSecretKey: secretKey },
      prefix,
    }
  }

  async put(key: string, request: IncomingMessage, now: number): Promise<void> {
    const contentType = String(request.headers['content-type']).replace(/;.*/, '').trim()
    const grant = this.#grantFor(key, request.headers, now)
    if (!TYPES[grant.type]!.includes(contentType))
      throw new HttpError(415, 'this kind of file is not taken here')
    let size = 0
    const arrived = (bytes: number) => {
      size += bytes
      if (this.#arrives(grant.owner, bytes) > this.ownRoom) throw new HttpError(507, 'too much at once')
    }
    try {
      await this.#take(key, grant, contentType, await readBody(request, largest(contentType), arrived))
    } finally {
      this.#arrives(grant.owner, -size)
    }
  }

  async #take(key: string, grant: Grant, contentType: string, body: Buffer): Promise<void> {
    if (contentType.startsWith('image/') && !(await isHarmless(body)))
      throw new HttpError(413, 'this picture is not taken here')
    if (grant.until === OVER) throw new HttpError(403, 'the account has gone')
    const held = this.#files.get(key)
    if (held?.content.body.equals(body)) return // the same upload, repeated after its reply got lost
    if (held) throw new HttpError(409, 'a file of this name is there')
    this.#keep(key, grant, contentType, body)
  }

  get(key: string): Content | null {
    const file = this.#files.get(key)
    return file?.isSeen ? file.content : null
  }

  /** Also what nobody but a reviewer gets to see. */
  forReview(address: string): Content | null {
    return this.#at(address)?.content ?? null
  }

  /** Whether this user has put a public file at an address, of this type and kind ("image", "audio"). */
  isFrom(owner: number, address: string, type: number, kind: string): boolean {
    const file = this.#at(address)
    return (
      file?.owner === owner && file.isSeen && file.type === type && file.content.type.startsWith(`${kind}/`)
    )
  }

  /** Whether this user has put a picture at an address that a reviewer alone gets to see. */
  isUnseen(owner: number, address: string): boolean {
    const file = this.#at(address)
    return file?.owner === owner && file.type === UNSEEN && !file.isSeen
  }

  /** Whether this user has put a picture there that goes with a complaint. */
  isEvidence(owner: number, address: string): boolean {
    const file = this.#at(address)
    return file?.owner === owner && file.type === EVIDENCE
  }

  /** From now on a reviewer alone gets to see it. */
  hide(address: string): void {
    const file = this.#at(address)
    if (file) file.isSeen = false
  }

  /** Shows an own picture that nobody could see so far. False when there is none. */
  show(owner: number, address: string): boolean {
    const file = this.#at(address)
    if (file?.owner !== owner || file.type !== UNSEEN) return false
    return (file.isSeen = true)
  }

  /** The addresses of all that a user has put there. */
  of(owner: number): string[] {
    return [...this.#files].filter(([, file]) => file.owner === owner).map(([key]) => FILES_ROOT + key)
  }

  /** Deletes files of their owner, and gives him the room back. */
  remove(owner: number, addresses: string[]): void {
    for (const address of addresses) {
      const file = this.#at(address)
      if (file?.owner !== owner) continue
      const { length } = file.content.body
      this.#files.delete(address.slice(FILES_ROOT.length))
      this.#size -= length
      this.#sizes.set(owner, this.#sizes.get(owner)! - length)
    }
  }

  /** A user puts nothing there any more, not even what is on its way. */
  forget(owner: number): void {
    for (const grant of this.#grants.values()) if (grant.owner === owner) grant.until = OVER
  }

  /** What allows this upload. Fails unless its signature and its folder are right. */
  #grantFor(key: string, headers: IncomingMessage['headers'], now: number): Grant {
    const grant = this.#grants.get(String(headers['x-secret-id']))
    if (!grant || grant.until < now || !isSigned(grant, key, String(headers['content-type']), headers))
      throw new HttpError(403, 'the upload is not signed')
    if (!key.startsWith(grant.prefix) || !/^[\w-]+\.\w+$/.test(key.slice(grant.prefix.length)))
      throw new HttpError(403, 'not the folder of this upload')
    return grant
  }

  #keep(key: string, { type, owner }: Grant, contentType: string, body: Buffer): void {
    const ownSize = (this.#sizes.get(owner) ?? 0) + body.length
    if (ownSize > this.ownRoom || this.#size + body.length > ROOM)
      throw new HttpError(507, 'the storage is full')
    this.#sizes.set(owner, ownSize)
    this.#size += body.length
    const content = new Content(
      contentType.replace(QUICKTIME, 'video/mp4'),
      body,
      'private, max-age=86400, immutable',
    )
    this.#files.set(key, { type, owner, content, isSeen: type !== UNSEEN && type !== EVIDENCE })
  }

  /** So much more is on its way from a user, or less once it has come or was given up. Gives all of it. */
  #arrives(owner: number, bytes: number): number {
    const all = (this.#arriving.get(owner) ?? 0) + bytes
    this.#arriving.set(owner, all)
    return all
  }

  #at(address: string): Upload | undefined {
    return address.startsWith(FILES_ROOT) ? this.#files.get(address.slice(FILES_ROOT.length)) : undefined
  }
}

function isSigned(grant: Grant, key: string, contentType: string, headers: IncomingMessage['headers']) {
  const signature = createHmac('sha256', grant.secretKey).update(uploadText(key, contentType)).digest('hex')
  const given = Buffer.from(String(headers['x-signature']))
  return (
    headers['x-session-token'] === grant.sessionToken &&
    given.length === signature.length &&
    timingSafeEqual(given, Buffer.from(signature))
  )
}

/** Takes the browser seconds. */
export function answerForget(response: ServerResponse): void {
  response.setHeader('Clear-Site-Data', '"cache"')
  respond(response, 204)
}

export async function answerUpload(
  world: World,
  path: string,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  await world.uploads.put(path.slice(FILES_ROOT.length), request, world.now())
  respond(response, 200)
}
