import { SmsPurpose } from '@contract/codes'
import { MOST_CARDS } from '@contract/endpoint'
import type { UserInfo } from '@contract/records/user'
import { DeviceManager } from '@/core/device'
import { EncryptUtil } from '@/core/encrypt'
import * as request from '@contract/endpoints'
import { getFraudDeviceId } from '@/platform/fraudShield'
import { packageInfo } from '@/platform/packageInfo'
import { ChatDialogInfoModel } from './chat/chatDialogInfoModel'
import { LoginModel } from './login/loginModel'
import { UserModel } from './mine/userModel'

const loginBody = async () => ({
  channel: '1',
  platform: '1',
  version: packageInfo.version,
  market_id: 1,
  device_id: await DeviceManager.getDeviceId(),
})

/*
 * All endpoints of the server. The functions below replace those of the same name: they fill in fields that the caller
 * need not know, or store or complete the reply.
 */
export * from '@contract/endpoints'

export const login = async (code: string, mobile: string) =>
  request.login({ ...(await loginBody()), mobile, code })
export const wxLogin = async (code: string) => request.wxLogin({ ...(await loginBody()), code })
export const oneKeyLogin = async (token: string) => request.oneKeyLogin({ ...(await loginBody()), token })

export const sendSms = (mobile: string) => request.sendSms({ mobile, type: SmsPurpose.LOGIN, len: 4 })

export async function getUserInfo(): Promise<UserInfo> {
  const { changes } = UserModel
  const userInfo = await request.getUserInfo()
  if (changes !== UserModel.changes) return getUserInfo()
  UserModel.userInfo = userInfo
  return userInfo
}

/** Fetches a new signature, with which the user signs in to the message service. */
export async function getIMSig() {
  const reply = await request.getIMSig()
  LoginModel.im_sig = reply.im_sig
  return reply
}

/** Fetches and stores what chats show of these people. Many people take several requests. */
export async function getChatDialogInfo(userIds: (number | string)[]): Promise<void> {
  const asked = []
  for (let from = 0; from < userIds.length; from += MOST_CARDS) {
    const to_user_ids = userIds.slice(from, from + MOST_CARDS).join(',')
    asked.push(request.getChatDialogInfo({ to_user_ids }).then(ChatDialogInfoModel.parseInfo))
  }
  await Promise.all(asked)
}

export async function initUser(form: {
  nickname: string
  birthday: string
  sex: string
  invite_code: string
  id: number
}) {
  const sm_device_id = await getFraudDeviceId().catch(() => '')
  return request.initUser({ ...form, avatar: '', sm_device_id })
}

export const realPersonIdentify = async (link: string) =>
  request.realPersonIdentify({ person_pic: await EncryptUtil.encrypt(link) })

/** Adds a `type` to each task, 1 daily or 2 one-time: the request for its reward needs that. */
export async function taskList() {
  const tasks = await request.taskList()
  return {
    ...tasks,
    daily: tasks.daily.map((task) => ({ ...task, type: 1 })),
    once: tasks.once.map((task) => ({ ...task, type: 2 })),
  }
}
