/*
 * Tests `PersonalPageState` against a fake server and a fake popup, with the services between them
 * running for real. `popup.rows` keeps the rows of the latest menu so that a test can press one.
 */
import { OFF, ON } from '@contract/codes'
import { beforeEach, expect, test, vi } from 'vitest'
import { TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import type { PopupCallbackListener } from '@/navigation/popup'
import { PersonalPageState } from './personalPageState'

/**
 * Vitest moves `vi.mock` above the imports, so the objects its factories use have to be created
 * with `vi.hoisted`.
 */
const server = vi.hoisted(() => ({ toUserInfo: vi.fn(), black: vi.fn() }))
const popup = vi.hoisted(() => ({ rows: [] as PopupCallbackListener[] }))
vi.mock('@/services/net', () => ({ Net: server }))
vi.mock('@/services/main/reportManager', () => ({ ReportManager: { report() {} } }))
vi.mock('@/navigation/popup', () => ({
  Popup: { bottomPopup: (rows: PopupCallbackListener[]) => (popup.rows = rows) },
}))

beforeEach(() => {
  server.toUserInfo.mockReset().mockResolvedValue({ id: 7, say_hi: 0, is_black: 0 })
  server.black.mockReset().mockResolvedValue(undefined)
})

test('if the page of a person cannot be loaded, the user can try again', async () => {
  server.toUserInfo.mockRejectedValueOnce(new TransportFailure('offline'))
  // The two tests use different ids, since both go through the same `PersonalUserInfoData`.
  const page = new PersonalPageState(6)
  await page.load()
  expect([page.hasFailed, page.user]).toEqual([true, null])
  server.toUserInfo.mockResolvedValue({ id: 6, say_hi: 0 })
  await page.load()
  expect([page.hasFailed, page.user?.id]).toEqual([false, 6])
})

test('the menu asks before it blocks a person, but not before it unblocks one', async () => {
  const page = new PersonalPageState(7)
  await page.load()
  // Opens a new menu for each choice, because titles and `confirm` are fixed when the rows are
  // built. The callback runs directly, and the result tells whether the row would have asked
  // first.
  const choose = async (title: string) => {
    page.openMenu()
    const row = popup.rows.find((row) => row.title === title)!
    row.callback!(1)
    // The callback does not return its request, so this lets it finish before the next menu reads
    // `is_black`.
    await wait()
    return Boolean(row.confirm)
  }
  expect(await choose('拉黑')).toBe(true)
  expect(await choose('已拉黑')).toBe(false)
  expect(server.black.mock.calls).toEqual([[{ to_user_id: 7, type: ON }], [{ to_user_id: 7, type: OFF }]])
})
