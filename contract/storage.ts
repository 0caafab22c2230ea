import type { UploadCredential } from './records/media'

/*
 * The object storage takes a file by PUT to its address: `cos_url`, the prefix of the credentials, and a name.
 * The request carries these headers. A stored file is never replaced.
 */

/** `type` of an upload: what the file is for. */
export const UploadKind = {
  /** Avatars and identity photos: nobody gets to see them until an avatar is named. */
  UNSEEN: 1,
  CHAT: 2,
  SQUARE: 3,
  /** Shows what somebody complains about. */
  EVIDENCE: 4,
  OWN_MEDIA: 5,
} as const

const MEGABYTE = 1_000_000

/** So many bytes a file may have. */
export const largest = (contentType: string): number =>
  contentType.startsWith('video/') ? 100 * MEGABYTE : 10 * MEGABYTE

/** The answer to a request for this name has the browser forget the files that it keeps. */
export const FORGET = 'forget'

/** What is signed: with `tmpSecretKey` as the key of an HMAC-SHA256, written in hex. */
export const uploadText = (key: string, contentType: string) => `PUT\n${key}\n${contentType}`

export const uploadHeaders = (credential: UploadCredential, contentType: string, signature: string) => ({
  'Content-Type': contentType,
  'X-Secret-Id': credential.tmpSecretId,
  'X-Session-Token': credential.sessionToken,
  'X-Signature': signature,
})
