/*
 * Declares the calls that read, add and delete the user's own media and greetings. Additions carry
 * `once`; deletions and the choice of a default greeting do not.
 */
import { endpoint, nothing, raw } from '../endpoint'
import { IdReq, IdRsp, TypeReq } from '../records/common'
import {
  AddUserPicReq,
  AddUserVideoReq,
  AddUserVoiceReq,
  DeleteMediaReq,
  SetDefaultSayHiReq,
  UserMedia,
  UserMediaSayHelloReq,
  UserMediaSayHelloRsp,
} from '../records/media'

// The user's own pictures, videos, voices and greetings.
export const getUserMedia = endpoint('/user_media/get', nothing, UserMedia)
export const addUserPic = endpoint('/user_media/picture', AddUserPicReq, IdRsp, { once: true })
export const addUserVoice = endpoint('/user_media/voice', AddUserVoiceReq, IdRsp, { once: true })
/**
 * Pictures and voices answer with an `IdRsp`, but this answer is `raw`, so code that follows an
 * upload cannot rely on a typed id.
 */
export const addUserVideo = endpoint('/user_media/video', AddUserVideoReq, raw, { once: true })
export const deleteMedia = endpoint('/user_media/del', DeleteMediaReq, raw)
export const sayHelloList = endpoint('/user_media/say_hello', TypeReq, UserMediaSayHelloRsp)
export const createSayHello = endpoint('/user_media/create_say_hello', UserMediaSayHelloReq, IdRsp, {
  once: true,
})
export const setDefaultSayHi = endpoint('/user_media/default_say_hi', SetDefaultSayHiReq, raw)
export const delSayHello = endpoint('/user_media/del_say_hello', IdReq, raw)
