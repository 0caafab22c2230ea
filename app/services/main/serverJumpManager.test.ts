import { beforeEach, expect, test, vi } from 'vitest'
import { EventManager } from '@/core/events'
import { Navigator } from '@/navigation/navigator'
import { ServerJumpManager } from './serverJumpManager'

vi.mock('@/navigation/navigator', () => ({
  Navigator: { push: vi.fn(), backToRoot: vi.fn(), isOnRoot: true },
}))

beforeEach(() => {
  vi.mocked(Navigator.push).mockClear()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

test.each([
  [undefined, 'FU_LI', undefined, ['FU_LI']],
  ['2', 'https://kivora.example/a', undefined, ['COMMON_WEB_VIEW', 'https://kivora.example/a']],
  ['1', 'PERSONAL_PAGE', 1002, ['PERSONAL_PAGE', 1002]],
  ['1', 'PERSONAL_PAGE', { id: 1002 }, undefined],
  // `LOGIN` is on no list: the server must not lead a signed-in user there.
  ['1', 'LOGIN', undefined, undefined],
])('a notice link of type %s to %s with %j opens %j', (type, target, argument, opened) => {
  ServerJumpManager.openLink(type, target, argument)
  expect(vi.mocked(Navigator.push).mock.calls[0]).toEqual(opened)
})

test.each([
  ['MARKET', [['MARKET']]],
  ['PRIVACY_SETTING', [['PRIVACY_SETTING']]],
  ['MSG_NOTIFY_SETTING', [['MSG_NOTIFY_SETTING']]],
  ['PERSONAL_PAGE', []],
  ['SOCIAL', []],
  ['LOGIN', []],
])('an activity that names %s opens %j', (name, opened) => {
  ServerJumpManager.openPage(name)
  expect(vi.mocked(Navigator.push).mock.calls).toEqual(opened)
})

test('a link to a tab closes every page over the main frame', () => {
  const show = vi.fn()
  EventManager.on('MAIN_FRAME_VIRTUAL_SWITCH', show)
  ServerJumpManager.openLink('1', 'SOCIAL')
  expect(Navigator.backToRoot).toHaveBeenCalledOnce()
  expect(show).toHaveBeenCalledWith(1)
})
