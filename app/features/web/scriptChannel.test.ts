import { beforeEach, expect, test, vi } from 'vitest'
import { obey } from './scriptChannel'

const done = vi.hoisted(() => [] as string[])
const note = vi.hoisted(
  () => (what: string) => async (argument: string) => void done.push(`${what} ${argument}`),
)
vi.mock('@/platform/clipboard', () => ({ copyText: note('copy') }))
vi.mock('@/navigation/toast', () => ({ Toast: { show() {} } }))
vi.mock('@/navigation/popup', () => ({ Popup: { showInvitePosterPopup: note('poster') } }))
vi.mock('@/navigation/navigator', () => ({ Navigator: { push: note('push'), replace: note('replace') } }))
vi.spyOn(console, 'warn').mockImplementation(() => {})
beforeEach(() => void done.splice(0))

test.each([
  ['1,你好,世界', 'copy 你好'],
  ['2,https://a.example', 'poster https://a.example'],
  ['5,WALLET', 'replace WALLET'],
  ['6,WALLET', 'push WALLET'],
  ['6,ON_TV', 'push ON_TV'],
  ['6,ACCOUNT_LOGOUT', undefined],
  ['5', undefined],
  ['7,WALLET', undefined],
  ['constructor,x', undefined],
  ['', undefined],
  [{ code: 6 }, undefined],
])('the message %j from a web page leads to: %s', (message, expected) => {
  obey(message)
  expect(done[0]).toBe(expected)
})
