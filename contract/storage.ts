import type { UploadCredential } from './records/media'

/*
 * A file is stored by a PUT request to its future address: `cos_url`, the `prefix` of `GetUploadTokenRsp`, and a name.
 * The request has the headers of `uploadHeaders`. A stored file is never replaced.
 */

/** `type` of an upload: what the file is for. */
export const UploadKind = {
  /** Avatars, and photos for checks of the user. At first, only reviewers can load these files. */
  UNSEEN: 1,
  CHAT: 2,
  SQUARE: 3,
  /** Pictures that go with a report or with feedback. Only reviewers can load them. */
  EVIDENCE: 4,
  /** Everything else: the media of a profile, greetings, voice messages, and recordings that confirm something. */
  OWN_MEDIA: 5,
} as const

const MEGABYTE = 1_000_000

/** How many bytes a file can have. */
export const largest = (contentType: string): number =>
  contentType.startsWith('video/') ? 100 * MEGABYTE : 10 * MEGABYTE

/** A request for this name in the object storage makes the browser delete the files that it has cached. */
export const FORGET = 'forget'

/** The text that is signed for an upload, by HMAC-SHA256 with `tmpSecretKey`. The signature is written in hex. */
export const uploadText = (key: string, contentType: string) => `PUT\n${key}\n${contentType}`

export const uploadHeaders = (credential: UploadCredential, contentType: string, signature: string) => ({
  'Content-Type': contentType,
  'X-Secret-Id': credential.tmpSecretId,
  'X-Session-Token': credential.sessionToken,
  'X-Signature': signature,
})
