import { EnvConfig } from './env'

type Bytes = Uint8Array<ArrayBuffer>
type Direction = 'encrypt' | 'decrypt'

const toBytes = (text: string): Bytes => new TextEncoder().encode(text)
const toBase64 = (bytes: Uint8Array) => btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))

function fromBase64(text: string): Bytes {
  const binary = atob(text)
  const bytes = new Uint8Array(binary.length)
  for (let at = 0; at < binary.length; at++) bytes[at] = binary.charCodeAt(at)
  return bytes
}

/** AES in CBC mode. Browsers have a cipher for secure pages only (`subtle`); other pages load a library. */
async function cipher(direction: Direction, data: Bytes): Promise<Uint8Array> {
  const key = toBytes(EnvConfig.get('RESPONSE_KEY', ''))
  const iv = toBytes(EnvConfig.get('RESPONSE_IV', ''))
  const { subtle } = crypto
  if (!subtle) return (await import('@noble/ciphers/aes.js')).cbc(key, iv)[direction](data)
  const held = await subtle.importKey('raw', key, 'AES-CBC', false, [direction])
  return new Uint8Array(await subtle[direction]({ name: 'AES-CBC', iv }, held, data))
}

/** The cipher of server replies and of the device identifiers in request headers. */
export const EncryptUtil = {
  encrypt: async (text: string): Promise<string> => toBase64(await cipher('encrypt', toBytes(text))),
  decrypt: async (text: string): Promise<string> =>
    text ? new TextDecoder().decode(await cipher('decrypt', fromBase64(text))) : '',
}
