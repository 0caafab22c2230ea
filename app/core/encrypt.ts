import { md5 as digest } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { EnvConfig } from './env'

type Bytes = Uint8Array<ArrayBuffer>
type Direction = 'encrypt' | 'decrypt'

const toBase64 = (bytes: Uint8Array) => btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
const fromBase64 = (text: string): Bytes => Uint8Array.from(atob(text), (char) => char.charCodeAt(0))

/** AES in CBC mode. Browsers lend their own cipher to secure pages only; the others fetch one. */
async function cipher(direction: Direction, data: Bytes): Promise<Uint8Array> {
  const key = utf8ToBytes(EnvConfig.get('RESPONSE_KEY', '')) as Bytes
  const iv = utf8ToBytes(EnvConfig.get('RESPONSE_IV', '')) as Bytes
  const { subtle } = crypto
  if (!subtle) return (await import('@noble/ciphers/aes.js')).cbc(key, iv)[direction](data)
  const held = await subtle.importKey('raw', key, 'AES-CBC', false, [direction])
  return new Uint8Array(await subtle[direction]({ name: 'AES-CBC', iv }, held, data))
}

/** The cipher of server replies and of the device identifiers in request headers. */
export const EncryptUtil = {
  encrypt: async (text: string): Promise<string> =>
    toBase64(await cipher('encrypt', utf8ToBytes(text) as Bytes)),
  decrypt: async (text: string): Promise<string> =>
    text ? new TextDecoder().decode(await cipher('decrypt', fromBase64(text))) : '',
}

/** Lower-case hexadecimal MD5 of a text. */
export const md5 = (text: string): string => bytesToHex(digest(utf8ToBytes(text)))
