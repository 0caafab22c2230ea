import { FEMALE, MALE, VIDEO, VOICE } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { beforeEach, expect, test, vi } from 'vitest'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import type { SystemConfigRsp } from '@contract/records/config'
import { mayOfferMatch } from './matchOffer'
import { openMatchPage } from './startMatch'

const around = vi.hoisted(() => ({ log: [] as string[], isBusy: false, type: null as number | null }))
const note = vi.hoisted(() => (what: string) => () => void around.log.push(what))

vi.mock('../call/callManager', () => ({ CallManager: { isBusy: () => around.isBusy } }))
vi.mock('../call/devices', () => ({ requestForMatch: async () => {} }))
vi.mock('../media/voicePlayer', () => ({ VoicePlayer: { fprStop() {} } }))
vi.mock('../main/popupManager', () => ({}))
vi.mock('./grabChatManager', () => ({
  GrabChatManager: { isTaken: (type: number) => around.type !== null && around.type !== type },
  matchPageOf: (type: number) => `page ${type}`,
}))
vi.mock('./tellMatchFailure', () => ({}))
vi.mock('@/navigation/navigator', () => ({ Navigator: { backTo: (name: string) => around.log.push(name) } }))
vi.mock('@/navigation/popup', () => ({
  Popup: {
    showRealNameAuthRequiredPopup: note('real name'),
    showGrabChatOpenRequiredPopup: note('settings'),
  },
}))

beforeEach(() => Object.assign(around, { log: [], isBusy: false, type: null }))

test.each<[string, number, Partial<UserInfo>, Partial<typeof around>, string[]]>([
  ['a man', MALE, {}, {}, ['page 1']],
  ['a man who has switched matches off', MALE, { open_rob_chat: 2 }, {}, ['settings']],
  ['a man in a call', MALE, {}, { isBusy: true }, []],
  ['a man who waits for a video match', MALE, {}, { type: VIDEO }, ['page 1']],
  ['a man who waits for a voice match', MALE, {}, { type: VOICE }, []],
  ['a woman who has shown her papers', FEMALE, { real_name_auth: 2 }, {}, ['page 1']],
  ['a woman whose papers are looked at', FEMALE, { real_name_auth: 1 }, {}, ['real name']],
])('%s opens a video match', async (_, sex, known, state, expected) => {
  Global.profile.userInfo = { sex, real_name_auth: 0, open_rob_chat: 1, ...known } as UserInfo
  Object.assign(around, state)
  await openMatchPage(VIDEO)
  expect(around.log).toEqual(expected)
})

test.each([
  ['never', null, MALE, 1, true],
  ['12 hours ago', '2024-05-01 00:00:00', MALE, 1, true],
  ['a second less ago', '2024-05-01 00:00:01', MALE, 1, false],
  ['in the future', '2024-05-02 00:00:00', MALE, 1, false],
  ['at a time that cannot be read', 'soon', MALE, 1, true],
  ['never, but to a woman', null, FEMALE, 1, false],
  ['never, but it is switched off', null, MALE, 0, false],
])('a match that was last offered %s', (_, last, sex, isOn, expected) => {
  SystemConfig.isAuditMode = false
  SystemConfig.server = { short_fast_video_popup: isOn } as SystemConfigRsp
  Global.profile.userInfo = { sex } as UserInfo
  Global.profile.grabMatchPopupRecord = last
  expect(mayOfferMatch(new Date(2024, 4, 1, 12))).toBe(expected)
})
