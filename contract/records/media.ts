import { any, int, list, num, opt, record, str, type Infer } from '../codec'

export const UserMediaItem = record({
  id: int,
  category: int, // a `MediaCategory`
  resource: str,
  cover_resource: any, // a video's cover picture, a voice's seconds, empty for a picture
  status: int, // 1 reviewing, 2 approved, 3 rejected
  reason: opt(str), // of the rejection
})
export type UserMediaItem = Infer<typeof UserMediaItem>

export const UserMedia = record({
  picture: list(UserMediaItem), // newest first
  home_video: list(UserMediaItem),
  cover_video: list(UserMediaItem),
  voice: list(UserMediaItem), // newest first; the user sees only the newest
})
export type UserMedia = Infer<typeof UserMedia>

export const AddUserPicReq = record({ link: str })
export type AddUserPicReq = Infer<typeof AddUserPicReq>

export const AddUserVoiceReq = record({ link: str, duration: int }) // seconds
export type AddUserVoiceReq = Infer<typeof AddUserVoiceReq>

export const AddUserVideoReq = record({
  link: str,
  category: int, // 2 video for the user's page, 4 video for the wall of videos
  cover_link: str,
  size: str, // width / height with two decimals
})
export type AddUserVideoReq = Infer<typeof AddUserVideoReq>

export const DeleteMediaReq = record({ id: str }) // the id as text
export type DeleteMediaReq = Infer<typeof DeleteMediaReq>

export const UserIdentifyItem = record({
  status: int, // 0 not done, 1 reviewing, 2 passed, 3 rejected
  reason: str, // of the rejection
  resource: opt(str), // the submitted photo or video
  real_name: opt(str),
  number: opt(str), // of the identity card
  cover_resource: opt(str),
  size: opt(num), // width / height
  last_status: opt(int), // 2: others see an approved video, even if a newer one is under review
})
export type UserIdentifyItem = Infer<typeof UserIdentifyItem>

export const UserIdentify = record({
  real_person: UserIdentifyItem,
  real_name: UserIdentifyItem,
  cover_video: UserIdentifyItem,
  home_video: UserIdentifyItem,
  female_tips: str,
})
export type UserIdentify = Infer<typeof UserIdentify>

/** The address of a new avatar, or the encrypted address of the photo for the real-person check. */
export const RealPersonIdentifyReq = record({ person_pic: str })
export type RealPersonIdentifyReq = Infer<typeof RealPersonIdentifyReq>

/** `person_pic` is the address of the video in which the user promises to follow the rules. */
export const UserReadRuleReq = RealPersonIdentifyReq
export type UserReadRuleReq = RealPersonIdentifyReq

/** For the real-name check, after a passed face check. */
export const RealNameIdentifyReq = record({
  real_name: str,
  number: str, // of the identity card
  front_pic: str, // always empty
  back_pic: str, // always empty
  hold_pic: str, // the photo of the face
})
export type RealNameIdentifyReq = Infer<typeof RealNameIdentifyReq>

/** For the real-name check, with photos of both sides of the identity card. */
export const RealNameIdentifyVReq = record({ real_name: str, number: str, front_pic: str, back_pic: str })
export type RealNameIdentifyVReq = Infer<typeof RealNameIdentifyVReq>

/** `certify_id` names a face check that the user has just passed. */
export const FaceVerifyReq = record({ certify_id: str })
export type FaceVerifyReq = Infer<typeof FaceVerifyReq>

/** A greeting that the user has prepared. */
export const UserMediaSayHelloItem = record({
  id: int,
  resource: opt(str), // a voice or a picture
  content: opt(str), // a text
  duration: opt(int), // seconds of a voice
  reason: opt(str), // of the rejection
  status: int, // 1 approved, 2 reviewing, 3 rejected: not as with other media
})
export type UserMediaSayHelloItem = Infer<typeof UserMediaSayHelloItem>

export const UserMediaSayHelloRsp = record({ list: list(UserMediaSayHelloItem) })
export type UserMediaSayHelloRsp = Infer<typeof UserMediaSayHelloRsp>

export const UserMediaSayHelloReq = record({
  id: opt(int), // always null
  type: opt(int), // 1 voice, 2 text, 3 image
  content: opt(str),
  link: opt(str),
  duration: opt(int), // seconds
})
export type UserMediaSayHelloReq = Infer<typeof UserMediaSayHelloReq>

export const SetDefaultSayHiReq = record({ id: int, type: int }) // 1 voice, 2 text, 3 image
export type SetDefaultSayHiReq = Infer<typeof SetDefaultSayHiReq>

/** Temporary keys of the object storage: never logged, never stored. */
export const UploadCredential = record({ sessionToken: str, tmpSecretId: str, tmpSecretKey: str })
export type UploadCredential = Infer<typeof UploadCredential>

export const GetUploadTokenRsp = record({
  expiredTime: int, // seconds since the epoch
  expiration: str,
  requestId: str,
  startTime: int, // seconds since the epoch
  credentials: UploadCredential,
  prefix: str, // folder in the storage for the uploaded files
})
export type GetUploadTokenRsp = Infer<typeof GetUploadTokenRsp>
