import { DeviceManager } from '@/core/device'
import { EncryptUtil } from '@/core/encrypt'
import { type Requests, request } from '@/core/net/request'
import { getFraudDeviceId } from '@/platform/fraudShield'
import { packageInfo } from '@/platform/packageInfo'
import { ChatDialogInfoModel } from './chat/chatDialogInfoModel'
import { LoginModel } from './loginModel'
import { UserModel } from './userModel'

const loginBody = async () => ({
  channel: '1',
  platform: '1',
  version: packageInfo.version,
  market_id: 1,
  device_id: await DeviceManager.getDeviceId(),
})

/** Endpoints that do more than ask: they fill in what the caller need not know, or store the answer. */
const special = {
  login: async (code: string, mobile: string) => request.login({ ...(await loginBody()), mobile, code }),
  wxLogin: async (code: string) => request.wxLogin({ ...(await loginBody()), code }),
  oneKeyLogin: async (token: string) => request.oneKeyLogin({ ...(await loginBody()), token }),

  sendSms: (mobile: string) => request.sendSms({ mobile, type: '1', len: 4 }),

  async getUserInfo() {
    const userInfo = await request.getUserInfo()
    UserModel.userInfo = userInfo
    return userInfo
  },

  /** A new signature for the message service. */
  async getIMSig() {
    const reply = await request.getIMSig()
    LoginModel.im_sig = reply.im_sig
    return reply
  },

  async getChatDialogInfo(userIds: (number | string)[]) {
    const list = await request.getChatDialogInfo({ to_user_ids: userIds.join(',') })
    ChatDialogInfoModel.parseInfo(list)
    return list
  },

  async initUser(form: { nickname: string; birthday: string; sex: string; invite_code: string; id: number }) {
    const sm_device_id = await getFraudDeviceId().catch(() => '')
    return request.initUser({ ...form, avatar: '', sm_device_id })
  },

  realPersonIdentify: (link: string) => request.realPersonIdentify({ person_pic: EncryptUtil.encrypt(link) }),
}

/** The server's API: one method for each endpoint. */
export const Net: Omit<Requests, keyof typeof special> & typeof special = { ...request, ...special }
