import { ON } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { beforeEach, expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import type { Call } from '../call/call'
import { CallManager } from '../call/callManager'
import { mainTabs } from '../main/mainTabs'
import { UserModel } from '../mine/userModel'
import { canShowActivityEntry } from './activityManager'

vi.mock('../call/callManager', () => ({ CallManager: { call: null } }))

const door = new Door<object>(() => new Promise(() => {}))
const page = (name: string) => () => void layers.add(door, {}, { look: 'page', name })
const popup = () => void layers.add(door, {}, { look: 'dialog', name: 'popup' })
const menu = () => void layers.add(door, {}, { look: 'sheet', name: 'popup', uncounted: true })
const tab = (index: number) => () => void (mainTabs.ROOT_INDEX = index)

beforeEach(() => {
  layers.all = []
  SystemConfig.isAuditMode = false
  mainTabs.ROOT_INDEX = 0
  CallManager.call = null
  UserModel.userInfo = { adolescent_mode: { status: 0 } } as UserInfo
  page('ROOT')()
})

test.each<[string, boolean, ...(() => void)[]]>([
  ['the home tab', true],
  ['the square', false, tab(1)],
  ['the matching tab', false, tab(2)],
  ['the messages', true, tab(3)],
  ["the user's own tab", true, tab(4)],
  ['a chat', true, page('CHAT_DIALOG')],
  ['a chat that was opened from the square', true, tab(1), page('CHAT_DIALOG')],
  ['another page', false, page('WALLET')],
  ['another page over a chat', false, page('CHAT_DIALOG'), page('PERSONAL_PAGE')],
  ['a popup', false, popup],
  ['a small menu over a chat', false, page('CHAT_DIALOG'), menu],
  ['the home tab again, after a popup', true, popup, () => layers.close(layers.top!)],
  ['a call', false, () => void (CallManager.call = {} as Call)],
  ['the home tab before the configuration has loaded', false, () => void (SystemConfig.isAuditMode = true)],
  [
    'the home tab in teenager mode',
    false,
    () => UserModel.change({ adolescent_mode: { status: ON, pwd: '' } }),
  ],
])('over %s, the floating entrance to activities is shown: %j', (_, canShow, ...steps) => {
  for (const step of steps) step()
  expect(canShowActivityEntry()).toBe(canShow)
})
