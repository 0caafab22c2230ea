import type { OpenAppConfigRsp } from '@contract/records/config'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { wait } from '@/core/wait'
import type { ListedUser } from '@/services/home/userList'
import { relationChanges } from '@/services/relations/relations'
import { FriendPageState } from './friendPageState'

const asked = vi.hoisted(() => ({ requests: [] as string[], range: 0 }))
const device = vi.hoisted(() => ({ isAllowed: false, tell: () => {} }))

vi.mock('@/services/media/voicePlayer', () => ({ VoicePlayer: { fprStop() {} } }))
vi.mock('@/platform/permissions', () => ({
  permissions: { onChange: (_: string, listener: () => void) => (device.tell = listener) },
}))
vi.mock('@/services/permissionManager', () => ({
  PermissionManager: { check: async () => device.isAllowed },
}))
vi.mock('@/services/locationManager', () => ({
  LocationManager: {
    place: null,
    getCurLongitude: '121.5',
    getCurLatitude: '31.2',
    async startLocation() {},
  },
}))
vi.mock('@/services/tellFailure', () => ({ tellFailure() {} }))
vi.mock('@/services/main/reportManager', () => ({ ReportManager: { report() {} } }))
vi.mock('./askAgeRange', () => ({ askAgeRange: async () => asked.range }))
vi.mock('@/services/net', () => ({
  Net: {
    async recommendList({ page, birth, type }: Record<string, number>) {
      asked.requests.push(`type ${type} page ${page} birth ${birth}`)
      return { list: [] }
    },
    async nearList({ page, birth, longitude, latitude }: Record<string, unknown>) {
      asked.requests.push(`near ${longitude} ${latitude} page ${page} birth ${birth}`)
      return { list: [] }
    },
  },
}))

let home: FriendPageState

/** The requests that were sent since the last call of this function. */
async function requests() {
  await wait()
  return asked.requests.splice(0)
}

async function choose(range: number) {
  asked.range = range
  await home.filter()
  return requests()
}

async function show(index: number) {
  home.show(index)
  return requests()
}

beforeEach(() => {
  home = new FriendPageState()
  home.start()
})
afterEach(() => {
  home.dispose()
  SystemConfig.openApp = null
  asked.requests = []
})

test('the first list has its own age range, and the others share one, which applies when they open', async () => {
  expect(await requests()).toEqual(['type 0 page 1 birth 1'])
  expect(await choose(3)).toEqual(['type 0 page 1 birth 4'])
  expect(await choose(3)).toEqual([])
  expect(await show(1)).toEqual(['type 1 page 1 birth 1'])
  expect(await show(2)).toEqual(['type 3 page 1 birth 1'])
  expect(await choose(5)).toEqual(['type 3 page 1 birth 6'])
  expect(await show(1)).toEqual(['type 1 page 1 birth 6'])
  expect(await show(0)).toEqual([])
})

test('a person whom the user has just blocked leaves every list', async () => {
  SystemConfig.openApp = { open_near: 1 } as OpenAppConfigRsp
  await requests()
  const ids = () => home.tabs.map(({ list }) => list.people.items.map(({ id }) => id))
  for (const { list } of home.tabs) for (const id of [7, 8]) list.people.prepend({ id } as ListedUser)
  relationChanges.emit('blocked', { userId: 7, isBlack: true })
  relationChanges.emit('blocked', { userId: 8, isBlack: false })
  expect(ids()).toEqual([[8], [8], [8], [8]])
})

test('when the server switches on the nearby list, the chosen list stays open', async () => {
  const titles = () => home.tabs.map(({ title }) => title).join(' ')
  home.show(2)
  expect(titles()).toBe('推荐 新人 在线')
  SystemConfig.openApp = { open_near: 1 } as OpenAppConfigRsp
  expect(titles()).toBe('推荐 新人 在线 精选')
  expect(home.currentTabIndex).toBe(2)
})

test('the people nearby are loaded as soon as the user has allowed the location', async () => {
  SystemConfig.openApp = { open_near: 1 } as OpenAppConfigRsp
  await requests()
  expect(await show(3)).toEqual([])
  expect(home.near.access.isClosed).toBe(true)
  device.isAllowed = true
  device.tell()
  expect(await requests()).toEqual(['near 121.5 31.2 page 1 birth 1'])
  expect(home.near.access.isClosed).toBe(false)
  expect(await choose(2)).toEqual(['near 121.5 31.2 page 1 birth 3'])
})
