/*
 * Declares three ways to sign in, the SMS code, signing out and a message test. Each sign-in has
 * its own request but they share `LoginRsp`, so the steps that follow can be common to all three.
 */
import { endpoint, nothing, raw } from '../endpoint'
import { IMTestReq } from '../records/im'
import { LoginReq, LoginRsp, OneKeyLoginReq, SendSmsReq, SendSmsRsp, WxLoginReq } from '../records/login'

// Signing in and out.
export const login = endpoint('/auth/login', LoginReq, LoginRsp, { header: 'device', once: true })
export const wxLogin = endpoint('/auth/wx_login', WxLoginReq, LoginRsp, { header: 'device', once: true })
export const oneKeyLogin = endpoint('/auth/flash_login', OneKeyLoginReq, LoginRsp, {
  header: 'device',
  once: true,
})
export const sendSms = endpoint('/auth/send_sms', SendSmsReq, SendSmsRsp, { header: 'device', once: true })
export const logout = endpoint('/auth/logout', nothing, raw, { once: true })
export const imTest = endpoint('/auth/test_message', IMTestReq, raw, { once: true })
