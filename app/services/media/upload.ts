import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js'
import type { GetUploadTokenRsp } from '@contract/records/media'
import { largest, uploadHeaders, UploadKind, uploadText } from '@contract/storage'
import { atLogout } from '@/core/account'
import type { COSSaveScene, COSSaveType } from '@/core/enums'
import { Declined, StaleReply, TransportFailure } from '@/core/net/failures'
import { sessionSignal } from '@/core/net/transport'
import { SystemConfig } from '@/core/systemConfig'
import { Toast } from '@/navigation/toast'
import { toJpeg } from '@/platform/pictures'
import { putFile } from '@/platform/putFile'
import { compressVideo } from '@/platform/videos'
import { Net } from '../net'

/** The type that each kind of file must have, and its name in messages. */
const kinds: Record<COSSaveType, { type: string; name: string }> = {
  PIC: { type: 'image/', name: '图片' },
  VOICE: { type: 'audio/', name: '语音' },
  VIDEO: { type: 'video/', name: '视频' },
}

/** The `type` with which the app requests the credentials for each purpose of an upload. */
const scenes: Record<COSSaveScene, number> = {
  USER_AVATAR: UploadKind.UNSEEN,
  USER_IDENTIFY: UploadKind.UNSEEN,
  CHAT_PIC: UploadKind.CHAT,
  DYNAMIC: UploadKind.SQUARE,
  REPORT: UploadKind.EVIDENCE,
  FEEDBACK: UploadKind.EVIDENCE,
  USER_PIC: UploadKind.OWN_MEDIA,
  USER_VOICE: UploadKind.OWN_MEDIA,
  USER_VIDEO: UploadKind.OWN_MEDIA,
}

/** Credentials are replaced this many milliseconds before they expire. */
const RESERVE = 60_000

const sessions = new Map<number, GetUploadTokenRsp>()

atLogout(() => sessions.clear())

async function getTmpCredential(type: number): Promise<GetUploadTokenRsp> {
  const held = sessions.get(type)
  if (held && held.expiredTime * 1000 - Date.now() > RESERVE) return held
  const session = await Net.getUploadToken({ type })
  sessions.set(type, session)
  return session
}

function decline(text: string): never {
  Toast.show(text, 'center')
  throw new Declined(text)
}

/** A long random name: nobody guesses it, and no two files share one. */
function nameFor(contentType: string): string {
  const random = bytesToHex(randomBytes(16))
  const ending = contentType.slice(contentType.indexOf('/') + 1).replace('jpeg', 'jpg')
  return `${Math.floor(Date.now() / 1000)}${random}.${ending}`
}

/** Makes files ready for the storage: removes the location from pictures, and makes large videos smaller. */
const prepare: Record<COSSaveType, (file: Blob) => Promise<Blob>> = {
  PIC: (file) => toJpeg(file).catch(() => decline('无法识别该图片,请换一张')),
  VOICE: async (file) => file,
  VIDEO: compressVideo,
}

/** Files that are ready for the storage. */
const prepared = new WeakSet<Blob>()

/** Notes that a file is ready for the storage, for example because an earlier window has prepared it. */
export const notePrepared = (file: Blob): void => void prepared.add(file)

function checkKind(file: Blob, kind: COSSaveType): void {
  if (!file.type.startsWith(kinds[kind].type)) decline(`请选择${kinds[kind].name}`)
}

/**
 * Makes a file ready before its upload, so that the app can already show it. Fails with `Declined` if it is of another
 * kind or cannot be read.
 */
export async function prepareFile(file: Blob, kind: COSSaveType): Promise<Blob> {
  checkKind(file, kind)
  const ready = await prepare[kind](file)
  notePrepared(ready)
  return ready
}

/**
 * Uploads a file and returns its address. `onProgress` gets the share that has been sent, from 0 to 1. Fails with
 * `Declined` if the file is of another kind, cannot be read or is too large.
 */
export async function upload(
  file: Blob,
  kind: COSSaveType,
  scene: COSSaveScene,
  onProgress: (share: number) => void = () => {},
): Promise<string> {
  const session = sessionSignal()
  const { name } = kinds[kind]
  checkKind(file, kind)
  const stored = prepared.has(file) ? file : await prepareFile(file, kind)
  if (session.aborted) throw new StaleReply(name)
  if (stored.size > largest(stored.type)) decline(`${name}太大了,请换一个小一点的`)

  const { prefix, credentials } = await getTmpCredential(scenes[scene])
  const key = prefix + nameFor(stored.type)
  const secret = utf8ToBytes(credentials.tmpSecretKey)
  const signature = bytesToHex(hmac(sha256, secret, utf8ToBytes(uploadText(key, stored.type))))
  const address = SystemConfig.getCosUrl + key
  const headers = uploadHeaders(credentials, stored.type, signature)
  const isStored = await putFile(address, headers, stored, onProgress, session)
  if (session.aborted) throw new StaleReply(address)
  if (!isStored) throw new TransportFailure(`upload of ${kind}`)
  return address
}
