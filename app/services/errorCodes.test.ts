import { RefusalCode } from '@contract/codes'
import { relayCodes } from '@contract/relay'
import { beforeEach, expect, test, vi } from 'vitest'
import { ServerRefusal } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { tellCallFailure } from './call/tellCallFailure'
import { handleErrCode } from './errorCodes'

const happened = vi.hoisted((): string[] => [])
const note = vi.hoisted(() => (what: string) => () => void happened.push(what))
const popup = vi.hoisted(() => (what: string) => async () => void happened.push(what))

const signOut = vi.hoisted(() => ({ isRunning: false }))

vi.mock('./login/returnToLogin', () => ({ forceToLogin: note('login page'), signOut }))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => happened.push(text) } }))
vi.mock('@/navigation/popup', () => ({
  Popup: {
    showCoinNotEnoughBS: popup('coins'),
    showRealNameAuthRequiredPopup: popup('real name'),
    showSayHelloRequiredPopup: popup('greeting'),
  },
}))

beforeEach(() => {
  happened.length = 0
  vi.spyOn(console, 'info').mockImplementation(() => {})
})

test.each([
  [10127, ['不行']],
  [10128, []],
  [125555, []],
  [300016, []],
  [RefusalCode.CONFIRM_FIRST, []],
  [RefusalCode.SESSION_OVER, ['login page', '不行']],
  [20208, ['login page', '不行']],
  [10102, ['login page', '不行']],
  [RefusalCode.MATCH_OVER, []],
  [RefusalCode.NOT_ENOUGH_COINS, ['coins']],
  [RefusalCode.NO_NAME_CHECK, ['real name']],
  [RefusalCode.NO_GREETING, ['greeting']],
  [relayCodes.notConnected, ['连接聊天服务失败,请检查网络或重启app重试']],
])('a refusal with code %i leads to %j', (code, expected) => {
  handleErrCode(code, '不行')
  expect(happened).toEqual(expected)
})

test('a refusal without a message is still told', () => {
  handleErrCode(51234, '')
  tellCallFailure(new ServerRefusal(RefusalCode.CALL_OVER, ''))
  expect(happened).toEqual(['操作失败,请稍后重试', '操作失败,请稍后重试'])
})

test('while the user signs out, the app does not report that the session is over', () => {
  signOut.isRunning = true
  for (const code of [RefusalCode.SESSION_OVER, 10127]) handleErrCode(code, String(code))
  signOut.isRunning = false
  expect(happened).toEqual(['login page', '10127'])
})

test('a second refusal opens another popup only if the first has closed or a page covers it', async () => {
  const popups = () => happened.filter((what) => what === 'coins').length
  handleErrCode(RefusalCode.NOT_ENOUGH_COINS, '')
  handleErrCode(RefusalCode.NOT_ENOUGH_COINS, '')
  expect(popups()).toBe(1)
  layers.add(new Door(async () => ({ default: () => null })), {}, { look: 'page', name: 'CALL_MAIN_PAGE' })
  handleErrCode(RefusalCode.NOT_ENOUGH_COINS, '')
  expect(popups()).toBe(2)
  await wait()
  handleErrCode(RefusalCode.NOT_ENOUGH_COINS, '')
  expect(popups()).toBe(3)
})
