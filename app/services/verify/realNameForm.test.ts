import { REVIEWING } from '@contract/codes'
import type { UserIdentify, UserIdentifyItem } from '@contract/records/media'
import { beforeEach, expect, test, vi } from 'vitest'
import { clearLoginInfo } from '@/core/account'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { layers } from '@/navigation/layers'
import { AuthenticationData } from './authenticationData'
import { RealNameForm } from './realNameForm'

const mocks = vi.hoisted(() => ({
  upload: vi.fn(),
  toJpeg: async (picture: Blob) => picture,
  pickFiles: vi.fn(),
  startFaceVerify: vi.fn(),
  verifyTimeCheck: vi.fn(),
  realNameIdentify: vi.fn(),
  realNameIdentify_v: vi.fn(),
  getUserIdentify: vi.fn(),
}))
const toasts = vi.hoisted(() => [] as string[])
const popups = vi.hoisted(() => [] as string[])
vi.mock('../media/upload', () => mocks)
vi.mock('@/platform/pictures', () => mocks)
vi.mock('@/platform/filePicker', () => mocks)
vi.mock('./liveCheck', () => mocks)
vi.mock('../net', () => ({ Net: mocks }))
vi.mock('@/navigation/navigator', () => ({ Navigator: { topName: 'REAL_NAME_AUTHENTICATION' } }))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => toasts.push(text) } }))
vi.mock('@/navigation/popup', () => ({
  Popup: {
    showCommonConfirmPopup: async (title: string) => popups.push(title) > 0 && title === '进入人脸认证',
  },
}))

const item = { status: 0, reason: '' } as UserIdentifyItem
const checks = (status: number) => ({ real_name: { ...item, status } }) as UserIdentify
const state = () => AuthenticationData.value?.real_name.status
const lost = new TransportFailure('no answer')

beforeEach(async () => {
  toasts.length = popups.length = 0
  for (const mock of Object.values(mocks)) if ('mockReset' in mock) mock.mockReset()
  mocks.upload.mockImplementation(async (file: Blob) => `/${await file.text()}`)
  mocks.pickFiles.mockImplementation(async () => [new Blob(['card'])])
  mocks.startFaceVerify.mockResolvedValue(new Blob(['face']))
  mocks.getUserIdentify.mockResolvedValue(checks(0))
  AuthenticationData.take(checks(0))
  RealNameForm.clear()
  Object.assign(RealNameForm, { realName: '张小鹿', number: '11010119990307123x', isAgree: true })
})

test.each([
  [{ realName: '', number: '' }, '请填写您的真实姓名~'],
  [{ number: '' }, '请填写您的身份证号~'],
  [{ number: '1101011999030712' }, '请输入正确的身份证号~'],
  [{ number: '11010119990307123Y' }, '请输入正确的身份证号~'],
  [{ isArtificial: true, isAgree: false }, '还没有上传身份证正面哦~'],
  [{ isAgree: false }, '请先阅读并同意实名认证协议哦~'],
])('a form with %j is not sent, and the app says: %s', async (fields, text) => {
  Object.assign(RealNameForm, fields)
  expect(await RealNameForm.submit()).toBe(false)
  expect(toasts).toEqual([text])
  expect(mocks.verifyTimeCheck).not.toHaveBeenCalled()
})

test('a portrait that could not be sent is sent again without another face check', async () => {
  mocks.upload.mockRejectedValueOnce(lost)
  expect(await RealNameForm.submit()).toBe(false)
  mocks.realNameIdentify.mockRejectedValueOnce(lost)
  expect(await RealNameForm.submit()).toBe(false)
  expect(toasts).toEqual(['人脸上传失败', '人脸服务器校验失败'])
  expect(popups).toEqual(['进入人脸认证', '智能认证失败', '智能认证失败'])
  mocks.getUserIdentify.mockResolvedValue(checks(REVIEWING))
  expect(await RealNameForm.submit()).toBe(true)
  expect(mocks.startFaceVerify).toHaveBeenCalledTimes(1)
  expect(mocks.upload).toHaveBeenCalledTimes(2)
  expect(state()).toBe(REVIEWING)
})

test('a refusal needs a new face check, but a lost reply may have been a success', async () => {
  mocks.realNameIdentify.mockRejectedValueOnce(new ServerRefusal(403, '请重新完成人脸认证'))
  expect(await RealNameForm.submit()).toBe(false)
  mocks.realNameIdentify.mockRejectedValueOnce(lost)
  mocks.getUserIdentify.mockResolvedValue(checks(REVIEWING))
  expect(await RealNameForm.submit()).toBe(true)
  expect(mocks.startFaceVerify).toHaveBeenCalledTimes(2)
})

test('if the line breaks after the form has arrived, the page later shows that it is under review', async () => {
  mocks.realNameIdentify.mockRejectedValueOnce(lost)
  mocks.getUserIdentify.mockRejectedValueOnce(lost).mockResolvedValue(checks(REVIEWING))
  expect(await RealNameForm.submit()).toBe(false)
  await expect.poll(state).toBe(REVIEWING)
})

test('if the user cancels while the identity card is uploaded, the form is not sent', async () => {
  RealNameForm.isArtificial = true
  await RealNameForm.pickCard('front')
  await RealNameForm.pickCard('back')
  let stored: (address: string) => void = () => {}
  mocks.upload.mockReturnValue(new Promise<string>((resolve) => (stored = resolve)))
  const submitted = RealNameForm.submit()
  layers.back()
  expect(await submitted).toBe(false)
  stored('/card')
  await wait()
  expect(mocks.realNameIdentify_v).not.toHaveBeenCalled()
  expect(RealNameForm.realName).toBe('张小鹿')
  clearLoginInfo()
  expect([RealNameForm.realName, RealNameForm.number, RealNameForm.front]).toEqual(['', '', null])
})
