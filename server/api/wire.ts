import { createCipheriv, createDecipheriv, createHash } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import { RefusalCode } from '@contract/codes'
import { SIGNATURE_HOLDS } from '@contract/endpoint'
import { setting } from '@contract/environment'
import { Refusal } from './refusal'

export const md5 = (text: string) => createHash('md5').update(text).digest('hex')

/**
 * Fails if a request was not signed with the app's key, or not within the last minutes. Returns the time until which
 * the signature is valid.
 */
export function checkSignature(path: string, headers: IncomingMessage['headers'], now: number): number {
  const timestamp = String(headers['request-timestamp'])
  const signed = md5(path + timestamp + String(headers['request-random']) + setting('REQUEST_KEY'))
  if (headers['request-id'] !== signed) throw new Refusal(401, '请求签名无效')
  if (!(Math.abs(now - Number(timestamp)) <= SIGNATURE_HOLDS))
    throw new Refusal(RefusalCode.EXPIRED, '请求已过期，请检查设备时间')
  return Number(timestamp) + SIGNATURE_HOLDS
}

/** The envelope of a reply: its result is encrypted, and empty when there is none. */
export function envelope(code: number, message: string, result?: unknown): string {
  return JSON.stringify({
    code,
    message,
    result: result === undefined ? '' : encrypt(JSON.stringify(result)),
  })
}

function cipherWith() {
  const key = Buffer.from(setting('RESPONSE_KEY'))
  return [`aes-${key.length * 8}-cbc`, key, Buffer.from(setting('RESPONSE_IV'))] as const
}

export function encrypt(text: string): string {
  const cipher = createCipheriv(...cipherWith())
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}

/** Fails for nearly every text that was not encrypted with the same key. */
export function decrypt(text: string): string {
  const cipher = createDecipheriv(...cipherWith())
  return cipher.update(text, 'base64', 'utf8') + cipher.final('utf8')
}
