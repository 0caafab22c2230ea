import { createHash } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.webmanifest': 'application/manifest+json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.gif': 'image/gif',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.mp3': 'audio/mpeg',
  '.m4a': 'audio/mp4',
  '.mp4': 'video/mp4',
  '.webm': 'video/webm',
}

export const typeOf = (path: string) => TYPES[extname(path).toLowerCase()] ?? 'application/octet-stream'

const encoders = {
  br: (body: Buffer) => promisify(brotliCompress)(body, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: promisify(gzip) as (body: Buffer) => Promise<Buffer>,
}
type Encoding = keyof typeof encoders

/** A file to serve, held in memory together with its compressed forms. */
export class Content {
  readonly tag: string
  readonly #encoded = new Map<Encoding, Promise<Buffer>>()

  constructor(
    readonly type: string,
    readonly body: Buffer,
    readonly cache = 'no-cache',
  ) {
    this.tag = `W/"${createHash('md5').update(body).digest('base64url')}"`
  }

  get isText(): boolean {
    return /^text\/|javascript|json|svg/.test(this.type)
  }

  encoded(encoding: Encoding): Promise<Buffer> {
    let body = this.#encoded.get(encoding)
    if (!body) this.#encoded.set(encoding, (body = encoders[encoding](this.body)))
    return body
  }
}

const pages = new Map<string, Content>()

/** Returns the content of a page that is the same for everybody, so that it is compressed only once. */
export function html(text: string): Content {
  const held = pages.get(text) ?? new Content(TYPES['.html']!, Buffer.from(text))
  pages.set(text, held)
  return held
}

export async function send(
  request: IncomingMessage,
  response: ServerResponse,
  content: Content,
): Promise<void> {
  response.setHeader('Content-Type', content.type)
  response.setHeader('Cache-Control', content.cache)
  response.setHeader('ETag', content.tag)
  response.setHeader('X-Content-Type-Options', 'nosniff')
  if (request.headers['if-none-match'] === content.tag) return respond(response, 304)
  if (!content.isText) return sendPart(request, response, content)
  response.setHeader('Vary', 'Accept-Encoding')
  const accepted = String(request.headers['accept-encoding'])
  const encoding = (['br', 'gzip'] as const).find((name) => accepted.includes(name))
  if (!encoding || content.body.length < 1000) return respond(response, 200, content.body)
  const body = await content.encoded(encoding)
  response.setHeader('Content-Encoding', encoding)
  respond(response, 200, body)
}

/**
 * Sends the part of a file that the browser asks for. Players need that to jump to another position, and some play
 * nothing without it.
 */
function sendPart(request: IncomingMessage, response: ServerResponse, { body }: Content): void {
  response.setHeader('Accept-Ranges', 'bytes')
  const range = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '')
  if (!range || range[0] === 'bytes=-') return respond(response, 200, body)
  const [, first, last] = range
  const from = first ? Number(first) : Math.max(0, body.length - Number(last))
  const to = first && last ? Math.min(Number(last), body.length - 1) : body.length - 1
  if (from > to) {
    response.setHeader('Content-Range', `bytes */${body.length}`)
    return respond(response, 416)
  }
  response.setHeader('Content-Range', `bytes ${from}-${to}/${body.length}`)
  respond(response, 206, body.subarray(from, to + 1))
}

export function respond(response: ServerResponse, status: number, body?: Buffer | string): void {
  response.statusCode = status
  if (body !== undefined) response.setHeader('Content-Length', Buffer.byteLength(body))
  response.end(response.req.method === 'HEAD' ? undefined : body)
}
