import { FEMALE, MALE, OFF, ON, PASSED, REVIEWING, VIDEO, VOICE } from '@contract/codes'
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
vi.mock('../call/devices', () => ({ requestForMatch: async () => true }))
vi.mock('../media/voicePlayer', () => ({ VoicePlayer: { fprStop() {} } }))
vi.mock('../main/popupManager', () => ({}))
vi.mock('./grabChatManager', () => ({
  GrabChatManager: { isTaken: (type: number) => around.type !== null && around.type !== type },
  matchPageOf: (type: number) => `page ${type}`,
}))
vi.mock('../call/tellCallFailure', () => ({}))
vi.mock('@/navigation/navigator', () => ({ Navigator: { backTo: (name: string) => around.log.push(name) } }))
vi.mock('@/navigation/popup', () => ({
  Popup: {
    showRealNameAuthRequiredPopup: note('real name'),
    showGrabChatOpenRequiredPopup: note('settings'),
  },
}))

beforeEach(() => Object.assign(around, { log: [], isBusy: false, type: null }))

test.each<[string, number, Partial<UserInfo>, Partial<typeof around>, string[]]>([
  ['a man opens the match page', MALE, {}, {}, ['page 1']],
  [
    'a man who has switched matches off is asked to switch them on',
    MALE,
    { open_rob_chat: OFF },
    {},
    ['settings'],
  ],
  ['a man in a call opens nothing', MALE, {}, { isBusy: true }, []],
  ['a man who already searches for a video match returns to its page', MALE, {}, { type: VIDEO }, ['page 1']],
  ['a man who searches for a voice match opens nothing', MALE, {}, { type: VOICE }, []],
  [
    'a woman who has passed the name check opens the match page',
    FEMALE,
    { real_name_auth: PASSED },
    {},
    ['page 1'],
  ],
  [
    'a woman whose name check is under review is told that she needs it',
    FEMALE,
    { real_name_auth: REVIEWING },
    {},
    ['real name'],
  ],
])('after a tap on the video match, %s', async (_, sex, known, state, expected) => {
  Global.profile.userInfo = { sex, real_name_auth: 0, open_rob_chat: ON, ...known } as UserInfo
  Object.assign(around, state)
  await openMatchPage(VIDEO)
  expect(around.log).toEqual(expected)
})

test.each([
  ['is offered for the first time', null, MALE, 1, true],
  ['is offered again after 12 hours', '2024-05-01 00:00:00', MALE, 1, true],
  ['is not offered again before 12 hours have passed', '2024-05-01 00:00:01', MALE, 1, false],
  ['is not offered if the last offer is in the future', '2024-05-02 00:00:00', MALE, 1, false],
  ['is offered if the time of the last offer is unreadable', 'soon', MALE, 1, true],
  ['is not offered to a woman', null, FEMALE, 1, false],
  ['is not offered if the server has switched that off', null, MALE, 0, false],
])('a random match %s', (_, last, sex, isOn, expected) => {
  SystemConfig.isAuditMode = false
  SystemConfig.server = { short_fast_video_popup: isOn } as SystemConfigRsp
  Global.profile.userInfo = { sex } as UserInfo
  Global.profile.grabMatchPopupRecord = last
  expect(mayOfferMatch(new Date(2024, 4, 1, 12))).toBe(expected)
})
