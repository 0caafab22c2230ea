import type { IncomingMessage, ServerResponse } from 'node:http'
import { end } from './content'

/** A request that is refused before anything is done with it. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message)
  }
}

const LIMIT = 1_000_000

export async function readBody(request: IncomingMessage, limit: number): Promise<Buffer> {
  const chunks: Buffer[] = []
  let size = 0
  for await (const chunk of request as AsyncIterable<Buffer>) {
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
    return JSON.parse(text)
  } catch {
    throw new HttpError(400, 'the body is no JSON')
  }
}

/** For pages of our own that send no signature: another site's page can neither send JSON nor our origin. */
export async function readOwnJson(request: IncomingMessage): Promise<Record<string, unknown>> {
  const { origin, host } = request.headers
  if (request.method !== 'POST') throw new HttpError(405, 'POST only')
  if (!request.headers['content-type']?.startsWith('application/json'))
    throw new HttpError(415, 'application/json only')
  if (origin !== undefined && origin !== `http://${host}`) throw new HttpError(403, 'foreign origin')
  const value = await readJson(request)
  if (typeof value !== 'object' || value === null) throw new HttpError(400, 'the body is no object')
  return value as Record<string, unknown>
}

export function sendJson(response: ServerResponse, value: unknown): void {
  response.setHeader('Content-Type', 'application/json')
  response.setHeader('Cache-Control', 'no-store')
  end(response, 200, JSON.stringify(value))
}
