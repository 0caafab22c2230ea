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
/** The type of videos from iPhones. They are given out as `video/mp4`, which other browsers accept. */
const QUICKTIME = 'video/quicktime'
const VIDEOS = ['video/mp4', 'video/webm', QUICKTIME]

const { UNSEEN, CHAT, SQUARE, EVIDENCE, OWN_MEDIA } = UploadKind

/** The kinds of files that can be uploaded, by `UploadKind`. */
const TYPES: Record<number, string[]> = {
  [UNSEEN]: PICTURES,
  [CHAT]: PICTURES,
  [SQUARE]: [...PICTURES, ...VIDEOS],
  [EVIDENCE]: PICTURES,
  [OWN_MEDIA]: [...PICTURES, ...SOUNDS, ...VIDEOS],
}

/**
 * The most pixels of a picture. Even a small file may have so many that making a smaller copy would take all memory.
 */
const MOST_POINTS = 50_000_000

/** The most scans of a progressive JPEG. Usually it has about ten, and each goes over the whole picture. */
const MOST_SCANS = 100
/**
 * How a scan begins: with the marker `ffda`, followed by a zero. The marker alone may occur by chance, for example in
 * the video that some phones append to a picture.
 */
const SCAN = Buffer.from('ffda00', 'hex')

const GRANTED_FOR = 30 * MINUTE
/** `until` of a grant whose owner has deleted the account. */
const OVER = 0

/** How many bytes all files together may have: they are kept in memory. */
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
 * Whether making a smaller copy of a picture is quick, or fails immediately. This depends on the content, whatever the
 * declared type: an SVG drawing of a few lines may keep a processor busy for hours.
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
  /** The most bytes that one user may have stored. Unfinished uploads of a user have the same limit. */
  ownRoom = ROOM / 4
  /** The newest last. */
  readonly #grants = new Map<string, Grant>()
  readonly #files = new Map<string, Upload>()
  /** The bytes that each user has stored. */
  readonly #sizes = new Map<number, number>()
  #size = 0
  /** The bytes that have arrived of each user's unfinished uploads: they take memory, too. */
  readonly #arriving = new Map<number, number>()

  /**
   * Allows a user to upload files for half an hour. `type` is an `UploadKind`; for any other number, the result is
   * undefined.
   */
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

  /** The file at an address, even if only reviewers may see it. Null if there is none. */
  forReview(address: string): Content | null {
    return this.#at(address)?.content ?? null
  }

  /**
   * Whether the file at an address is public, from this user, of this `UploadKind`, and of this kind ("image", "audio",
   * "video").
   */
  isFrom(owner: number, address: string, type: number, kind: string): boolean {
    const file = this.#at(address)
    return (
      file?.owner === owner && file.isSeen && file.type === type && file.content.type.startsWith(`${kind}/`)
    )
  }

  /** Whether the file at an address is a picture of this user that only reviewers may see. */
  isUnseen(owner: number, address: string): boolean {
    const file = this.#at(address)
    return file?.owner === owner && file.type === UNSEEN && !file.isSeen
  }

  /** Whether the file at an address is a picture that this user has uploaded for a complaint. */
  isEvidence(owner: number, address: string): boolean {
    const file = this.#at(address)
    return file?.owner === owner && file.type === EVIDENCE
  }

  /** Hides a file from everybody but reviewers. */
  hide(address: string): void {
    const file = this.#at(address)
    if (file) file.isSeen = false
  }

  /** Makes a picture public that only reviewers could see. False if the user has uploaded no such picture. */
  show(owner: number, address: string): boolean {
    const file = this.#at(address)
    if (file?.owner !== owner || file.type !== UNSEEN) return false
    return (file.isSeen = true)
  }

  /** The addresses of all files of a user. */
  of(owner: number): string[] {
    return [...this.#files].filter(([, file]) => file.owner === owner).map(([key]) => FILES_ROOT + key)
  }

  /** Deletes those of the files that belong to `owner`, and frees the owner's quota. */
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

  /** Ends all permissions of a user to upload files. Even unfinished uploads are refused. */
  forget(owner: number): void {
    for (const grant of this.#grants.values()) if (grant.owner === owner) grant.until = OVER
  }

  /** The permission for an upload. Fails unless the upload has the right signature and folder. */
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

  /**
   * Counts arrived bytes of a user's unfinished uploads, and returns their sum. When an upload ends, its bytes are
   * subtracted.
   */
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

/** Makes the browser delete the files that it has cached, which may take seconds. */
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
