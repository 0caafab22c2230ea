import { bool, int, opt, record, str, type Codec, type Infer } from '../codec'
import { TypeReq } from './common'

const client = {
  platform: str, // always "1"
  version: str, // the app's version name
  market_id: int, // always 1
  device_id: str,
}

/** Phone number and SMS code. */
export const LoginReq = record({ channel: str, mobile: str, code: str, ...client })
export type LoginReq = Infer<typeof LoginReq>

/** The token with which the phone's carrier confirms the number. */
export const OneKeyLoginReq = record({ channel: str, token: str, ...client })
export type OneKeyLoginReq = Infer<typeof OneKeyLoginReq>

/** The authorisation code of WeChat. */
export const WxLoginReq = record({ channel: str, code: str, ...client })
export type WxLoginReq = Infer<typeof WxLoginReq>

export const LoginRsp = record({
  token: str,
  new_flg: bool, // the first profile is still to be filled in
  id: int,
  im_sig: str, // lets the user into the message service
})
export type LoginRsp = Infer<typeof LoginRsp>

export const GetIMSigRsp = record({ im_sig: str })
export type GetIMSigRsp = Infer<typeof GetIMSigRsp>

export const SendSmsReq = record({
  mobile: str, // empty: the bound phone
  type: str, // a `SmsPurpose`
  len: int, // digits of the code, always 4
})
export type SendSmsReq = Infer<typeof SendSmsReq>

export const SendSmsRsp = record({
  status: bool, // whether the code was sent
  code: str, // always empty
})
export type SendSmsRsp = Infer<typeof SendSmsRsp>

/** An SMS code, or the code of an inviter. */
export const CodeReq = record({
  code: str,
  mobile: opt(str), // never set
  token: opt(str), // never set
  type: opt(int), // only to delete an account: 1 after some days in which the user can come back, 2 immediately
})
export type CodeReq = Infer<typeof CodeReq>

/** `token` proves that the user has the bound phone. */
export const CheckBindPhoneRsp = record({ token: str })
export type CheckBindPhoneRsp = Infer<typeof CheckBindPhoneRsp>

export const ChangeBindPhoneReq = record({
  token: opt(str), // of CheckBindPhoneRsp; null when no phone was bound
  code: str,
  mobile: str,
})
export type ChangeBindPhoneReq = Infer<typeof ChangeBindPhoneReq>

export const TeenagersModeReq = record({ psw: str }) // four digits
export type TeenagersModeReq = Infer<typeof TeenagersModeReq>

/** A password. It is always written as an empty text, so that it is never stored. */
const unkept: Codec<string> = { read: str.read, write: () => '' }

export const TeenagersModeRsp = record({
  status: int, // 1 on, 2 off, 3 already on before the request
  pwd: unkept,
})
export type TeenagersModeRsp = Infer<typeof TeenagersModeRsp>

/** Asks whether the user may begin an identity check now: 1 real person, 2 real name. */
export const VerifyTimeCheckReq = TypeReq
export type VerifyTimeCheckReq = TypeReq

/** The first profile after the sign-up. */
export const InitUserReq = record({
  nickname: str,
  birthday: str, // YYYY-MM-DD
  sex: str, // "2" male, "3" female
  avatar: str, // always empty
  invite_code: str,
  id: int, // of the suggested nickname; 0 when another one was typed
  sm_device_id: str, // names the device to the anti-fraud service; may be empty
})
export type InitUserReq = Infer<typeof InitUserReq>

export const SetCityReq = record({ longitude: str, latitude: str })
export type SetCityReq = Infer<typeof SetCityReq>

export const SetCityRsp = record({
  status: int, // 1 found, 2 not found
  city: str, // the user's city from now on
})
export type SetCityRsp = Infer<typeof SetCityRsp>
