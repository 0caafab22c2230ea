import { cbc } from '@noble/ciphers/aes.js'
import { md5 as digest } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { EnvConfig } from './env'

const cipher = () =>
  cbc(utf8ToBytes(EnvConfig.get('RESPONSE_KEY', '')), utf8ToBytes(EnvConfig.get('RESPONSE_IV', '')))

const toBase64 = (bytes: Uint8Array) => btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (char) => char.charCodeAt(0))

/** The cipher of server replies and of the device identifiers in request headers. */
export const EncryptUtil = {
  encrypt: (text: string): string => toBase64(cipher().encrypt(utf8ToBytes(text))),
  decrypt: (text: string): string =>
    text ? new TextDecoder().decode(cipher().decrypt(fromBase64(text))) : '',
}

/** Lower-case hexadecimal MD5 of a text. */
export const md5 = (text: string): string => bytesToHex(digest(utf8ToBytes(text)))
