import type { UploadCredential } from './records/media'

/*
 * The object storage takes a file by PUT to its address: `cos_url`, the prefix of the credentials, and a name.
 * The request carries these headers. A stored file is never replaced.
 */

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
