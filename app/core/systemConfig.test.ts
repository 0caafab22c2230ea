import type { OpenAppConfigRsp, SystemConfigRsp } from '@contract/records/config'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Global } from './global'
import { hooks } from './hooks'
import { SystemConfig } from './systemConfig'

const server = vi.hoisted(() => ({ sent: [] as string[], newest: 0 }))
vi.mock('@contract/endpoints', () => {
  const answer = (name: string, reply: () => object) => async () => {
    server.sent.push(name)
    return reply()
  }
  return {
    openAppConfig: answer('open', () => ({ open_invite: 1, module_invite: 'open', zego_video_quality: 3 })),
    systemConfig: answer('server', () => ({ open_invite: 2, module_invite: 'server' })),
    version: answer('version', () => ({ version: server.newest })),
  }
})

/** The clock goes on by an hour for each test, so that nothing fetched by an earlier test is still fresh. */
let now = Date.now()

beforeEach(() => {
  vi.useFakeTimers({ now: (now += 3_600_000) })
  vi.stubGlobal('window', globalThis)
  hooks.upgradeOffered = vi.fn()
  server.sent = []
  SystemConfig.clear()
  SystemConfig.openApp = null
  Object.assign(Global.profile, { id: 1, token: 'a', userInfo: {} })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('each configuration is fetched only once for several callers', async () => {
  SystemConfig.init({ tourist: false })
  SystemConfig.init({ tourist: false })
  await Promise.all([SystemConfig.getH5Prefix(), SystemConfig.getConfig(), SystemConfig.getConfig()])
  expect([SystemConfig.isAuditMode, SystemConfig.isOpenInvite]).toEqual([false, false])
  await vi.advanceTimersByTimeAsync(1500)
  expect(server.sent).toEqual(['open', 'server'])
})

test('settings of the server configuration come before those of the open-app configuration', () => {
  SystemConfig.openApp = { module_invite: 'open', zego_video_quality: 3 } as OpenAppConfigRsp
  expect([SystemConfig.getModuleInvite, SystemConfig.zego_video_quality]).toEqual(['open', 3])
  SystemConfig.server = { module_invite: 'server' } as SystemConfigRsp
  expect([SystemConfig.getModuleInvite, SystemConfig.zego_video_quality]).toEqual(['server', 3])
})

test.each([
  ['no upgrade if the server names no version', 0, 0],
  ['no upgrade if it is the newest version', 1, 0],
  ['an upgrade if there is a newer version', 2, 1],
])('half a minute after the start, the app offers %s', async (_, newest, offers) => {
  server.newest = newest
  SystemConfig.init({ tourist: false })
  await vi.advanceTimersByTimeAsync(30_000)
  expect(hooks.upgradeOffered).toHaveBeenCalledTimes(offers)
})
