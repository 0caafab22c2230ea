import type { IncomingMessage, ServerResponse } from 'node:http'
import { type Codec, ReadError } from '@contract/codec'
import { respond } from './content'

/** Thrown to refuse a request with an HTTP status. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message)
  }
}

/** The most bytes of a JSON body. */
const LIMIT = 1_000_000
/**
 * The longest text in a request, in code units. Texts that the app sends, such as form fields and lists of ids, are
 * shorter.
 */
const LONGEST_TEXT = 10_000
const DEEPEST = 20

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null

const isDeeper = (value: unknown, levels: number): boolean =>
  isObject(value) && (levels === 0 || Object.values(value).some((inner) => isDeeper(inner, levels - 1)))

/** Decodes JSON that a client has sent. Fails if it is invalid or nested too deeply. */
export function parseJson(text: string): unknown {
  const value: unknown = JSON.parse(text)
  if (isDeeper(value, DEEPEST)) throw new SyntaxError('nested too deeply')
  return value
}

/** Whether a value contains a text that is so long that working with it would block the server. */
export const hasLongText = (value: unknown): boolean =>
  typeof value === 'string'
    ? value.length > LONGEST_TEXT
    : isObject(value) && Object.values(value).some(hasLongText)

/** Reads the body of a request. `arrived` runs for each part that comes, with its size. */
export async function readBody(
  request: IncomingMessage,
  limit: number,
  arrived: (bytes: number) => void = () => {},
): Promise<Buffer> {
  const chunks: Buffer[] = []
  let size = 0
  for await (const chunk of request as AsyncIterable<Buffer>) {
    arrived(chunk.length)
    size += chunk.length
    if (size > limit) throw new HttpError(413, 'request too large')
    chunks.push(chunk)
  }
  return Buffer.concat(chunks)
}

export async function readJson(request: IncomingMessage): Promise<unknown> {
  const text = (await readBody(request, LIMIT)).toString()
  if (!text) return undefined
  try {
    return parseJson(text)
  } catch {
    throw new HttpError(400, 'the body is no JSON that is taken here')
  }
}

export function readAs<T>(codec: Codec<T>, value: unknown): T {
  try {
    return codec.read(value)
  } catch (error) {
    throw error instanceof ReadError ? new HttpError(400, error.message) : error
  }
}

/**
 * Reads JSON from the server's own pages, which do not sign their requests. Other websites cannot send it: browsers do
 * not let them post JSON here, or forge the header `Origin`.
 */
export async function readOwnJson<T>(request: IncomingMessage, codec: Codec<T>): Promise<T> {
  const { origin, host } = request.headers
  if (request.method !== 'POST') throw new HttpError(405, 'POST only')
  if (!request.headers['content-type']?.startsWith('application/json'))
    throw new HttpError(415, 'application/json only')
  if (origin !== undefined && origin !== `http://${host}`) throw new HttpError(403, 'foreign origin')
  const value = await readJson(request)
  if (hasLongText(value)) throw new HttpError(413, 'text too long')
  return readAs(codec, value)
}

export function sendJson(response: ServerResponse, value: unknown): void {
  response.setHeader('Content-Type', 'application/json')
  response.setHeader('Cache-Control', 'no-store')
  respond(response, 200, JSON.stringify(value))
}
